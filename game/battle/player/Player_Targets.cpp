#include "engine/base/Log.h"
#include "game/battle/player/Player.h"

Unit::ColliderList Player::GetTargetColliderList(bool) {
  NOT_BUILT;
  return {};
}
Unit::ColliderList Player::GetTargetColliderListByAround(Vec3, float, bool) {
  NOT_BUILT;
  return {};
}
UnitCollider* Player::GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir) {
  NOT_BUILT;
  return Base::GetMainTargetCollider(onlyEnemy, checkDist, skipHasShieldTarget, onlyAir);
}
UnitCollider* Player::GetRandomTargetCollider(bool) {
  NOT_BUILT;
  return {};
}
UnitCollider* Player::GetRandomTargetColliderByAround(float) {
  NOT_BUILT;
  return {};
}
Unit::UnitList Player::GetEnemyList(bool) {
  NOT_BUILT;
  return {};
}
Unit::ColliderList Player::GetEnemyColliderList() {
  NOT_BUILT;
  return {};
}
void Player::SetMainTarget(Unit* target) {
  NOT_BUILT;
  Base::SetMainTarget(target);
}
void Player::UpdateEffTarget() {
  NOT_BUILT;
}
void Player::SetNextBattleAreaNavigator(Vec3) {
  NOT_BUILT;
}
void Player::HideBattleAreaNavigator() {
  NOT_BUILT;
}
void Player::CopyNextBattleAreaNavigator(const Player&) {
  NOT_BUILT;
}
void Player::AddEnemyNavigatorTarget() {
  NOT_BUILT;
}
void Player::SetEnemyNavigatorTarget(int, Unit*) {
  NOT_BUILT;
}
void Player::SetEnemyNavigatorTarget(Unit*) {
  NOT_BUILT;
}
void Player::ClearEnemyNavigators() {
  NOT_BUILT;
}
void Player::CopyEnemyNavigators(const Player&) {
  NOT_BUILT;
}
void Player::SetOtherObjectNavigator(OtherObject*) {
  NOT_BUILT;
}
void Player::ClearOtherObjectNavigator() {
  NOT_BUILT;
}
void Player::CopyOtherObjectNavigator(const Player&) {
  NOT_BUILT;
}
void Player::AddGateNavigator(Unit*) {
  NOT_BUILT;
}
void Player::ClearGateNavigator() {
  NOT_BUILT;
}
