#include "game/modes/arena/UIArenaPlayPanel.h"

#include "engine/base/Log.h"
#include "game/modes/arena/WorldPVP.h"

REGISTER_CLASS(sCharInfo)
REGISTER_CLASS(sUITeamInfo)
REGISTER_CLASS(UIArenaPlayPanel)

void sCharInfo::Init(Player*, bool) {
  NOT_BUILT;
}
void sCharInfo::Empty() {
  NOT_BUILT;
}
void sCharInfo::Select() {
  NOT_BUILT;
}
void sCharInfo::Defeat() {
  NOT_BUILT;
}

void UIArenaPlayPanel::OnCreated() {
  Base::OnCreated();
}
void UIArenaPlayPanel::OnEnabled() {
  InitComponent();
  Base::OnEnabled();
}
void UIArenaPlayPanel::OnFixedStep() {
  NOT_BUILT;
}
void UIArenaPlayPanel::InitComponent() {
  NOT_BUILT;
}
void UIArenaPlayPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  NOT_BUILT;
}

// ---- The battle

void UIArenaPlayPanel::InitCheer() {
  NOT_BUILT;
}
void UIArenaPlayPanel::UpdateTimer(float) {
  NOT_BUILT;
}
void UIArenaPlayPanel::ShowBattleResult(bool) {
  NOT_BUILT;
}
void UIArenaPlayPanel::HideBattleResult() {
  NOT_BUILT;
}

// ---- The fighters

void UIArenaPlayPanel::AddPlayerHp(Player*) {
  NOT_BUILT;
}
void UIArenaPlayPanel::SubPlayerHp(Player*) {
  NOT_BUILT;
}
void UIArenaPlayPanel::AddPlayerSp(Player*) {
  NOT_BUILT;
}
void UIArenaPlayPanel::SubPlayerSp(Player*, float) {
  NOT_BUILT;
}
void UIArenaPlayPanel::AddCheerUp() {
  NOT_BUILT;
}
void UIArenaPlayPanel::ShowSkillName(Player*, const std::string&, eSkillNameType) {
  NOT_BUILT;
}
void UIArenaPlayPanel::UpdateSupporterCoolTime(float, float) {
  NOT_BUILT;
}
void UIArenaPlayPanel::SupporterSpeak(float) {
  NOT_BUILT;
}

// ---- The player

bool UIArenaPlayPanel::OnTabGameSpeed(int, SelectEvent) {
  NOT_BUILT;
  return false;
}
bool UIArenaPlayPanel::OnToggleAuto(int, SelectEvent) {
  NOT_BUILT;
  return true;
}
void UIArenaPlayPanel::OnBtnCheer() {
  NOT_BUILT;
}
void UIArenaPlayPanel::OnBtnSupporter() {
  NOT_BUILT;
}
void UIArenaPlayPanel::OnBtnSurrender() {
  NOT_BUILT;
}
