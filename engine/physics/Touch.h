#pragma once
#include "engine/base/Maths.h"

class SceneObject;
class Shape;

// What a touch notice tells its receiver.
struct Touch {
  Shape& own;
  Shape& other;
  SceneObject& otherObject;  // that carries the other shape: its tag, layer and components count
  // Of solid shapes that touch:
  Vec3 point;
  Vec3 normal;  // toward the receiver: up for what lies on a floor
};
