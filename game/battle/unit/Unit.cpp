#include "game/battle/unit/Unit.h"

#include "engine/base/Log.h"

REGISTER_CLASS(Unit)

Unit* Unit::mainTarget() const {
  NOT_BUILT;
  return nullptr;
}
UnitCollider* Unit::GetMainTargetCollider(bool, float, bool, bool) {
  NOT_BUILT;
  return nullptr;
}
