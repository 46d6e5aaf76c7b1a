/*
 * Keeps a facility's state together with its table row, whether that state comes from the
 * constructor, a server packet or the local store. Each of these paths finds the row from the
 * table id, because the effect, time and open checks read it through TableData and give 0 or false
 * without one.
 */
#include "game/data/FacilityData.h"

#include <algorithm>

#include "game/data/CardData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

FacilityData::FacilityData(int tableid, int level, DateTime time, int operationCnt)
    : TableID(tableid),
      Level(level),
      RemainTime(time),
      TableData(Tables::Game().FindFacility(tableid)),
      OperationCnt(operationCnt) {}

// Growth counts from level 1, and its fraction is cut before the sum: base 10 with 2.5 a level
// gives 10 + 7 = 17 at level 4.
static int EffectValue(const GameTable::Facility::Param* row, int level) {
  return row ? row->EffectValue + static_cast<int>(row->IncEffectValue * static_cast<float>(level - 1)) : 0;
}

int FacilityData::GetEffectValue() const {
  return EffectValue(TableData, Level);
}
int FacilityData::GetEffectValue(int level) const {
  return level == 0 ? 0 : EffectValue(TableData, level);
}
int FacilityData::GetEffectTime() const {
  return TableData ? TableData->Time : 0;
}
bool FacilityData::IsOpen() const {
  // The floor of 1 keeps level 0 closed even if the row asks for 0.
  return TableData && Level >= std::max(1, TableData->SlotOpenFacilityLv);
}
bool FacilityData::IsWorking() const {
  return Stats != +eFACILITYSTATS::WAIT;
}
bool FacilityData::IsOpenOrWorking() const {
  return IsOpen() || IsWorking();
}

void FacilityData::SetPktData(const PktInfoFacility::Piece& pkt) {
  TableID = pkt.tableID_;
  Level = pkt.lv_;
  Stats = +pkt.GetState();
  Selete = pkt.operationValue_;
  RemainTime = GameSupport::GetLocalTimeByServerTime(pkt.operationEndTime_);
  OperationCnt = pkt.operationCnt_;
  TableData = Tables::Game().FindFacility(TableID);
  std::shared_ptr<CardData> card = FirstRecord(GameInfo::Instance().CardList(), [this](const CardData& owned) {
    return owned.PosKind == +eContentsPosKind::FACILITY && owned.PosValue == TableID;
  });
  if (card) EquipCardUID = card->CardUID;
}

void FacilityData::Stored(StoredKeys& key) {
  key("TableID_", TableID);
  key("Level_", Level);
  key("Stats_", Stats);
  key("EquipCardUID_", EquipCardUID);
  key("Selete_", Selete);
  key("RemainTime_", RemainTime);
  key("OperationCnt_", OperationCnt);
  // The row pointer is not stored, so loading finds it again, after TableID has been read above.
  if (key.loading) TableData = Tables::Game().FindFacility(TableID);
}

SAVE_AND_LOAD(FacilityData)

void FacilityResultData::Init() {
  *this = {};
  FacilityID = -1;
}
