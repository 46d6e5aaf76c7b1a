#include "game/app/InputController.h"

#include "engine/base/Log.h"

REGISTER_CLASS(InputController)

void InputController::Init(int, UIGamePlayPanel*) {
  NOT_BUILT;
}
void InputController::SetOwner(Player*) {
  NOT_BUILT;
}
void InputController::SendEvent(eEventType, bool, const std::function<void()>&) {
  NOT_BUILT;
}
void InputController::CommandDirection(Vec3) {
  NOT_BUILT;
}
Vec3 InputController::GetDirection() const {
  NOT_BUILT;
  return {};
}
Vec3 InputController::GetRawDirection() const {
  NOT_BUILT;
  return {};
}
bool InputController::Pause(bool) {
  NOT_BUILT;
  return true;
}
void InputController::ResetBeforeDir() {
  NOT_BUILT;
}
void InputController::InitPos() {
  NOT_BUILT;
}
void InputController::EndInput() {
  NOT_BUILT;
}
void InputController::Reset() {
  NOT_BUILT;
}
void InputController::OnBtnAttack() {
  NOT_BUILT;
}
void InputController::OnBtnJump() {
  NOT_BUILT;
}
void InputController::OnBtnDash() {
  NOT_BUILT;
}
void InputController::OnBtnChargeAttackStart() {
  NOT_BUILT;
}
void InputController::OnBtnChargeAttackEnd() {
  NOT_BUILT;
}
void InputController::OnBtnGestureSkill() {
  NOT_BUILT;
}
void InputController::OnBtnAtkPressStart() {
  NOT_BUILT;
}
void InputController::OnBtnAtkTouchEnd() {
  NOT_BUILT;
}
void InputController::OnBtnUltimateSkill() {
  NOT_BUILT;
}
