/*
 * Tells whether a box stands between this component's object and the figure it watches, by testing
 * points on the line between them.
 */
#include "engine/render/SeeThrough.h"

#include "engine/base/Bounds.h"
#include "engine/scene/SceneObject.h"

REGISTER_CLASS(SeeThrough)

Vec3 SeeThrough::Place() const {
  return whom->World().position + Vec3{0, height, 0};
}

bool SeeThrough::Covers(const Bounds& box, int layer) const {
  constexpr float kLow = 1.7f, kGiant = 2.2f;  // lower things hide too little
  if (!Live() || !whom || !(layers >> layer & 1)) return false;
  const float top = box.high.y - whom->World().position.y;
  if (top < kLow) return false;
  constexpr int kSteps = 16;
  // A thing 2 metres high gets a margin of 0.1, one of 3 metres 0.7.
  const float width = top < kGiant ? 0.1f : 0.7f;  // of what should stay free, to each side
  const Vec3 eye = object().World().position, way = Place() - eye;
  const Bounds around = box.Grown(width);
  // The points run from the eye to 15/16 of the way, so the figure's own place is not tested. Over
  // 8 metres they lie half a metre apart.
  for (int i = 0; i < kSteps; ++i)
    if (around.Contains(eye + way * (static_cast<float>(i) / kSteps))) return true;
  return false;
}
