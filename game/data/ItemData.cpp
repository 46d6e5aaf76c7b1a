/*
 * Fills item stacks from packets or stored keys, finding the table row again from TableID each
 * time, and orders stacks by the grade in that row.
 */
#include "game/data/ItemData.h"

#include "game/data/CompareGradeLevel.h"
#include "game/data/GameTable_Items.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"

ItemData::ItemData(std::int64_t uid, int tableid)
    : ItemUID(uid), TableID(tableid), TableData(Tables::Game().FindItem(tableid)) {}

void ItemData::SetPktData(const PktInfoItem::Piece& pkt) {
  ItemUID = pkt.itemUID_;
  TableID = pkt.tableID_;
  Count = pkt.cnt_;
  TableData = Tables::Game().FindItem(TableID);
}

void ItemData::Stored(StoredKeys& key) {
  key("UID_", ItemUID);
  key("TableID_", TableID);
  key("Count_", Count);
  if (key.loading) TableData = Tables::Game().FindItem(TableID);
}

SAVE_AND_LOAD(ItemData)

static int CompareGrade(const ItemData& a, const ItemData& b, bool sortUp) {
  // If either row is missing the pair counts as equal, so no null row is read. Negating the result
  // for the other direction leaves such ties at 0.
  int order = a.TableData && b.TableData ? Compare(b.TableData->Grade, a.TableData->Grade) : 0;
  return sortUp ? order : -order;
}

int ItemData::CompareFuncGrade(const ItemData& a, const ItemData& b) {
  return CompareGrade(a, b, SortUp);
}

int MatItemData::CompareFuncGrade(const MatItemData& a, const MatItemData& b) {
  // SortUp here is MatItemData's own switch, independent of the one in ItemData.
  return a.ItemData && b.ItemData ? CompareGrade(*a.ItemData, *b.ItemData, SortUp) : 0;
}
