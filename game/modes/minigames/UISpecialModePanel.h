#pragma once
#include "game/ui/framework/FComponent.h"

// What the player sees of a mini-game.
class UISpecialModePanel : public FComponent {
  CLASS(UISpecialModePanel, FComponent)
 public:
  virtual void OnBtnPause();
};
