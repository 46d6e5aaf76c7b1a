#include "engine/base/Log.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetActivePassMission() {
  DateTime now = GetCurrentServerTime();
  const GameTable::PassSet::Param* running = Tables::Game().FindPassSet([now](const GameTable::PassSet::Param& row) {
    return GetTimeWithString(row.StartTime) < now && now < GetTimeWithString(row.EndTime, true);
  });
  return running ? running->PassID : 0;
}

bool GameSupport::GetUseSPItem() {
  NOT_BUILT;
  return {};
}
int GameSupport::GetPassMissionPoint() {
  NOT_BUILT;
  return {};
}
bool GameSupport::GetPassRewardFlag() {
  NOT_BUILT;
  return {};
}
bool GameSupport::GetPassMissionFlag() {
  NOT_BUILT;
  return {};
}
