#pragma once
#include "engine/scene/Component.h"
#include "game/data/GameClientTable.h"

// The way of a thrown thing, through three points of the scene; its object's name is the path's. Halfway it is at
// (start + 3 * height + end) / 4: for a certain top, the height is (4 * top - start - end) / 3.
class ThrowBezier : public Component {
  CLASS(ThrowBezier, Component)
 public:
  Part<SceneObject> kStartPos, kHeightPos, kEndPos;

  static Vec3 CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);
  Vec3 GetPoint(float t) const;
};
DESCRIBE(ThrowBezier, kStartPos, kHeightPos, kEndPos)

// What is thrown and shot at. It flies along its path, faster and faster; at its end it is missed.
class ThrowObj : public Component {
  CLASS(ThrowObj, Component)
 public:
  using Row = GameClientTable::MiniGameShoot::Param;
  float kRotationSpeed = 10;
  bool bisThrowing = false;

  void ShotThrow(ThrowBezier& path, const Row& row, float speed);
  void ShowThrow(ThrowBezier& path);  // at its beginning, not thrown yet
  void FireThrowObj();                // it is hit
  float GetPositionY() const { return object().World().position.y; }

  void OnFrame() override;

 private:
  void Miss();

  Ref<ThrowBezier> _throwBezier;
  float fTime = 0;         // along the path, 0 to 1
  float _originSpeed = 0;  // of that, each second
  int _fireScore = 0;
  const Row* _throwObjInfo = nullptr;
};
DESCRIBE(ThrowObj, kRotationSpeed)
