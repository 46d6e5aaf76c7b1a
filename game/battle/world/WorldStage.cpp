#include "game/battle/world/WorldStage.h"

#include "engine/base/Log.h"

REGISTER_CLASS(WorldStage)

void WorldStage::Init(int, eSTAGETYPE) {
  NOT_BUILT;
}
bool WorldStage::InitStage() {
  NOT_BUILT;
  return {};
}
bool WorldStage::InitTowerStage(int) {
  NOT_BUILT;
  return {};
}
void WorldStage::InitPlayer(bool) {
  NOT_BUILT;
}
void WorldStage::ShowScenario(int, std::function<void()>) {
  NOT_BUILT;
}
void WorldStage::OnEndBeforeStartScenario() {
  NOT_BUILT;
}
void WorldStage::StartPlayerIntro() {
  NOT_BUILT;
}
void WorldStage::EndIntro() {
  NOT_BUILT;
}
void WorldStage::OnEndAfterStartScenario() {
  NOT_BUILT;
}
void WorldStage::ActiveEnemyMgr() {
  NOT_BUILT;
}
void WorldStage::OnEndTutorialCharSelect() {
  NOT_BUILT;
}
void WorldStage::ShowResultUI() {
  NOT_BUILT;
}
void WorldStage::OnNetGameResult(int) {
  NOT_BUILT;
}
void WorldStage::OnEndResult() {
  NOT_BUILT;
}
void WorldStage::OnEndMissionDirector() {
  NOT_BUILT;
}
void WorldStage::OnEndScenario() {
  NOT_BUILT;
}
void WorldStage::OnAfterEndMissionDirector() {
  NOT_BUILT;
}
void WorldStage::SendStageFailed() {
  NOT_BUILT;
}
void WorldStage::OnNetGameFail() {
  NOT_BUILT;
}
void WorldStage::EndGame(eEventType) {
  NOT_BUILT;
}
void WorldStage::ChangePlayer() {
  NOT_BUILT;
}
void WorldStage::SetBadgeStats(const std::vector<Ref<::Player>>&, const RecordList<BadgeData>&) {
  NOT_BUILT;
}
void WorldStage::EndTutorial() {
  NOT_BUILT;
}
