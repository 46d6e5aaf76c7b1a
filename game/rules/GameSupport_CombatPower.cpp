#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetCombatPower(const CharData&, eWeaponSlot, eContentsPosKind) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCombatPower(const TeamCharData*, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetEnemyCombatPower(const TeamCharData&, eWeaponSlot, eContentsPosKind) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetCombatPowerString(const CharData&, eWeaponSlot, eContentsPosKind) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetCombatPowerString(const TeamCharData&) {
  NOT_BUILT;
  return {};
}
void GameSupport::GetGemTotalStat(std::span<const Uid>, Stats&) {
  NOT_BUILT;
}
void GameSupport::GetCardTotalStat(std::span<const Uid>, Stats&) {
  NOT_BUILT;
}
void GameSupport::GetWeaponTotalStat(Uid, Uid, Stats&) {
  NOT_BUILT;
}
int GameSupport::GetGemEmptySlotIdx(const WeaponData&) {
  NOT_BUILT;
  return {};
}
void GameSupport::GetHiGradeColorGem(RecordList<GemData>&, const std::vector<Uid>&) {
  NOT_BUILT;
}
int GameSupport::GetGemAutoEpuipList(const WeaponData&, std::vector<Uid>&, std::vector<int>&) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameSupport::GetGameSeleteCharUID() {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameSupport::GetCharDataByUidOrNull(Uid) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameSupport::GetGameSeleteTableId(int) {
  NOT_BUILT;
  return {};
}
