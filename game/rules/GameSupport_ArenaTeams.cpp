#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::ArenaTeamCheckFlag() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsBadgeMaxLvCntCheck(const BadgeData&) {
  NOT_BUILT;
  return {};
}
std::vector<eArenaGradeUpFlag> GameSupport::IsArenaGradeUpWinLoseFlags() {
  NOT_BUILT;
  return {};
}
RecordList<BadgeData> GameSupport::GetEquipBadgeList(eContentsPosKind) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetMainOptEquipCnt(const RecordList<BadgeData>&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetArenaTeamPower(eContentsPosKind) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetArenaEnemyTeamPower() {
  NOT_BUILT;
  return {};
}
float GameSupport::GetEquipBadgeTotalValue(const RecordList<BadgeData>&, eBadgeOptType, eContentsPosKind) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsLockArena() {
  NOT_BUILT;
  return {};
}
