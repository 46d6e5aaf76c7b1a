#pragma once
#include "game/ui/framework/FComponent.h"

// The lobby's main screen.
class UIMainPanel : public FComponent {
  CLASS(UIMainPanel, FComponent)
 public:
  void OnClick_FacilityBtn(int index);  // the place in the account's list of facilities
};
OPERATIONS(UIMainPanel, OnClick_FacilityBtn)
