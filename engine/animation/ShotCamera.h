#pragma once
#include "engine/scene/Component.h"

// Where the camera of a cut scene stands, and its lens. It draws nothing: a CameraDriver shows what it sees.
class ShotCamera : public Component {
  CLASS(ShotCamera, Component)
 public:
  float fieldOfView = 40;  // degrees, from top to bottom
  float nearPlane = 0.1f, farPlane = 1000;
};
DESCRIBE(ShotCamera, fieldOfView, nearPlane, farPlane)
