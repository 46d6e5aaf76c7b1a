/*
 * Switches a gauge on at a given position with its tweens restarted, then fills it frame by frame
 * until the given time has passed.
 */
#include "game/ui/framework/UIHoldGauge.h"

#include <algorithm>

#include "engine/scene/Clock.h"

REGISTER_CLASS(UIHoldGauge)

void UIHoldGauge::Show(float pos_x, float pos_y, float pos_z, float time) {
  object().SwitchOn(true);
  for (const Part<TextureView>& picture : {kGaugeTex, kBGTex})
    for (ValueTween* tween : picture->object().BelowAll<ValueTween>()) tween->Restart();
  object().SetPosition({pos_x, pos_y, pos_z});
  _now = 0;
  _max = time;
  kGaugeTex->fill = 0;
}

void UIHoldGauge::OnFrame() {
  _now = std::min(_now + Clock::FrameTime(), _max);
  // A time of zero or less shows as full at once instead of being divided by.
  kGaugeTex->fill = _max > 0 ? _now / _max : 1;
}
