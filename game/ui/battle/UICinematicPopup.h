#pragma once
#include "game/ui/framework/Screen.h"

// Lies over cut scenes: names of bosses, lines that are spoken, the button that skips.
class UICinematicPopup : public FComponent {
  CLASS(UICinematicPopup, FComponent)
 public:
  Part<PushButton> BtnSkip;

  void OnBtnSkip();
};
DESCRIBE(UICinematicPopup, BtnSkip)
OPERATIONS(UICinematicPopup, OnBtnSkip)
