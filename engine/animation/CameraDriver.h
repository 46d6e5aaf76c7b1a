#pragma once
#include "engine/scene/Component.h"

class ShotCamera;

// Lets the shots of a timeline have the camera that carries it.
class CameraDriver : public Component {
  CLASS(CameraDriver, Component)
 public:
  void Show(const ShotCamera& shot, float share = 1);  // share: of the way there from what the camera shows now
};
