/*
 * Holds one weapon's state, filled from a server record or from stored keys, and hands it to
 * GameSupport for its stats and its red dot. TableData is a pointer looked up by TableID, so the
 * constructor, SetPktData and loading each look it up for the id they set. While it is null the
 * stats are 0.
 */
#include "game/data/WeaponData.h"

#include "game/data/CompareGradeLevel.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

WeaponData::WeaponData(std::int64_t uid, int tableid)
    : WeaponUID(uid), TableID(tableid), Level(1), SkillLv(1), TableData(Tables::Game().FindWeapon(tableid)) {}

int WeaponData::GetWeaponATK(int level) const {
  return TableData ? GameSupport::GetWeaponATK(level, Wake, SkillLv, *TableData) : 0;
}

int WeaponData::GetWeaponCRI(int level) const {
  return TableData ? GameSupport::GetWeaponCRI(level, Wake, SkillLv, *TableData) : 0;
}

bool WeaponData::CheckRedDot() {
  return RedDot = GameSupport::CheckWeaponData(*this);
}

void WeaponData::SetPktData(const PktInfoWeapon::Piece& pkt) {
  WeaponUID = pkt.weaponUID_;
  TableID = pkt.tableID_;
  Level = pkt.lv_;
  Exp = pkt.exp_;
  Wake = pkt.wake_;
  SkillLv = pkt.skillLv_;
  Lock = pkt.lock_;
  // Gems are copied socket by socket, so the record's slot_ must hold at least four entries.
  for (std::size_t i = 0; i < SlotGemUID.size(); ++i) SlotGemUID[i] = pkt.slot_[i].gemUID_;
  TableData = Tables::Game().FindWeapon(TableID);
}

void WeaponData::Stored(StoredKeys& key) {
  key("UID_", WeaponUID);
  key("TableID_", TableID);
  key("Level_", Level);
  key("Exp_", Exp);
  key("Wake_", Wake);
  key("SkillLv_", SkillLv);
  key.Each("SlotGemUID_", SlotGemUID);
  key("Lock_", Lock);
  // Saving leaves TableID alone, so only loading needs a new lookup.
  if (key.loading) TableData = Tables::Game().FindWeapon(TableID);
}

SAVE_AND_LOAD(WeaponData)

int WeaponData::CompareFuncGradeLevel(const WeaponData& a, const WeaponData& b) {
  return CompareGradeLevel(a, b, SortUp);
}
