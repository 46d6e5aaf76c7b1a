#pragma once
#include "game/ui/framework/FComponent.h"

// The lobby's main screen.
class UIMainPanel : public FComponent {
  CLASS(UIMainPanel, FComponent)
 public:
  bool ReceiptChackFlag();  // sends the receipt of a purchase that wasn't completed; false when there is none
  void OnClick_FacilityBtn(int index);  // the place in the account's list of facilities
};
OPERATIONS(UIMainPanel, OnClick_FacilityBtn)
