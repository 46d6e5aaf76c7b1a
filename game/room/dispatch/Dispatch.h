#pragma once
#include "engine/base/DateTime.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/net/records/RoomRecords.h"

struct CardData;

// One slot from which cards are sent on missions.
struct Dispatch {
  DateTime EndTime;  // of the mission, on the display clock
  int TableID{};     // of the slot
  int MissionID{};
  const GameTable::CardDispatchMission::Param* TableData{};
  RecordList<CardData> UsingCardData;  // the cards sent

  Dispatch() = default;
  explicit Dispatch(const PktInfoDispatch::Piece& pkt) { SetDispatchData(pkt); }
  Dispatch(int missionId, int tableId, DateTime endTime) : EndTime(endTime), TableID(tableId), MissionID(missionId) {
    RefreshData();
  }

  void SetDispatchData(const PktInfoDispatch::Piece& pkt);
  void RefreshData();
};
