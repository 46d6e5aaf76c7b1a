#include "engine/base/Log.h"
#include "game/battle/player/Player.h"

void Player::OnEventInput(const std::shared_ptr<BaseEvent>&) {
  NOT_BUILT;
}
void Player::OnEventAtk() {
  NOT_BUILT;
}
void Player::OnEventDefence() {
  NOT_BUILT;
}
void Player::OnEventJump() {
  NOT_BUILT;
}
void Player::OnEventChargeAtkStart() {
  NOT_BUILT;
}
void Player::OnEventChargeAtkEnd() {
  NOT_BUILT;
}
void Player::OnEventSpecialAtk() {
  NOT_BUILT;
}
void Player::OnEventUltimateSkill() {
  NOT_BUILT;
}
bool Player::CheckTimingHoldAttack() {
  NOT_BUILT;
  return {};
}
void Player::SendInputAutoEvent() {
  NOT_BUILT;
}
void Player::UpdateCombo(const AniEventRef&) {
  NOT_BUILT;
}
void Player::UpdateComobo(eBehaviour) {
  NOT_BUILT;
}
void Player::ClearCombo() {
  NOT_BUILT;
}
void Player::OnEndAction() {
  NOT_BUILT;
  Base::OnEndAction();
}
Routine Player::UpdateFindPath() {
  NOT_BUILT;
  co_return;
}
Routine Player::UpdateClearCombo() {
  NOT_BUILT;
  co_return;
}
