#pragma once
#include <vector>

#include "game/data/GameTable.h"
#include "game/net/records/EventRecords.h"

class StoredKeys;

// The account's progress in one event.
struct EventSetData {
  int TableID{};                                  // the event's id
  const GameTable::EventSet::Param* TableData{};  // its first row
  int RewardStep{};                               // the current box of its lottery, from 1; or a step of exchanges
  int Count{};                                    // how often the lottery was reset
  std::vector<int> RewardItemCount;               // what is left of each prize in the box, or exchanges

  EventSetData() = default;
  explicit EventSetData(int tableid, int step = 0, int count = 0);

  void Refill();  // all prizes and exchanges of the step are there again
  void SetPktData(const PktInfoEventReward::Piece& pkt);
  void UpdatePktData(const PktInfoEventReward::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);

 private:
  void SetProgress(const PktInfoEventReward::Piece& pkt);
};
