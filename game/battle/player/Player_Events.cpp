#include "engine/base/Log.h"
#include "game/battle/player/Player.h"

bool Player::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  NOT_BUILT;
  return Base::OnEvent(event);
}
void Player::ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile, bool skipWeaponBO,
                                 Projectile* projectile) {
  NOT_BUILT;
  Base::ExecuteBattleOption(timingType, actionTableId, isProjectile, skipWeaponBO, projectile);
}
bool Player::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                   eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  NOT_BUILT;
  return Base::OnHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
}
void Player::OnEndHit() {
  NOT_BUILT;
}
void Player::OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                             bool isCritical, Projectile* projectile) {
  NOT_BUILT;
  Base::OnSuccessAttack(event, notAniEventAtk, actionTableId, isProjectile, isCritical, projectile);
}
void Player::OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                                bool isCritical, Projectile* projectile) {
  NOT_BUILT;
  Base::OnOnlyDamageAttack(event, notAniEventAtk, actionTableId, isProjectile, isCritical, projectile);
}
void Player::AddAttack(float, int, int, int) {
  NOT_BUILT;
}
void Player::SetCameraShaking(const AniEventRef&) {
  NOT_BUILT;
}
void Player::StartQTE() {
  NOT_BUILT;
}
void Player::EndQTE() {
  NOT_BUILT;
}
void Player::Dragged(Unit*) {
  NOT_BUILT;
}
void Player::EndDragged() {
  NOT_BUILT;
}
void Player::GetItem(::DropItem*) {
  NOT_BUILT;
}
void Player::OnTouchBegin(const Touch& touch) {
  NOT_BUILT;
  Base::OnTouchBegin(touch);
}
