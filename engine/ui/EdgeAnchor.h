#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Widget.h"

// Puts its object at an edge or corner of the screen or of a container, whenever it is switched on and when the screen
// changes its size.
class EdgeAnchor : public Component {
  CLASS(EdgeAnchor, Component)
 public:
  Pivot side = Pivot::Center;
  Vec2 pixelOffset;            // in interface units
  Ref<SceneObject> container;  // with a widget or a panel; none: the screen

  void Refresh();
  void OnEnabled() override { Refresh(); }
};
DESCRIBE(EdgeAnchor, side, pixelOffset, container)
