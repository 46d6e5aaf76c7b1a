/*
 * Measures how far an obstacle has moved since the last fixed step, leaving out its height.
 */
#include "game/battle/unit/Obstacle.h"

REGISTER_CLASS(Obstacle)
REGISTER_CLASS(Barricade)

void Obstacle::OnFirstFrame() {
  m_beforePos = object().World().position;
}
void Obstacle::OnFixedStep() {
  const Vec3 position = object().World().position;
  m_deltaPos = position - m_beforePos;
  m_deltaPos.y = 0;
  m_beforePos = position;
}
