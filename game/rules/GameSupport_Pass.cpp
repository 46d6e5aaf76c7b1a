/*
 * Works out which pass runs now, how many points its missions have earned and whether a reward is
 * waiting. GetActivePassMission is the base: RunningMissions filters by its id, the points are
 * summed from that list, and the reward check compares them with the steps of the pass. Nothing is
 * stored here, so each call works from the current time and data.
 */
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MissionData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

int GameSupport::GetActivePassMission() {
  DateTime now = GetCurrentServerTime();
  const GameTable::PassSet::Param* running = Tables::Game().FindPassSet([now](const GameTable::PassSet::Param& row) {
    // Both ends are exclusive, and the first row that fits decides. 0 means that no pass runs,
    // which is why callers test for an id above 0.
    return GetTimeWithString(row.StartTime) < now && now < GetTimeWithString(row.EndTime, true);
  });
  return running ? running->PassID : 0;
}

bool GameSupport::GetUseSPItem() {
  return GetCurrentServerTime() < GameInfo::Instance().UserData().PassSetData.PassBuyEndTime;
}

// The missions of the pass that runs; none without one.
static RecordList<PassMissionData> RunningMissions() {
  const int pass = GameSupport::GetActivePassMission();
  const RecordList<PassMissionData>* all = GameInfo::Instance().PassMissionData();
  RecordList<PassMissionData> missions;
  // No pass or no mission list gives an empty list rather than null, so callers can loop without a
  // check. The list holds shared pointers to the same records, not copies of them.
  if (pass <= 0 || !all) return missions;
  for (const std::shared_ptr<PassMissionData>& mission : *all)
    if (mission->PassID == pass) missions.push_back(mission);
  return missions;
}

int GameSupport::GetPassMissionPoint() {
  int points = 0;
  // A mission adds its points as soon as its state is not 0; one without a table row adds nothing.
  for (const std::shared_ptr<PassMissionData>& mission : RunningMissions())
    if (mission->PassMissionState != 0 && mission->PassMissionTableData)
      points += mission->PassMissionTableData->RewardPoint;
  return points;
}

// A step of these rewards is reached and not taken.
static bool IsStepWaiting(int rewards, int taken, int points) {
  // Step values are point totals. With 10 points and the step at 5 taken, a step at 8 is waiting,
  // while 5 is already taken and 12 is out of reach.
  return Tables::Game().FindRandom([=](const GameTable::Random::Param& step) {
    return step.GroupID == rewards && step.Value > taken && step.Value <= points;
  }) != nullptr;
}

bool GameSupport::GetPassRewardFlag() {
  const PassSetData& pass = GameInfo::Instance().UserData().PassSetData;
  if (GetActivePassMission() <= 0 || !pass.PassTableData) return false;
  const int points = GetPassMissionPoint();
  // The two reward tracks keep separate marks of what was taken but share the points. The second
  // track counts only while the bought pass has time left.
  return IsStepWaiting(pass.PassTableData->N_RewardID, pass.Pass_NormalReward, points) ||
         (GetUseSPItem() && IsStepWaiting(pass.PassTableData->S_RewardID, pass.Pass_SPReward, points));
}

bool GameSupport::GetPassMissionFlag() {
  // Looks for a mission of the running pass with both state and value at 0; one such mission is
  // enough.
  return FirstRecord(RunningMissions(), [](const PassMissionData& mission) {
           return mission.PassMissionState == 0 && mission.PassMissionValue == 0;
         }) != nullptr;
}
