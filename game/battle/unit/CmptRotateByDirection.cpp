/*
 * Turns a unit by blending from the rotation it reached last to the wanted one. The share m_t is
 * kept between calls and grows with each step, so the blend takes ever larger parts of what is
 * left; within 1 degree it goes back to 0.
 */
#include "game/battle/unit/CmptRotateByDirection.h"

#include "engine/physics/Body.h"
#include "game/app/Layers.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(CmptRotateByDirection)

constexpr float kSameDirection = 1;  // degrees

void CmptRotateByDirection::Init(Vec3 eulerAngles) {
  m_beforeRot = Euler(eulerAngles);
}

void CmptRotateByDirection::UpdateRotation(Vec3 dir, bool rotImmediate, float lerpSpeed) {
  if (dir == Vec3() || !m_owner) return;
  Quat target = LookRotation(Normalised(dir));
  // With x and z at zero, only the turn about the upright axis remains.
  if (object().layer == +eLayer::Player) target = Normalised(Quat{0, target.y, 0, target.w});  // she never leans

  if (rotImmediate)
    m_t = 1;
  else if (Angle(m_beforeRot * Vec3::Forward(), target * Vec3::Forward()) <= kSameDirection)
    m_t = 0;
  else
    m_t += m_owner->fixedDeltaTime() * lerpSpeed;

  const Quat rotation = Lerp(m_beforeRot, target, Clamp01(m_t));
  Body* body = m_owner->rigidBody().get();
  if (!body || body->kinematic)
    object().SetRotation(rotation);
  else
    body->TurnTo(rotation);
  m_beforeRot = object().World().rotation;
}

void CmptRotateByDirection::LookAtTarget(Vec3 pos, float lerpSpeed) {
  mLerpSpeed = lerpSpeed;
  Run(UpdateLookAt(pos), "UpdateLookAt");
}
Routine CmptRotateByDirection::UpdateLookAt(Vec3 pos) {
  // The target is taken at the unit's own height, so that the unit doesn't tilt toward it.
  pos.y = object().World().position.y;
  while (m_t < 1) {
    UpdateRotation(pos - object().World().position, false, mLerpSpeed);
    co_yield NextStep();
  }
}
