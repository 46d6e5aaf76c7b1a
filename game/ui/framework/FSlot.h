#pragma once
#include "engine/ui/ScreenPlan.h"

// Base of the cells of lists.
class FSlot : public ScreenPart {
  CLASS(FSlot, ScreenPart)
 public:
  Part<SceneObject> ParentGO;  // the screen it belongs to

  void SetActive(bool value) { object().SwitchOn(value); }

  Vec2 MakeParts(TemplateMaker& maker) override;
};
DESCRIBE(FSlot, ParentGO)
