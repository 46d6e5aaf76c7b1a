#pragma once
#include "game/ui/framework/Screen.h"

// Fills up at the finger while something is held.
class UIHoldGauge : public FUnit {
  CLASS(UIHoldGauge, FUnit)
 public:
  Part<TextureView> kGaugeTex, kBGTex;

  void Show(float pos_x, float pos_y, float pos_z, float time);  // in the world; full after so many seconds
  void Hide() { object().SwitchOn(false); }

  void OnFrame() override;

 private:
  float _now = 0, _max = 0;
};
DESCRIBE(UIHoldGauge, kGaugeTex, kBGTex)
