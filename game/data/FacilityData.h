#pragma once
#include <cstdint>

#include "engine/base/DateTime.h"
#include "game/data/GameTable.h"
#include "game/net/records/RoomRecords.h"

class StoredKeys;

// One facility and what it works on.
struct FacilityData {
  int TableID{};
  int Level{};                  // 0 until the server reports it
  int Stats{};                  // an eFACILITYSTATS
  std::int64_t EquipCardUID{};  // the card that helps, 0 for none
  std::int64_t Selete{};        // a character, a weapon or a combination, as the facility works
  DateTime RemainTime;          // when the work ends, on the display clock
  const GameTable::Facility::Param* TableData{};
  int OperationCnt{1};

  FacilityData() = default;
  FacilityData(int tableid, int level, DateTime time, int operationCnt);

  int GetEffectValue() const;
  int GetEffectValue(int level) const;  // 0 at level 0
  int GetEffectTime() const;
  bool IsOpen() const;           // further places of a building open at higher levels
  bool IsWorking() const;        // or its result waits
  bool IsOpenOrWorking() const;  // what works in a place that should be closed can be fetched, or it could never rise

  void SetPktData(const PktInfoFacility::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// What a finished operation changed, for the popup that shows it.
struct FacilityResultData {
  int FacilityID{};
  int UserBeforeLevel{};
  int UserAfterLevel{};
  int UserBeforeExp{};
  int UserAfterExp{};
  std::int64_t TargetUID{};
  int TargetBeforeLevel{};
  int TargetAfterLevel{};
  int TargetBeforeExp{};
  int TargetAfterExp{};
  std::int64_t ItemUID{};
  int ItemCount{};
  std::int64_t CardUID{};
  int CardBeforeLevel{};
  int CardAfterLevel{};
  int CardBeforeExp{};
  int CardAfterExp{};

  void Init();
};
