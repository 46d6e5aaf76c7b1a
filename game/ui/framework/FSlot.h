#pragma once
#include "engine/ui/ScreenPlan.h"

// Base of the cells of lists.
class FSlot : public ScreenPart {
  CLASS(FSlot, ScreenPart)
 public:
  Part<SceneObject> ParentGO;  // what it belongs to; not read here

  void SetActive(bool value) { object().SwitchOn(value); }
};
DESCRIBE(FSlot, ParentGO)
