/*
 * Gathers the seven numbered condition and count pairs of a weekly set into one array, with each
 * condition's text turned into a number; WMCon0 and WMCnt0 land at index 0.
 */
#include "game/rules/WeekMissions.h"

#include "game/data/GameTable_Missions.h"
#include "game/rules/GameSupport.h"

std::array<WeekMission, 7> WeekMissionsOf(const GameTable::WeeklyMissionSet::Param& set) {
  const auto mission = [](const std::string& condition, int count) {
    return WeekMission{GameSupport::CompareMissionString(condition), count};
  };
  return {mission(set.WMCon0, set.WMCnt0), mission(set.WMCon1, set.WMCnt1), mission(set.WMCon2, set.WMCnt2),
          mission(set.WMCon3, set.WMCnt3), mission(set.WMCon4, set.WMCnt4), mission(set.WMCon5, set.WMCnt5),
          mission(set.WMCon6, set.WMCnt6)};
}
