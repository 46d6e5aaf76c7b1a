#include "game/battle/unit/Unit.h"

#include "engine/base/Log.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/unit/StandIns.h"

Unit::Unit() : m_atkEvent(std::make_shared<AttackEvent>()) {}
Unit::~Unit() = default;

UnitCollider* Unit::GetMainTargetCollider(bool, float, bool, bool) {
  NOT_BUILT;
  return nullptr;
}
bool Unit::OnEvent(const std::shared_ptr<BaseEvent>&) {
  NOT_BUILT;
  return false;
}
