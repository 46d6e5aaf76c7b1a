#include "engine/base/Log.h"
#include "game/battle/player/Player.h"

float Player::GetMaxHp() {
  NOT_BUILT;
  return {};
}
void Player::AddHp(eToExecuteType, float) {
  NOT_BUILT;
}
void Player::AddHpPercentage(eToExecuteType, float) {
  NOT_BUILT;
}
void Player::AddHpPerCost(eToExecuteType, float) {
  NOT_BUILT;
}
void Player::SubHp(float damage, bool isCritical) {
  NOT_BUILT;
  Base::SubHp(damage, isCritical);
}
void Player::AddSp(float) {
  NOT_BUILT;
}
void Player::UseSp(float, bool) {
  NOT_BUILT;
}
float Player::GetUltimateSkillDefaultAtkPower() {
  NOT_BUILT;
  return {};
}
bool Player::UseSupporterActiveSkill() {
  NOT_BUILT;
  return {};
}
void Player::StartSupporterCoolTime() {
  NOT_BUILT;
}
void Player::InitSupporterCoolTime(bool) {
  NOT_BUILT;
}
void Player::InitSupporterCoolTimeDecRate() {
  NOT_BUILT;
}
void Player::Reborn() {
  NOT_BUILT;
  Base::Reborn();
}
void Player::Resurrection() {
  NOT_BUILT;
}
Routine Player::ChargingSP() {
  NOT_BUILT;
  co_return;
}
Routine Player::UpdateSupporterCoolTime() {
  NOT_BUILT;
  co_return;
}
