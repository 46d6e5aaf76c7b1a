#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::CheckCharData(const CharData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::CheckCardData(const CardData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::CheckWeaponData(const WeaponData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCharGradeUp(const CharData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCharPassiveSkillUp(const CharData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCharSkillUp(const CharData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCharOpenSkillSlot(const CharData&) {
  NOT_BUILT;
  return {};
}
void GameSupport::IsCharOpenSkillSlot(const CharData&, int, int) {
  NOT_BUILT;
}
bool GameSupport::IsCardWakeUp(const CardData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCardSkillUp(const CardData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsEquipAndUsingCardData(Uid) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsWeaponWakeUp(const WeaponData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsWeaponSkillUp(const WeaponData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsFacilityActive(const FacilityData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsFacilityLevelUp(const FacilityData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsFacilityComplete(const FacilityData&) {
  NOT_BUILT;
  return {};
}
