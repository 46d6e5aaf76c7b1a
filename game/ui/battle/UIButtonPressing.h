#pragma once
#include "engine/ui/PushButton.h"

// A button of the battle that can be held.
class UIButtonPressing : public PushButton {
  CLASS(UIButtonPressing, PushButton)
 public:
  double deltaTime = 0;  // seconds between the last two releases
};
