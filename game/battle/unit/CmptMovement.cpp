/*
 * Moves the unit by direction, speed and step time: through a dynamic body, else directly on the
 * object. While any effect holds the unit in place, the way is zero.
 */
#include "game/battle/unit/CmptMovement.h"

#include "engine/physics/Body.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(CmptMovement)

void CmptMovement::UpdatePosition(Vec3 dir, float speed, bool freezeYPos) {
  if (!m_owner) return;
  Vec3 way;
  if (m_owner->holdPositionRef <= 0) way = Normalised(dir) * (speed * m_owner->fixedDeltaTime());
  Body* body = m_owner->rigidBody().get();
  if (!body || body->kinematic) {
    object().SetLocalPosition(object().local().position + way);
    return;
  }
  if (freezeYPos) way.y = 0;
  m_v = way;
  body->MoveTo(body->position() + m_v);
}
