#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetWeaponMatExp(const RecordList<WeaponData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetGemMatExp(const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardMatExp(const RecordList<CardData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetItemMatExp(const std::vector<MatItemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponLevelUpCost(const WeaponData&, const RecordList<WeaponData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponLevelUpItemCost(const WeaponData&, const std::vector<MatItemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardLevelUpCost(const CardData&, const RecordList<CardData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardLevelUpItemCost(const CardData&, const std::vector<MatItemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetGemLevelUpCost(const GemData&, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponSkillLevelUpCost(const WeaponData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardSkillLevelUpCost(const CardData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponMaxWake(const WeaponData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxWakeWeapon(const WeaponData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardMaxWake(const CardData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxWakeCard(const CardData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxWakeCard(int, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxWakeGem(const GemData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetMaxSkillLevelWeapon() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxSkillLevelWeapon(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetMaxSkillLevelCard() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxSkillLevelCard(const CardData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxSkillLevelCard(const CardData&, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxSkillLevelCardAll(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxGrade(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsPossibleToCharAwaken(int, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCharOpenTerms_Favor(const CharData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsWeaponOpenTerms_Effect(const WeaponData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCardOpenTerms_Effect(const CardData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardImageNum(const CardData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCardOpenTerms_Favor(const CardBookData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponGradeSlotCount(int, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsWeaponGemSlotAllEmpty(const WeaponData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsItemReqList(const GameTable::ItemReqList::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsGemWakeUp(const GemData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsGemOptChange(const GemData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsGemLevelUp() {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetWeaponSkillDesc(const GameTable::Weapon::Param&, int) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetCardSubSkillDesc(const GameTable::Card::Param&, int) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetCardMainSkillDesc(const GameTable::Card::Param&, int) {
  NOT_BUILT;
  return {};
}
