#pragma once
#include "game/ui/framework/FComponent.h"

// What the player sees of a mini-game in place of the battle's own panel.
class UISpecialModePanel : public FComponent {
  CLASS(UISpecialModePanel, FComponent)
 public:
  virtual void OnBtnPause() = 0;  // each game opens its pause there
};
