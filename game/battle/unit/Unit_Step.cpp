
#include "engine/base/Log.h"
#include "engine/physics/Touch.h"
#include "game/battle/unit/Unit.h"

void Unit::OnFixedStep() {
  m_prevPos = object().World().position;
}

void Unit::OnTouchBegin(const Touch& touch) {
  if (!isGrounded && touch.otherObject.tag == "Floor") SetGroundedRigidBody();
}

void Unit::OnTouchEnd(const Touch&) {
  NOT_BUILT;
}
void Unit::CheckVisible() {
  NOT_BUILT;
}
void Unit::CheckRaycastCollision() {
  NOT_BUILT;
}
Vec3 Unit::CheckCollisionWall(Vec3, Vec3) {
  NOT_BUILT;
  return {};
}
bool Unit::IsCollisionWall(Vec3, Vec3) {
  NOT_BUILT;
  return {};
}
Routine Unit::BackToGroundBody() {
  NOT_BUILT;
  co_return;
}
Vec3 Unit::GetCenterPos() const {
  NOT_BUILT;
  return {};
}
Vec3 Unit::GetHeadPos(float) const {
  NOT_BUILT;
  return {};
}
