#include "engine/base/Log.h"
#include "game/battle/player/Player.h"

void Player::ChangeWeapon(bool) {
  NOT_BUILT;
}
bool Player::HasWeaponActiveSkill() const {
  NOT_BUILT;
  return {};
}
bool Player::IsActiveWeaponSkill() const {
  NOT_BUILT;
  return {};
}
void Player::OnEventWeaponSkill() {
  NOT_BUILT;
}
void Player::UseWeaponActiveSkill() {
  NOT_BUILT;
}
bool Player::HasSubWeapon() const {
  NOT_BUILT;
  return {};
}
const std::shared_ptr<BOWeapon>& Player::GetBOWeaponBySlot(eWeaponSlot) const {
  NOT_BUILT;
  static const std::shared_ptr<BOWeapon> none;
  return none;
}
void Player::ShowWeapon(bool) {
  NOT_BUILT;
}
void Player::SetSpeedRateByBuff(float, bool, bool) {
  NOT_BUILT;
}
Unit* Player::GetCurrentUnitWeaponOrNull() const {
  NOT_BUILT;
  return {};
}
Unit* Player::GetCurrentUnitWeaponCloneOrNull(int) const {
  NOT_BUILT;
  return {};
}
void Player::HideCurrentUnitWeaponClone() {
  NOT_BUILT;
}
AttachObject* Player::GetCurrentLWeaponOrNull() const {
  NOT_BUILT;
  return {};
}
AttachObject* Player::GetCurrentRWeaponOrNull() const {
  NOT_BUILT;
  return {};
}
void Player::LoadShieldEffects() {
  NOT_BUILT;
  Base::LoadShieldEffects();
}
void Player::UpdateShieldGauge() {
  NOT_BUILT;
}
