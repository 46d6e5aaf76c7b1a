#pragma once
#include "engine/scene/Component.h"

class Body;
class CapsuleShape;
class Unit;

// A body of a unit that can be hit.
class UnitCollider : public Component {
  CLASS(UnitCollider, Component)
 public:
  float CompareDistScore = 0, CompareDistAngle = 0;
  int HitCount = 0;
  Ref<CapsuleShape> HitCollider;
  Ref<Unit> Owner;

  void Init();
  void Enable(bool enable);
  float radius() const;
  float height() const;
  Vec3 GetCenterPos() const;
  void OnCreated() override;
};
