/*
 * Builds a card from a row id, a server record or the key store, and works out its HP and DEF.
 * Each way looks TableData up from TableID, because stats and grade order are read from the row.
 * Without a row, both stats are 0.
 */
#include "game/data/CardData.h"

#include "game/data/CompareGradeLevel.h"
#include "game/data/GameTable_Items.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

CardData::CardData(std::int64_t uid, int tableid)
    : CardUID(uid), TableID(tableid), Level(1), SkillLv(1), TableData(Tables::Game().FindCard(tableid)) {
  // Type stays 0 when the id has no row.
  if (TableData) Type = TableData->Type;
}

int CardData::GetCardHP(int level) const {
  return TableData ? GameSupport::GetCardHP(level, Wake, SkillLv, *TableData) : 0;
}
int CardData::GetCardDEF(int level) const {
  return TableData ? GameSupport::GetCardDEF(level, Wake, SkillLv, *TableData) : 0;
}

bool CardData::CheckRedDot() {
  // A single = on purpose: the answer is kept in RedDot and also returned.
  return RedDot = GameSupport::CheckCardData(*this);
}

void CardData::SetPos(std::int64_t value, int kind, int slot) {
  PosValue = value;
  PosKind = kind;
  PosSlot = slot;
}

void CardData::SetPktData(const PktInfoCard::Piece& pkt) {
  CardUID = pkt.cardUID_;
  TableID = pkt.tableID_;
  Level = pkt.lv_;
  Exp = pkt.exp_;
  SkillLv = pkt.skillLv_;
  Wake = pkt.wake_;
  SetPos(pkt.posValue_, +pkt.posKind_, pkt.posSlotNum_);
  Lock = pkt.lock_;
  Type = pkt.type_;
  TableData = Tables::Game().FindCard(TableID);
  // The type in the record wins; the row only fills in for a 0.
  if (Type == 0 && TableData) Type = TableData->Type;
}

void CardData::Stored(StoredKeys& key) {
  key("UID_", CardUID);
  key("TableID_", TableID);
  key("Level_", Level);
  key("Exp_", Exp);
  key("Wake_", Wake);
  key("SkillLv_", SkillLv);
  key("Lock_", Lock);
  // Only the id is stored, so the row can be looked up only after TableID has been read.
  if (key.loading) TableData = Tables::Game().FindCard(TableID);
}

SAVE_AND_LOAD(CardData)

int CardData::CompareFuncGradeLevel(const CardData& a, const CardData& b) {
  // SortUp is shared by all cards, so changing it turns round every sort that uses this function.
  return CompareGradeLevel(a, b, SortUp);
}
