#pragma once
#include "game/ui/framework/Screen.h"

// A facility in which a heroine trains or learns.
class UIFacilityPanel : public FComponent {
  CLASS(UIFacilityPanel, FComponent)
 public:
  void SendFacilityUse(std::int64_t uid);  // she begins
};
