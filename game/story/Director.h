#pragma once
#include "engine/scene/Component.h"

// Plays a cut scene.
class Director : public Component {
  CLASS(Director, Component)
 public:
  static inline bool IsPlaying = false;
};
