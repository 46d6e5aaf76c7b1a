#pragma once
#include "game/ui/framework/Screen.h"

// A bar that fills up.
class UIGaugeUnit : public FUnit {
  CLASS(UIGaugeUnit, FUnit)
 public:
  Part<AtlasSprite> kGaugeBGSpr;
  Part<AtlasSprite> kGaugeSpr;
  Part<TextLabel> kTextLabel;

  void InitGaugeUnit(float f, int texttype = 0);  // full at 1; a text type of 0 hides the text
  void SetText(const std::string& text);
  void SetColor(int coloridx);  // one of the settings' GemGaugeColor
};
DESCRIBE(UIGaugeUnit, kGaugeBGSpr, kGaugeSpr, kTextLabel)
