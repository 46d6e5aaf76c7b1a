#pragma once
#include "engine/scene/Component.h"

struct ClipBox;

// Lets the contents of the clipping panel beside it fade out towards an edge behind which they go on.
class EdgeFade : public Component {
  CLASS(EdgeFade, Component)
 public:
  Vec2 beyondLow, beyondHigh;  // how far they reach beyond the left and lower, and the right and upper edge

  void Apply(ClipBox& clip, Vec2& softness) const;
};
