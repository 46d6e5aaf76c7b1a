#include "engine/animation/Clip.h"

#include <algorithm>

ClipFrame Clip::FrameAt(float time) const {
  float at = std::clamp(time, 0.0f, 1.0f) * static_cast<float>(frames - 1);
  int frame = std::min(static_cast<int>(at), std::max(frames - 2, 0));
  return {static_cast<std::size_t>(frame), at - static_cast<float>(frame)};
}

template <class T, class F>
static T Between(const std::vector<T>& values, ClipFrame frame, F blend) {
  return values.size() == 1 ? values[0] : blend(values[frame.first], values[frame.first + 1], frame.share);
}

void Clip::Track::Read(ClipFrame frame, Place& place) const {
  auto blend = [](Vec3 a, Vec3 b, float share) { return a + (b - a) * share; };
  if (!positions.empty()) place.position = Between(positions, frame, blend);
  if (!rotations.empty())
    place.rotation = Between(rotations, frame, [](Quat a, Quat b, float share) { return Lerp(a, b, share); });
  if (!scales.empty()) place.scale = Between(scales, frame, blend);
}
