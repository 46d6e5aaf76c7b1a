#include "game/ui/battle/UICinematicPopup.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UICinematicPopup)

void UICinematicPopup::ShowBossName(Director*, EAnchorBossName, const GameClientTable::Monster::Param&) {
  NOT_BUILT;
}
void UICinematicPopup::HideBossName() {
  NOT_BUILT;
}
void UICinematicPopup::ShowSkipButton(Director*) {
  NOT_BUILT;
}
void UICinematicPopup::HideSkipButton() {
  NOT_BUILT;
}
void UICinematicPopup::ShowJumpSection(Director*, float) {
  NOT_BUILT;
}
void UICinematicPopup::HideJumpSection() {
  NOT_BUILT;
}
void UICinematicPopup::ShowDialog(Director*, int, int) {
  NOT_BUILT;
}
void UICinematicPopup::HideDialog() {
  NOT_BUILT;
}
void UICinematicPopup::ShowCinematicUI(const std::string&) {
  NOT_BUILT;
}
void UICinematicPopup::HideCinematicUI(const std::string&) {
  NOT_BUILT;
}
void UICinematicPopup::HideAll() {
  NOT_BUILT;
}

void UICinematicPopup::ShowPausePopup() {
  NOT_BUILT;
}

void UICinematicPopup::OnBtnSkip() {
  NOT_BUILT;
}
void UICinematicPopup::OnBtnResume() {
  NOT_BUILT;
}
void UICinematicPopup::OnBtnJumpSection() {
  NOT_BUILT;
}
