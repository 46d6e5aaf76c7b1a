#pragma once
#include "game/data/GameTable.h"
#include "game/net/records/MissionRecords.h"

class StoredKeys;

// The progress of one achievement group.
struct AchieveData {
  int GroupID{-1};
  int GroupOrder{-1};                            // the current step
  int Value{};                                   // towards it
  bool bTotalComplete{};                         // every step is done
  const GameTable::Achieve::Param* TableData{};  // of the current step, or of the last one

  AchieveData() = default;
  AchieveData(int group, int order, int value);

  void SetTable();
  void SetPktData(const PktInfoAchieve::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};
