#pragma once
#include "game/ui/framework/FComponent.h"

// The overlay that leads the player through the lobby, step by step.
class UITutorialPopup : public FComponent {
  CLASS(UITutorialPopup, FComponent)
 public:
  void Next();  // the next step, or the end of the chain
  void HideSkipButton();
};
