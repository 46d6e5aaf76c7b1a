#pragma once
#include <array>

#include "game/data/GameTable.h"
#include "game/net/records/StageRecords.h"

class StoredKeys;

// One cleared stage.
struct StageClearData {
  int TableID{-1};
  std::array<int, 3> Mission{};  // the ids of the stage missions achieved, 0 for the others
  const GameTable::Stage::Param* TableData{};
  inline static bool SortUp = true;

  StageClearData() = default;
  explicit StageClearData(int tableid);

  int GetMissionCount() const;
  int GetClearCount() const;
  bool IsClearMission(int index) const;  // true for a mission that isn't achieved
  bool IsClearAll() const { return GetClearCount() == GetMissionCount(); }

  void SetPktData(const PktInfoStageClear::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);

  static int CompareFuncStageID(const StageClearData& a, const StageClearData& b);
};
