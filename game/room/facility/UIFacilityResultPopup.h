#pragma once
#include "game/ui/framework/Screen.h"

// What the work of a facility has brought.
class UIFacilityResultPopup : public FComponent {
  CLASS(UIFacilityResultPopup, FComponent)
 public:
  bool bContinue = true;  // no other popup holds it up
};
