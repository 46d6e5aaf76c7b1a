/*
 * Takes the weekly and guerrilla mission progress from server records. Only the weekly part is
 * stored, through one key list that both directions use.
 */
#include "game/data/MissionData.h"

#include <algorithm>

#include "game/data/StoredKeys.h"
#include "game/rules/GameSupport.h"

int WeekMissionData::GetComplateCount() const {
  // Slots of 0, 2, 0, 1, 1, 3, 0 give 3. A record that was never filled has seven zeros and so
  // gives 7.
  return static_cast<int>(std::count(fMissionRemainCntSlot.begin(), fMissionRemainCntSlot.end(), 0u));
}

void WeekMissionData::SetPktData(const PktInfoMission::Weekly& pkt) {
  fWeekMissionSetID = pkt.comInfo_.tableID_;
  fWeekMissionResetDate = GameSupport::GetLocalTimeByServerTime(pkt.comInfo_.resetTime_);
  fMissionRemainCntSlot = pkt.condiVal_;
  fMissionRewardFlag = pkt.rewardFlag_;
}

void WeekMissionData::Stored(StoredKeys& key) {
  key("fWeeklyMissionSetID", fWeekMissionSetID);
  key("fMissionRewardFlag", fMissionRewardFlag);
  key.Each("fMissionRemainCntSlot_", fMissionRemainCntSlot);
  key("fWeeklyMissionResetDate", fWeekMissionResetDate);
}

void WeekMissionData::SaveData() {
  // The key's spelling is part of the saves: it must match the one in LoadData, and changing both
  // would orphan what is already stored.
  StoredKeys key(false, "WeeklyMisstionData_");
  Stored(key);
}

void WeekMissionData::LoadData() {
  StoredKeys key(true, "WeeklyMisstionData_");
  Stored(key);
}

void GllaMissionData::SetPktData(const PktInfoMission::Guerrilla::Piece& pkt) {
  GroupID = pkt.groupID_;
  Count = pkt.count_;
  Step = pkt.step_;
}
