
#include "engine/base/Log.h"
#include "engine/physics/Body.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

void Unit::SetGroundedRigidBody() {
  if (!m_rigidBody || !MainCollider) return;
  isGrounded = true;
  isFalling = false;
  MainCollider->SwitchOn(true);
  m_rigidBody->mass = m_originalMass;
  m_rigidBody->gravityOn = true;
  m_rigidBody->kinematic = alwaysKinematic;
  posOnGround = object().World().position;
}

bool Unit::SetFloatingRigidBody() {
  isGrounded = isFalling = false;
  return true;
}

void Unit::SetFallingRigidBody(bool) {
  isGrounded = false;
  isFalling = true;
}

void Unit::SetKinematicRigidBody(bool, bool) {
  NOT_BUILT;
}
void Unit::SetInitialPosition(Vec3, Quat) {
  NOT_BUILT;
}
void Unit::IgnoreCollision() {
  NOT_BUILT;
}
void Unit::SetSpeedRateByCalcBuff(eToExecuteType, bool) {
  NOT_BUILT;
}
void Unit::SetSpeedRateByBuff(float, bool, bool) {
  NOT_BUILT;
}
void Unit::SetSpeedRateBySprint(float) {
  NOT_BUILT;
}
float Unit::GetDebuffTimeReduceValue(eToExecuteType) {
  NOT_BUILT;
  return {};
}
void Unit::Show() {
  NOT_BUILT;
}
void Unit::Hide() {
  NOT_BUILT;
}
bool Unit::ShowMesh(bool show) {
  if (IsShowMesh == show) return false;
  IsShowMesh = show;
  return true;
}

bool Unit::OnChangeColor(float, Colour, Colour) {
  NOT_BUILT;
  return {};
}
bool Unit::OnJump(float, bool, bool) {
  NOT_BUILT;
  return {};
}
Routine Unit::UpdateJump(bool, bool) {
  NOT_BUILT;
  co_return;
}
float Unit::GetAirAttackJumpPower() const {
  NOT_BUILT;
  return {};
}
bool Unit::OnUseCameraSetting(Vec3, Vec2, bool, float, float, bool) {
  NOT_BUILT;
  return {};
}
void Unit::OnEndCameraSetting() {
  NOT_BUILT;
}
bool Unit::OnCameraShake(float, float, float) {
  NOT_BUILT;
  return {};
}
