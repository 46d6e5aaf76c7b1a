#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetStageMissionCount(const GameTable::Stage::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMainStoryChapterSection(int, int, int, eSTAGETYPE, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMainStoryChapter(int, int, eSTAGETYPE, int) {
  NOT_BUILT;
  return {};
}
void GameSupport::GetIsChapterSectionDifficultylist(int, int, std::vector<bool>&, eSTAGETYPE, int) {
  NOT_BUILT;
}
void GameSupport::GetIsChapterDifficultylist(int, std::vector<bool>&, eSTAGETYPE, int) {
  NOT_BUILT;
}
int GameSupport::GetEventSuitableStageID(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetStorySuitableStageID(eSTAGETYPE) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsAllEventMissionClear(int) {
  NOT_BUILT;
  return {};
}
