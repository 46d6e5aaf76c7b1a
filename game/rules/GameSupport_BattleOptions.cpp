#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsBOConditionCheck(eBOConditionType, Unit&) {
  NOT_BUILT;
  return {};
}
