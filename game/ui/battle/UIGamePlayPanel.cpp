#include "game/ui/battle/UIGamePlayPanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIGamePlayPanel)

void UIGamePlayPanel::SetPlayer(Player*, const std::shared_ptr<CardData>&) {
  NOT_BUILT;
}
void UIGamePlayPanel::AddPlayerHp(float, float, float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::SubPlayerHp(float, float, float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::ActiveTargetGauge(bool, Unit*) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateTargetHp(Unit*, const std::string&, float, float, int) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateTargetShield(float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::ActiveNPCGauge(bool, OtherObject*) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateNPCGauge(float, float, int) {
  NOT_BUILT;
}
void UIGamePlayPanel::ActiveMonsetCount(bool, int) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateMonsterCount(int, int) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateTime(double, bool, bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateCombo(int, bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::ShowSupporterTalking(float) {
  NOT_BUILT;
}
void UIGamePlayPanel::HideSupporterTalking() {
  NOT_BUILT;
}
float UIGamePlayPanel::ShowUI(int) {
  NOT_BUILT;
  return 0;
}
void UIGamePlayPanel::SetWidgetsAlpha(float, bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::OnBtnPause() {
  NOT_BUILT;
}
bool UIGamePlayPanel::IsSelectBtns() const {
  NOT_BUILT;
  return false;
}
void UIGamePlayPanel::DisableAllParticles() {
  NOT_BUILT;
}
