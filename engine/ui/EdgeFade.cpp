#include "engine/ui/EdgeFade.h"

#include <algorithm>

#include "engine/ui/Panel.h"

REGISTER_CLASS(EdgeFade)

// Both borders of a clip are equally soft: where little or nothing lies beyond, the border moves out of the view.
static void Soften(float low, float high, float& centre, float& size, float& softness) {
  constexpr float kWidth = 44;
  if (low <= 0 && high <= 0) return;
  const float outLow = std::max(kWidth - 2 * std::max(low, 0.0f), 0.0f);
  const float outHigh = std::max(kWidth - 2 * std::max(high, 0.0f), 0.0f);
  centre += (outHigh - outLow) / 2;
  size += outLow + outHigh;
  softness = kWidth;
}

void EdgeFade::Apply(ClipBox& clip, Vec2& softness) const {
  Soften(beyondLow.x, beyondHigh.x, clip.centre.x, clip.size.x, softness.x);
  Soften(beyondLow.y, beyondHigh.y, clip.centre.y, clip.size.y, softness.y);
}
