/*
 * Fills a gem from a server packet or from stored keys and works out its stats. Both ways in end
 * by looking TableData up again from TableID, and the stat getters all go through GetTypeStatus,
 * which reads that row. Without a row each stat is 0.
 */
#include "game/data/GemData.h"

#include "game/data/CompareGradeLevel.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

GemData::GemData(std::int64_t uid, int tableid)
    : GemUID(uid), TableID(tableid), Level(1), TableData(Tables::Game().FindGem(tableid)) {}

int GemData::GetGemHP(int level) const {
  return GetTypeStatus(1, level);
}
int GemData::GetGemATK(int level) const {
  return GetTypeStatus(2, level);
}
int GemData::GetGemDEF(int level) const {
  return GetTypeStatus(3, level);
}
int GemData::GetGemCRI(int level) const {
  return GetTypeStatus(4, level);
}

int GemData::GetTypeStatus(int type, int level) const {
  return TableData ? GameSupport::GetTypeStatusGem(type, level, Wake, *TableData) : 0;
}

void GemData::SetPktData(const PktInfoGem::Piece& pkt) {
  GemUID = pkt.gemUID_;
  TableID = pkt.tableID_;
  Level = pkt.lv_;
  Exp = pkt.exp_;
  Wake = pkt.wake_;
  Lock = pkt.lock_;
  // An option id of 0 means no new roll is waiting, so the index becomes -1 whatever rstIdx_
  // holds; with a non-zero id and rstIdx_ 2 it becomes 2.
  TempOptIndex = pkt.rstOpt_.optID_ != 0 ? pkt.rstIdx_ : -1;
  TempOptID = pkt.rstOpt_.optID_;
  TempOptValue = pkt.rstOpt_.value_;
  for (std::size_t i = 0; i < RandOptID.size(); ++i) {
    RandOptID[i] = pkt.opt_[i].optID_;
    RandOptValue[i] = pkt.opt_[i].value_;
  }
  TableData = Tables::Game().FindGem(TableID);
}

void GemData::Stored(StoredKeys& key) {
  key("UID_", GemUID);
  key("TableID_", TableID);
  key("Level_", Level);
  key("Exp_", Exp);
  key("Wake_", Wake);
  key("TempOptIndex_", TempOptIndex);
  key("TempOptID_", TempOptID);
  key("TempOptValue_", TempOptValue);
  key.Each("RandOptID_", RandOptID);
  key.Each("RandOptValue_", RandOptValue);
  key("Lock_", Lock);
  // The row pointer is not stored, so it has to be found again once TableID has been read; saving
  // leaves it alone.
  if (key.loading) TableData = Tables::Game().FindGem(TableID);
}

SAVE_AND_LOAD(GemData)

int GemData::CompareFuncGradeLevel(const GemData& a, const GemData& b) {
  return CompareGradeLevel(a, b, SortUp);
}
