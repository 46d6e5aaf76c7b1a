/*
 * Tracks the current step of an event and what is left of each of its rewards. The counts carry no
 * ids: their place in the list follows the order of the table rows, which is how stored counts are
 * matched to prizes.
 */
#include "game/data/EventSetData.h"

#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/GameTable_Events.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"

EventSetData::EventSetData(int tableid, int step, int count)
    : TableID(tableid), TableData(Tables::Game().FindEventSet(tableid)), RewardStep(step), Count(count) {
  // Refill reads TableID and RewardStep, which the initialisers have set by now.
  Refill();
}

// An event has rows of one kind only.
void EventSetData::Refill() {
  // Emptied first, or a second call would append the same prizes again.
  RewardItemCount.clear();
  for (const GameTable::EventResetReward::Param& prize : Tables::Game().EventResetRewards)
    if (prize.EventID == TableID && prize.RewardStep == RewardStep) RewardItemCount.push_back(prize.RewardCnt);
  for (const GameTable::EventExchangeReward::Param& reward : Tables::Game().EventExchangeRewards)
    if (reward.EventID == TableID && reward.RewardStep == RewardStep) RewardItemCount.push_back(reward.ExchangeCnt);
}

void EventSetData::SetProgress(const PktInfoEventReward::Piece& pkt) {
  TableID = pkt.tableID_;
  RewardStep = pkt.step_;
  Count = pkt.value_;
  TableData = Tables::Game().FindEventSet(TableID);
}

void EventSetData::SetPktData(const PktInfoEventReward::Piece& pkt) {
  SetProgress(pkt);
  RewardItemCount.assign(pkt.cnts_.begin(), pkt.cnts_.end());
}

void EventSetData::UpdatePktData(const PktInfoEventReward::Piece& pkt) {
  SetProgress(pkt);
  // The list grows but never shrinks here: with five counts held and three sent, the first three
  // change and two stay. It has to grow before the copy, which writes only into existing places.
  if (RewardItemCount.size() < pkt.cnts_.size()) RewardItemCount.resize(pkt.cnts_.size());
  std::copy(pkt.cnts_.begin(), pkt.cnts_.end(), RewardItemCount.begin());
}

void EventSetData::SaveData(int num) {
  StoredKeys key(false, "EventSetData_", num);
  key("TableID_", TableID);
  key("RewardStep_", RewardStep);
  key("Count_", Count);
  key.Count("ItemCount_", RewardItemCount);
  key.Each("ItemCount_", RewardItemCount);
  Preferences::Flush();
}

void EventSetData::LoadData(int num) {
  StoredKeys key(true, "EventSetData_", num);
  key("TableID_", TableID);
  TableData = Tables::Game().FindEventSet(TableID);
  key("RewardStep_", RewardStep, 1);
  // Without a stored count, each earlier step is taken as one reset: step 3 gives 2.
  key("Count_", Count, RewardStep - 1);

  // The box has as many prizes as its rows say, whatever was stored.
  Refill();
  // The full amount is the default, so a prize without a stored count is untouched.
  for (int i = 0; i < static_cast<int>(RewardItemCount.size()); ++i)
    key.Item("ItemCount_", i, RewardItemCount[i], RewardItemCount[i]);
}
