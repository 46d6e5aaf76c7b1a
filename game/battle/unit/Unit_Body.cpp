#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

float Unit::fixedDeltaTime() const {
  return Clock::kStepTime * (withoutAniEvent || !m_aniEvent ? 1 : m_aniEvent->aniSpeed());
}

void Unit::SetGroundedRigidBody() {
  if (!m_rigidBody || !MainCollider) return;
  isGrounded = true;
  isFalling = false;
  MainCollider->SwitchOn(true);
  m_rigidBody->mass = m_originalMass;
  m_rigidBody->gravityOn = true;
  m_rigidBody->kinematic = alwaysKinematic;
  m_posOnGround = object().World().position;
}
bool Unit::SetFloatingRigidBody() {
  isGrounded = isFalling = false;
  return true;
}
void Unit::SetFallingRigidBody(bool) {
  isGrounded = false;
  isFalling = true;
}
bool Unit::ShowMesh(bool show) {
  if (IsShowMesh == show) return false;
  IsShowMesh = show;
  return true;
}
void Unit::LookAtTarget(Vec3 position) {
  Vec3 way = position - object().World().position;
  way.y = 0;
  if (m_cmptRotate)
    m_cmptRotate->UpdateRotation(way, true, 1);
  else
    object().SetRotation(LookRotation(way));
}

void Unit::OnFixedStep() {
  m_prevPos = object().World().position;
}
void Unit::OnTouchBegin(const Touch& touch) {
  if (!isGrounded && touch.otherObject.tag == "Floor") SetGroundedRigidBody();
}

float Unit::PlayAni(eAnimation type, int layer) {
  return m_aniEvent ? m_curAniLength = m_aniEvent->PlayAni(type, true, 0.15f, 0, layer) : 0;
}
float Unit::PlayAniImmediate(eAnimation type, float from) {
  if (!m_aniEvent) return 0;
  if (m_aniEvent->IsAniPlaying(type, false) != eAniPlayingState::None) m_aniEvent->StopAni(type);
  return m_curAniLength = m_aniEvent->PlayAni(type, false, 0, from);
}
