/*
 * Records which of a stage's up to three missions are achieved. The reply brings only a bit for
 * each; the mission's id from the stage table is what is kept and saved.
 */
#include "game/data/StageClearData.h"

#include <algorithm>

#include "game/data/CompareGradeLevel.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"

StageClearData::StageClearData(int tableid) : TableID(tableid), TableData(Tables::Game().FindStage(tableid)) {}

static std::array<int, 3> Missions(const GameTable::Stage::Param& row) {
  return {row.Mission_00, row.Mission_01, row.Mission_02};
}

int StageClearData::GetMissionCount() const {
  if (!TableData) return 0;
  std::array<int, 3> missions = Missions(*TableData);
  // Ids of 0 and below mark unused places: 12, 15, -1 gives 2.
  return static_cast<int>(std::count_if(missions.begin(), missions.end(), [](int id) { return id > 0; }));
}

int StageClearData::GetClearCount() const {
  return static_cast<int>(std::count_if(Mission.begin(), Mission.end(), [](int id) { return id != 0; }));
}

bool StageClearData::IsClearMission(int index) const {
  // The index must be 0 to 2; at() throws for others, and a negative one turns into a huge number
  // and throws too.
  return Mission.at(static_cast<std::size_t>(index)) == 0;
}

void StageClearData::SetPktData(const PktInfoStageClear::Piece& pkt) {
  TableID = pkt.tableID_;
  TableData = Tables::Game().FindStage(TableID);
  // Without a row the ids are unknown, so Mission stays as it was.
  if (!TableData) return;
  std::array<int, 3> missions = Missions(*TableData);
  // Bits only add: a mission marked earlier stays marked when its bit is off in a later reply.
  for (int i = 0; i < 3; ++i)
    if (missions[i] != -1 && pkt.IsOnClear(i)) Mission[i] = missions[i];
}

void StageClearData::Stored(StoredKeys& key) {
  key("TableID_", TableID);
  key.Each("Mission_", Mission);
  if (key.loading) TableData = Tables::Game().FindStage(TableID);
}

SAVE_AND_LOAD(StageClearData)

int StageClearData::CompareFuncStageID(const StageClearData& a, const StageClearData& b) {
  // SortUp is shared by all callers, so it has to be set before a sort and left alone until the
  // sort ends.
  int order = Compare(b.TableID, a.TableID);
  return SortUp ? order : -order;
}
