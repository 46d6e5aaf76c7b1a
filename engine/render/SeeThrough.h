#pragma once
#include <cstdint>

#include "engine/scene/Component.h"

struct Bounds;

// On a camera: whatever large stands between it and somebody is drawn with gaps, so that both stay in view.
class SeeThrough : public Component {
  CLASS(SeeThrough, Component)
 public:
  std::uint32_t layers = 0;  // of what may stand there
  Ref<SceneObject> whom;     // none: nobody
  float height = 1;          // of what is to be seen, above the place of whom

  Vec3 Place() const;
  bool Covers(const Bounds& box, int layer) const;
};
DESCRIBE(SeeThrough, layers, whom, height)
