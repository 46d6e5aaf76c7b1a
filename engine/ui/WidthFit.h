#pragma once
#include "engine/scene/Component.h"

// Shrinks a screen made for wide windows until all of it stands in an upright one. Parts that hang at an edge of the
// screen, those that cover it, and the "Shadow" of a window don't count.
class WidthFit : public Component {
  CLASS(WidthFit, Component)
 public:
  void Refresh();
  void OnEnabled() override { Refresh(); }

 private:
  Vec2 reach_;  // of its widgets from its middle; 0: not measured yet
  bool shrunk_ = false;
};
