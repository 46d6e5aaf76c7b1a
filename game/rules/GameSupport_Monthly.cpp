#include "engine/base/Log.h"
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
bool GameSupport::UserBuffEndTimeFlag(const BuffEffectData&) {
  NOT_BUILT;
  return {};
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
