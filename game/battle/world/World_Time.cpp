#include "engine/base/Log.h"
#include "game/battle/world/World.h"

void World::Pause(bool, bool, Unit*, bool) {
  NOT_BUILT;
}
void World::ShowGamePlayUI(int, Unit*) {
  NOT_BUILT;
}
void World::SetGameSpeed(float) {
  NOT_BUILT;
}
void World::SetSlowTime(float, float) {
  NOT_BUILT;
}
void World::RestoreTimeScale() {
  NOT_BUILT;
}
void World::StartTimer() {
  NOT_BUILT;
}
void World::ShowPlayUI(bool) {
  NOT_BUILT;
}
void World::ShowTutorialHUD(int, float) {
  NOT_BUILT;
}
void World::HideTutorialHUD() {
  NOT_BUILT;
}
void World::OnCloseHelpPopup() {
  NOT_BUILT;
}
void World::ActiveEnemyMgrOnTutorial() {
  NOT_BUILT;
}
void World::ChangeBoss(Enemy*) {
  NOT_BUILT;
}
Routine World::ResumeAll(float) {
  NOT_BUILT;
  co_return;
}
Routine World::UpdateTimer() {
  NOT_BUILT;
  co_return;
}
