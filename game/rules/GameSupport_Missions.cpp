/*
 * Answers questions about weekly missions, the login bonus and events from what GameInfo holds,
 * without changing any of it. The reward count builds on the bit test for claimed rewards, while
 * the event state compares the server's time with the dates in the event's table row.
 */
#include "engine/base/Text.h"
#include "game/data/EventSetData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/MissionData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

// Bits 0 to 30 are accepted, and any other index is simply not claimed, so the shift stays in
// range. With flag 5, indices 0 and 2 give true and index 1 gives false.
bool GameSupport::IsComplateMissionRecive(std::uint32_t flag, int index) {
  return index >= 0 && index < 31 && (flag >> index & 1) != 0;
}

int GameSupport::GetPossibleReciveMissionRewardCount() {
  const WeekMissionData& week = GameInfo::Instance().WeekMissionData();
  const int missions = static_cast<int>(week.fMissionRemainCntSlot.size());
  int claimed = 0, waiting = 0;
  for (int i = 0; i < missions; ++i) {
    if (IsComplateMissionRecive(week.fMissionRewardFlag, i))
      ++claimed;
    else if (week.fMissionRemainCntSlot[i] == 0)
      ++waiting;
  }
  int bonus = missions;  // their bits come behind those of the missions
  // The bonus rewards need 2, 5 and 7 claimed missions. With seven missions their bits are 7, 8
  // and 9. The increment sits in the first operand so that it runs for every step, even when the
  // claimed count is too low. With five claimed and no bonus taken, two are waiting.
  for (int needed : {2, 5, 7})
    if (!IsComplateMissionRecive(week.fMissionRewardFlag, bonus++) && claimed >= needed) ++waiting;
  return waiting;
}

// Both sides are put in upper case, so case does not matter. The result is the enum's number, or 0
// when no name from WM_Con_WpnUpgrade up to _MAX_ fits.
int GameSupport::CompareMissionString(std::string_view text) {
  const std::string name = UpperCase(text);
  for (int i = +eMISSIONTYPE::WM_Con_WpnUpgrade; i < +eMISSIONTYPE::_MAX_; ++i)
    if (name == UpperCase(NameOf(static_cast<eMISSIONTYPE>(i)))) return i;
  return 0;
}

// The bonus is due from the start of the day after the last one, not 24 hours later: taken on the
// 10th at 15:00, it is possible again on the 11th at 00:00.
bool GameSupport::IsPossibleLoginBonus() {
  return GameInfo::Instance().UserData().LoginBonusRecentDate.AddDays(1).date() <= GetCurrentRealServerTime();
}

int GameSupport::GetJoinEventState(int eventid) {
  const std::shared_ptr<EventSetData> event = GameInfo::Instance().GetEventSetData(eventid);
  if (!event || !event->TableData) return +eEventState::EventNone;
  const DateTime now = GetCurrentServerTime();
  // The order of these checks matters: each one relies on the earlier dates having passed, so the
  // first date still ahead names the state.
  if (GetTimeWithString(event->TableData->StartTime) > now) return +eEventState::EventNotStart;
  if (GetTimeWithString(event->TableData->PlayCloseTime, true) > now) return +eEventState::EventPlaying;
  if (GetTimeWithString(event->TableData->EndTime, true) > now) return +eEventState::EventOnlyReward;
  return +eEventState::EventEnd;
}
