#include "engine/base/Log.h"
#include "game/data/UserBuffEffectData.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsHaveMonthlyData(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::PremiumMonthlyDateFlag(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsPremiumMonthlyFlag() {
  NOT_BUILT;
  return {};
}
bool GameSupport::UserBuffEndTimeFlag(const BuffEffectData& data) {
  return GetCurrentServerTime() < data.BuffEndTime;
}
eBuffEffectType GameSupport::GetBuffEffectType(int) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<BuffEffectData> GameSupport::GetUserBuffEffectData(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetActiveUserBuffEffect() {
  NOT_BUILT;
  return {};
}
bool GameSupport::GetCharLastSkillSlotCheck(const CharData&) {
  NOT_BUILT;
  return {};
}
