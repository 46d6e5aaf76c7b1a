#pragma once
#include "engine/scene/Component.h"

class Shape;
class WorldBike;

// Lies on the track until the rider touches it: she has the use of it, this makes the sound and goes. A magnet draws
// it.
class RaceItem : public Component {
  CLASS(RaceItem, Component)
 public:
  NESTED_ENUM(eRaceItemType, std::int32_t, coin, magnet, booster, hprecovery)
  eRaceItemType kRaceItemType{};

  void OnFirstFrame() override;
  void OnFixedStep() override;
  void OnTriggerBegin(const Touch& touch) override;

 private:
  Ref<Shape> _collider;
  Ref<WorldBike> mWorldBike;  // none in other battles
};
DESCRIBE(RaceItem, kRaceItemType)

// Keeps its target at the same spot of its own space.
class RaceFollowBike : public Component {
  CLASS(RaceFollowBike, Component)
 public:
  Ref<SceneObject> kTarget;
  Vec3 kTargetSpeed;  // added to that spot

  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Vec3 m_localTargetPosition;
};
DESCRIBE(RaceFollowBike, kTarget, kTargetSpeed)
