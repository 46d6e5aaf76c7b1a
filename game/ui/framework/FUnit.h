#pragma once
#include "engine/ui/ScreenPlan.h"

// Base of the small parts that several screens have in common.
class FUnit : public ScreenPart {
  CLASS(FUnit, ScreenPart)
 public:
  void SetActive(bool value) { object().SwitchOn(value); }
};
