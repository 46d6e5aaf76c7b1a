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
  bool IsUnderWay() const;  // or over, but not collected yet

  // Free cards that may join those in use, each supporter once. type: an eCARDTYPE. replaced: the one that would leave.
  RecordList<CardData> CardsFor(int type, const CardData* replaced = nullptr) const;
  void ReleaseCards();  // the player has them back; the server was never told of them
};
