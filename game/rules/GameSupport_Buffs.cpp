#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

std::shared_ptr<BuffEffectData> GameSupport::GetUserBuffEffectData(eBuffEffectType, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsActiveUserBuff(eBuffEffectType, int) {
  NOT_BUILT;
  return {};
}
