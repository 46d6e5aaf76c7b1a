/*
 * Keeps an achievement group's step matched with its table row, whether the step comes from a
 * constructor, a packet or stored keys.
 */
#include "game/data/AchieveData.h"

#include "game/data/GameTable_Missions.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"

AchieveData::AchieveData(int group, int order, int value) : GroupID(group), GroupOrder(order), Value(value) {
  SetTable();
}

void AchieveData::SetTable() {
  auto step = [this](int order) {
    return Tables::Game().FindAchieve([this, order](const GameTable::Achieve::Param& row) {
      return row.GroupID == GroupID && row.GroupOrder == order;
    });
  };
  TableData = step(GroupOrder);
  bTotalComplete = TableData == nullptr;
  // With steps 1 to 3 and a GroupOrder of 4 no row is found, so the group is complete and
  // TableData falls back to step 3.
  if (bTotalComplete) TableData = step(GroupOrder - 1);
}

void AchieveData::SetPktData(const PktInfoAchieve::Piece& pkt) {
  GroupID = pkt.groupID_;
  GroupOrder = pkt.nowStep_;
  Value = pkt.condiVal_;
  SetTable();
}

void AchieveData::Stored(StoredKeys& key) {
  key("GroupID_", GroupID);
  key("GroupOrder_", GroupOrder);
  key("Value_", Value);
  if (key.loading) SetTable();
}

SAVE_AND_LOAD(AchieveData)
