#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

DateTime GameSupport::GetCurrentWeekArenaEndTime() {
  NOT_BUILT;
  return {};
}
DateTime GameSupport::GetCuttentWeekEndTime() {
  NOT_BUILT;
  return {};
}
eArenaState GameSupport::ArenaPlayFlag() {
  NOT_BUILT;
  return {};
}
int GameSupport::GetArenaGradeWithNowPoint(int, eArenaGradeFlag) {
  NOT_BUILT;
  return {};
}
std::vector<GameSupport::Uid> GameSupport::ArenaCharChange(Uid, int) {
  NOT_BUILT;
  return {};
}
void GameSupport::SetArenaBG(int, bool) {
  NOT_BUILT;
}
Texture* GameSupport::GetBadgeIcon(const BadgeData*) {
  NOT_BUILT;
  return {};
}
