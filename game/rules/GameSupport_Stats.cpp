#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetWeaponATK(int, int, int, const GameTable::Weapon::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponCRI(int, int, int, const GameTable::Weapon::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardHP(int, int, int, const GameTable::Card::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardDEF(int, int, int, const GameTable::Card::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTypeStatusGem(int, int, int, const GameTable::Gem::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponStatBySubSlot(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardStatBySubSlot(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalHP(const WeaponData*) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalATK(const WeaponData*) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalDEF(const WeaponData*) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalCRI(const WeaponData*) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalHP(const WeaponData*, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalATK(const WeaponData*, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalDEF(const WeaponData*, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponTotalCRI(const WeaponData*, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalHP(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalATK(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalDEF(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalCRI(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalHP(const CharData&, const WeaponData*, const WeaponData*, const RecordList<CardData>&,
                            const RecordList<GemData>&, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalATK(const CharData&, const WeaponData*, const WeaponData*, const RecordList<GemData>&,
                             const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalDEF(const CharData&, const WeaponData*, const WeaponData*, const RecordList<CardData>&,
                             const RecordList<GemData>&, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetTotalCRI(const CharData&, const WeaponData*, const WeaponData*, const RecordList<GemData>&,
                             const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCostumeStat(const CharData&, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsOnCostumePassvie(const GameTable::Costume::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCostumePassvieStatCount(const GameTable::Costume::Param&) {
  NOT_BUILT;
  return {};
}
void GameSupport::GetCostumePassvieStatList(const GameTable::Costume::Param&, std::vector<int>&) {
  NOT_BUILT;
}
int GameSupport::GetCostumePassvieStat(const GameTable::Costume::Param&, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetMaxHp(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetMaxHp(const CharData&, const WeaponData*, const WeaponData*, const RecordList<CardData>&,
                            const RecordList<GemData>&, const RecordList<GemData>&, float) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetAttackPower(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetAttackPower(const CharData&, const WeaponData*, const WeaponData*, const RecordList<GemData>&,
                                  const RecordList<GemData>&, float) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetDefenceRate(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetDefenceRate(const CharData&, const WeaponData*, const WeaponData*, const RecordList<CardData>&,
                                const RecordList<GemData>&, const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCriticalRate(const CharData&, eWeaponSlot) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCriticalRate(const CharData&, const WeaponData*, const WeaponData*, const RecordList<GemData>&,
                                 const RecordList<GemData>&) {
  NOT_BUILT;
  return {};
}
