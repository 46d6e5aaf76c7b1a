#include "engine/base/Log.h"
#include "game/ui/battle/UIGamePlayPanel.h"

void UIGamePlayPanel::InitPlayerSp(float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::AddPlayerSp(float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::SubPlayerSp(float, float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::DecreasePlayerSp(float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::ActiveUSkill(bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::CheckUSkillBtn() {
  NOT_BUILT;
}
void UIGamePlayPanel::ShowUSkillCoolTime(bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::UpdateUSkillCoolTime(float, float) {
  NOT_BUILT;
}
void UIGamePlayPanel::ShowWpnSkillBtn(bool, bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::OnBtnWpnSkill() {
  NOT_BUILT;
}
void UIGamePlayPanel::StartWpnSkill() {
  NOT_BUILT;
}
void UIGamePlayPanel::ShowSupporterBtn(bool, bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::ActiveSupporterBtnEff(bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::ShowSupporterBtnEffect() {
  NOT_BUILT;
}
void UIGamePlayPanel::OnBtnSupporter() {
  NOT_BUILT;
}
void UIGamePlayPanel::StartSupporterSkill() {
  NOT_BUILT;
}
void UIGamePlayPanel::InitSupporterCoolTime(bool) {
  NOT_BUILT;
}
void UIGamePlayPanel::ContinueSupporterCoolTime(float) {
  NOT_BUILT;
}
void UIGamePlayPanel::DecreaseSupporterCoolTimeInRealTime(float) {
  NOT_BUILT;
}
void UIGamePlayPanel::OnBtnChangeWeapon() {
  NOT_BUILT;
}
void UIGamePlayPanel::ChangeWeapon(const std::shared_ptr<WeaponData>&) {
  NOT_BUILT;
}
void UIGamePlayPanel::ShowSelectedSkill() {
  NOT_BUILT;
}
void UIGamePlayPanel::SetTrainingroomUI() {
  NOT_BUILT;
}
