#include "game/battle/unit/CmptMovement.h"

#include <cmath>

#include "engine/physics/Body.h"
#include "game/app/Layers.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(CmptMovement)
REGISTER_CLASS(CmptRotateByDirection)

void CmptBase::ResetOwner() {
  m_owner = Own<Unit>();
}

void CmptMovement::UpdatePosition(Vec3 dir, float speed, bool freezeYPos) {
  auto* body = Own<Body>();
  m_v = m_owner->holdPositionRef > 0 ? Vec3() : Normalised(dir) * (speed * m_owner->fixedDeltaTime());
  if (!body || body->kinematic) return object().SetLocalPosition(object().local().position + m_v);
  if (freezeYPos) m_v.y = 0;
  body->MoveTo(body->position() + m_v);
}

void CmptRotateByDirection::Init(Vec3 eulerAngles) {
  m_beforeRot = Euler(eulerAngles);
}

void CmptRotateByDirection::UpdateRotation(Vec3 dir, bool rotImmediate, float lerpSpeed) {
  if (dir == Vec3()) return;
  Quat target = LookRotation(Normalised(dir));
  if (object().layer == +eLayer::Player) target = Normalised(Quat{0, target.y, 0, target.w});
  if (rotImmediate)
    m_t = 1;
  else
    m_t += m_owner->fixedDeltaTime() * lerpSpeed;
  object().SetRotation(Lerp(m_beforeRot, target, Clamp01(m_t)));
  m_beforeRot = object().World().rotation;
}
