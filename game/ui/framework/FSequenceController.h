#pragma once
#include "engine/scene/Component.h"

// Gets a new scene going: the application prepares it before it takes the scene for the current one.
class FSequenceController : public Component {
  CLASS(FSequenceController, Component)
 public:
  bool preparedone = false;
  virtual void Prepare() {
    OnPrepare();
    preparedone = true;
  }
  virtual void OnPrepare() {}
};
