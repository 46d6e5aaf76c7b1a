#include "game/data/GemData.h"

#include "game/data/CompareGradeLevel.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"

GemData::GemData(std::int64_t uid, int tableid)
    : GemUID(uid), TableID(tableid), Level(1), TableData(Tables::Game().FindGem(tableid)) {}

static int Stat(int wake, int base, float perLevel, int level) {
  return GrownStat(base, perLevel, level, RateAt(Tables::Config().GemWakeStatRate, wake));
}

int GemData::GetGemHP(int level) const {
  return TableData ? Stat(Wake, TableData->HP, TableData->IncHP, level) : 0;
}
int GemData::GetGemATK(int level) const {
  return TableData ? Stat(Wake, TableData->ATK, TableData->IncATK, level) : 0;
}
int GemData::GetGemDEF(int level) const {
  return TableData ? Stat(Wake, TableData->DEF, TableData->IncDEF, level) : 0;
}
int GemData::GetGemCRI(int level) const {
  return TableData ? Stat(Wake, TableData->CRI, TableData->IncCRI, level) : 0;
}

int GemData::GetTypeStatus(int type, int level) const {
  switch (type) {
    case 1:
      return GetGemHP(level);
    case 2:
      return GetGemATK(level);
    case 3:
      return GetGemDEF(level);
    case 4:
      return GetGemCRI(level);
    default:
      return 0;
  }
}

void GemData::SetPktData(const PktInfoGem::Piece& pkt) {
  GemUID = pkt.gemUID_;
  TableID = pkt.tableID_;
  Level = pkt.lv_;
  Exp = pkt.exp_;
  Wake = pkt.wake_;
  Lock = pkt.lock_;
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
}

void GemData::SaveData(int num) {
  SaveRecord(*this, "GemData_", num);
}

void GemData::LoadData(int num) {
  LoadRecord(*this, "GemData_", num);
  TableData = Tables::Game().FindGem(TableID);
}

int GemData::CompareFuncGradeLevel(const GemData& a, const GemData& b) {
  return CompareGradeLevel(a, b, SortUp);
}
