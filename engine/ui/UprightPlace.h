#pragma once
#include "engine/scene/Component.h"

// Moves, turns and scales its object while the window is upright, from the place and size that its template gives it: a
// part of a screen, or a camera.
class UprightPlace : public Component {
  CLASS(UprightPlace, Component)
 public:
  Vec2 shift;  // in its parent's units; an EdgeAnchor beside it adds it to its own place
  float scale = 1;
  Vec2 size;       // of the clip, the widget and the tap area on the same object; 0: as ever
  float turn = 0;  // in degrees, to the left

  // Whether it did, and from where: a copy goes on from there.
  bool moved = false;
  Vec3 usualPosition, usualScale;

  void Refresh();
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

 private:
  void ExchangeSize();
};
DESCRIBE(UprightPlace, shift, scale, size, turn, moved, usualPosition, usualScale)
