#pragma once
#include <array>
#include <cstdint>

#include "engine/base/DateTime.h"
#include "game/data/GameTable.h"
#include "game/net/records/MissionRecords.h"

class StoredKeys;

// The week's seven missions.
struct WeekMissionData {
  std::uint32_t fWeekMissionSetID{};
  std::array<std::uint32_t, 7> fMissionRemainCntSlot{};  // what remains of each, 0 when it is done
  std::uint32_t fMissionRewardFlag{};                    // a bit for each reward taken
  DateTime fWeekMissionResetDate;                        // on the display clock

  int GetComplateCount() const;
  void SetPktData(const PktInfoMission::Weekly& pkt);
  void SaveData();
  void LoadData();
  void Stored(StoredKeys& key);
};

struct PassMissionData {
  int PassID{};
  const GameTable::PassMission::Param* PassMissionTableData{};
  int PassMissionID{};
  int PassMissionValue{};
  int PassMissionState{};
};

// The progress of one group of guerrilla missions.
struct GllaMissionData {
  int GroupID{};
  int Count{};
  int Step{};
  bool LoginBonusDisplayFlag{};  // it changed, so that the login popup shows it

  void SetPktData(const PktInfoMission::Guerrilla::Piece& pkt);
};
