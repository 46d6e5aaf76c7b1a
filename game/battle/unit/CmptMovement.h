#pragma once
#include "engine/scene/Component.h"

class Unit;

// Base of the parts that a unit moves by.
class CmptBase : public Component {
  CLASS(CmptBase, Component)
 public:
  void ResetOwner();
  void OnCreated() override { ResetOwner(); }

 protected:
  Ref<Unit> m_owner;
};

class CmptMovement : public CmptBase {
  CLASS(CmptMovement, CmptBase)
 public:
  void UpdatePosition(Vec3 dir, float speed, bool freezeYPos);

 private:
  Vec3 m_v;
};

class CmptRotateByDirection : public CmptBase {
  CLASS(CmptRotateByDirection, CmptBase)
 public:
  void Init(Vec3 eulerAngles);
  void UpdateRotation(Vec3 dir, bool rotImmediate, float lerpSpeed);

 private:
  Quat m_beforeRot;
  float m_t = 0;
};
