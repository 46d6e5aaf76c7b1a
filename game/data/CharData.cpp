/*
 * Keeps one character: its growth, costume, weapons, card and skill slots and learnt passives.
 * Init, SetPktData and a loading Stored each look the table row up from TableID, because stats are
 * worked out from rows and not kept. Card slots hold bare ids, so questions about a card go to the
 * account's cards through GameInfo, or to the table or a given list for a team.
 */
#include "game/data/CharData.h"

#include <algorithm>

#include "game/data/CardData.h"
#include "game/data/CompareGradeLevel.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GrownStat.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/net/records/CharacterRecords.h"
#include "game/state/GameInfo.h"

PassiveData::PassiveData(int tableid, int level) : SkillID(tableid), SkillLevel(level) {
  Init();
}

void PassiveData::Init() {
  TableData = Tables::Game().FindCharacterSkillPassive(SkillID);
}

// Level 1 gives the base alone. With base 10 and 2 per level, level 4 gives 10 + 2 * 3 = 16.
static float Value(float base, float perLevel, int level) {
  return base + perLevel * static_cast<float>(level - 1);
}

float PassiveData::GetValue1(int level) const {
  return TableData ? Value(TableData->Value1, TableData->IncValue1, level) : 0;
}
float PassiveData::GetValue2(int level) const {
  return TableData ? Value(TableData->Value2, TableData->IncValue2, level) : 0;
}

void CharData::Init(std::int64_t uid, int tableid) {
  CUID = uid;
  TableID = tableid;
  Grade = 1;
  Level = 1;
  Exp = 0;
  PassviePoint = 0;
  EquipCostumeID = 0;
  EquipWeaponUID = 0;
  CostumeStateFlag = 0;
  CostumeColor = 0;
  EquipCard = {};
  EquipSkill = {};
  TableData = Tables::Game().FindCharacter(tableid);
}

static std::shared_ptr<CardData> OwnedCard(std::int64_t uid) {
  return GameInfo::Instance().GetCardData(uid);
}

bool CharData::DelEquipCard(std::int64_t cuid) {
  // The slot is set to 0 and not closed up, so the other cards keep their places: {7, 8, 9}
  // without 8 becomes {7, 0, 9}.
  std::replace(EquipCard.begin(), EquipCard.end(), cuid, std::int64_t{0});
  return false;
}

std::shared_ptr<CardData> CharData::GetEquipCard(std::int64_t cuid) const {
  // The slots are asked first, so a card that the account owns but this character does not wear
  // gives null.
  return IsEquipCard(cuid) ? OwnedCard(cuid) : nullptr;
}

// Gives the first matching slot, 0 to 2, or -1 when there is none.
int CharData::GetEquipCardIndex(std::int64_t cuid) const {
  auto slot = std::find(EquipCard.begin(), EquipCard.end(), cuid);
  return slot == EquipCard.end() ? -1 : static_cast<int>(slot - EquipCard.begin());
}

bool CharData::IsEquipCardTypeIndex(int index, int cardtype) const {
  // at() throws for an index outside 0 to 2; a negative one becomes a huge unsigned number and
  // throws too.
  std::int64_t uid = EquipCard.at(static_cast<std::size_t>(index));
  // An empty slot is ruled out before the account's cards are searched.
  return uid != 0 && IsEquipCardTypeIndexWithTableData(OwnedCard(uid).get(), cardtype);
}

bool CharData::IsEquipCardTypeIndexWithTableData(const CardData* cardData, int cardtype) {
  // A null card simply does not match, so callers can pass on a failed lookup.
  return cardData && cardData->Type == cardtype;
}

int CharData::GetEquipCardTypeCount(int cardtype) const {
  int count = 0;
  for (int i = 0; i < 3; ++i) count += IsEquipCardTypeIndex(i, cardtype);
  return count;
}

int CharData::GetEquipCardTypeCountWithTableData(const std::vector<std::shared_ptr<CardData>>& listCardData,
                                                 int cardtype) {
  int count = 0;
  // A team's list may be shorter than three; entries after the third are not counted.
  for (std::size_t i = 0; i < std::min<std::size_t>(3, listCardData.size()); ++i)
    count += IsEquipCardTypeIndexWithTableData(listCardData[i].get(), cardtype);
  return count;
}

int CharData::GetEquipCardCount() const {
  // Counts cards that are found, not slots that are filled: a uid with no card behind it adds
  // nothing.
  return static_cast<int>(
      std::count_if(EquipCard.begin(), EquipCard.end(), [](std::int64_t uid) { return OwnedCard(uid) != nullptr; }));
}

int CharData::GetEquipCardCountWithTableData() const {
  return static_cast<int>(std::count_if(EquipCard.begin(), EquipCard.end(), [](std::int64_t id) {
    // Here the slots hold table ids, which fit an int; a card uid could lose its upper half in
    // this cast.
    return Tables::Game().FindCard(static_cast<int>(id)) != nullptr;
  }));
}

// All four stats grow alike, by level and by the rate that the config gives for the grade. Cards
// and weapons are not part of the result.
static int Stat(const CharData& character, int base, float perLevel) {
  return GrownStat(base, perLevel, character.Level, RateAt(Tables::Config().CharGradeStatRate, character.Grade));
}

int CharData::GetCharHP() const {
  return TableData ? Stat(*this, TableData->HP, TableData->IncHP) : 0;
}
int CharData::GetCharATK() const {
  return TableData ? Stat(*this, TableData->ATK, TableData->IncATK) : 0;
}
int CharData::GetCharDEF() const {
  return TableData ? Stat(*this, TableData->DEF, TableData->IncDEF) : 0;
}
int CharData::GetCharCRI() const {
  return TableData ? Stat(*this, TableData->CRI, TableData->IncCRI) : 0;
}

bool CharData::IsEquipSkill(int skillId) const {
  // Free places hold 0, so asking for skill 0 tells whether one is free.
  return std::find(EquipSkill.begin(), EquipSkill.end(), skillId) != EquipSkill.end();
}

// Makes a mask from a bit index: 3 gives 8. An index outside 0 to 31 gives an empty mask, so
// switching it on or off changes nothing and asking for it gives false. Shifting an unsigned 1
// keeps index 31 valid.
static int CostumeBit(int flag) {
  return flag >= 0 && flag <= 31 ? static_cast<int>(1u << flag) : 0;
}

void CharData::DoOnCostumeStateFlag(int flag) {
  CostumeStateFlag |= CostumeBit(flag);
}
void CharData::DoOffCostumeStateFlag(int flag) {
  CostumeStateFlag &= ~CostumeBit(flag);
}
bool CharData::IsOnCostumeStateFlag(int flag) const {
  return (CostumeStateFlag & CostumeBit(flag)) != 0;
}

// EquipCard and PassvieList are not filled from this record and keep what they had.
void CharData::SetPktData(const PktInfoChar& pkt) {
  CUID = pkt.cuid_;
  TableID = pkt.tableID_;
  Grade = pkt.grade_;
  Level = pkt.lv_;
  Exp = pkt.exp_;
  PassviePoint = pkt.passivePT_;
  EquipCostumeID = pkt.costumeID_;
  // The first weapon of the record is the main one, the second the sub one.
  EquipWeaponUID = pkt.wpns_[0].wpnUID_;
  EquipWeaponSkinTID = pkt.wpns_[0].wpnSkin_;
  EquipWeapon2UID = pkt.wpns_[1].wpnUID_;
  EquipWeapon2SkinTID = pkt.wpns_[1].wpnSkin_;
  CostumeStateFlag = pkt.skinStateFlag_;
  CostumeColor = pkt.costumeClr_;
  // The copy does not check the length: the record may hold no more skills than the four places of
  // EquipSkill.
  std::copy(pkt.skillID_.begin(), pkt.skillID_.end(), EquipSkill.begin());
  TableData = Tables::Game().FindCharacter(TableID);
}

void CharData::SetPktSkinColorData(const PktInfoCharSkinColor& pkt) {
  CostumeStateFlag = pkt.skinStateFlag_;
  CostumeColor = pkt.costumeClr_;
}

void CharData::Stored(StoredKeys& key) {
  // Saved values are found by these names, odd spellings included. Renaming a key loses its value
  // in existing saves.
  key("UID_", CUID);
  key("TableID_", TableID);
  key("Grade_", Grade);
  key("Level_", Level);
  key("Exp_", Exp);
  key("PassviePoint_", PassviePoint);
  key("EquipCostumeID_", EquipCostumeID);
  key("EquipWeaponUID_", EquipWeaponUID);
  key("EquipWeapon2UID_", EquipWeapon2UID);
  key("EquipWeaponSkinTID_", EquipWeaponSkinTID);
  key("EquipWeapon2SkinTID_", EquipWeapon2SkinTID);
  key("CostumeStateFlag_", CostumeStateFlag);
  key("CostumeColor_", CostumeColor);
  // The count has to come first: the loops below run over PassvieList, so on loading it must
  // already have its length.
  key.Count("PassvieLevelCount_", PassvieList);
  // Ids and levels lie under separate keys, and the shared index pairs them up again. Both loops
  // must therefore run in the same order.
  int i = 0;
  for (PassiveData& passive : PassvieList) key.Item("PassvieIDList_", i++, passive.SkillID);
  i = 0;
  for (PassiveData& passive : PassvieList) key.Item("PassvieLevelList_", i++, passive.SkillLevel);
  key.Each("EquipSkill_", EquipSkill);
  key.Each("CardSkill_", EquipCard);
  // Saving ends here. After loading, the row pointers are found anew, since only ids are stored.
  if (!key.loading) return;
  for (PassiveData& passive : PassvieList) passive.Init();
  TableData = Tables::Game().FindCharacter(TableID);
}

SAVE_AND_LOAD(CharData)

int CharData::CompareFuncTableID(const CharData& a, const CharData& b) {
  return Compare(a.TableID, b.TableID);
}
