#pragma once
#include "game/battle/unit/CmptBase.h"

// Moves its unit over the ground.
class CmptMovement : public CmptBase {
  CLASS(CmptMovement, CmptBase)
 public:
  // One fixed step into a direction.
  void UpdatePosition(Vec3 dir, float speed, bool freezeYPos);

 private:
  Vec3 m_v;  // the way of the last step
};
