#pragma once
#include "engine/base/Bounds.h"
#include "engine/scene/Component.h"

class Body;
class CapsuleShape;
class Unit;

// A body of a unit that can be hit. Enable switches its capsule, which touches and is found; SwitchOn says whether the
// unit stands there as a body at all.
class UnitCollider : public Component {
  CLASS(UnitCollider, Component)
 public:
  float CompareDistScore = 0, CompareDistAngle = 0;  // by which targets are sorted
  int HitCount = 0;                                  // of melee attacks
  Ref<CapsuleShape> HitCollider;
  Ref<Unit> Owner;

  void Init();
  void Enable(bool enable);
  bool IsEnable() const;
  void SetRadius(float radius);
  void SetHeight(float height);
  void SetTrigger(bool isTrigger);
  float radius() const;
  float height() const;
  int direction() const;  // of its axis: 0 x, 1 y, 2 z
  Bounds bounds() const;
  Vec3 GetCenterPos() const;
  void SetZeroVelocity(const Touch& col, bool isKinematic);

  void OnCreated() override;
  void OnTouchBegin(const Touch& touch) override { SetZeroVelocity(touch, false); }
  void OnTouchEnd(const Touch& touch) override { SetZeroVelocity(touch, false); }

 private:
  Ref<Body> mRigidBody;
};
