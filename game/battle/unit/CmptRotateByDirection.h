#pragma once
#include "game/battle/unit/CmptBase.h"

// Turns its unit toward a direction: slowly at first, then ever faster.
class CmptRotateByDirection : public CmptBase {
  CLASS(CmptRotateByDirection, CmptBase)
 public:
  float t() const { return m_t; }  // from 1 on it looks there

  void Init(Vec3 eulerAngles);  // it was turned by somebody else
  // One fixed step.
  void UpdateRotation(Vec3 dir, bool rotImmediate, float lerpSpeed = 0.7f);
  void LookAtTarget(Vec3 pos, float lerpSpeed);

 private:
  Routine UpdateLookAt(Vec3 pos);

  Quat m_beforeRot;
  float m_t = 0, mLerpSpeed = 0.7f;
};
