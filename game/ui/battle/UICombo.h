#pragma once
#include "game/ui/framework/Screen.h"

// The frame of the combo's number.
class UICombo : public Component {
  CLASS(UICombo, Component)
 public:
  Part<AtlasSprite> kBG, kComboText;
  int comboType = 0;  // 1: a special one

  void OnCreated() override;
};
DESCRIBE(UICombo, kBG, kComboText, comboType)
