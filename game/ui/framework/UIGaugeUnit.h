#pragma once
#include "engine/scene/Component.h"

class AtlasSprite;
class TextLabel;

// A bar that fills up.
class UIGaugeUnit : public Component {
  CLASS(UIGaugeUnit, Component)
 public:
  Part<AtlasSprite> kGaugeBGSpr;
  Part<AtlasSprite> kGaugeSpr;
  Part<TextLabel> kTextLabel;

  void InitGaugeUnit(float f, int texttype = 0);
};
DESCRIBE(UIGaugeUnit, kGaugeBGSpr, kGaugeSpr, kTextLabel)
