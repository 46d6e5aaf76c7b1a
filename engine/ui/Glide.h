#pragma once
#include "engine/ui/Handlers.h"
#include "engine/ui/Panel.h"

// Springs the contents of the panel on its object to a place, then switches itself off.
class Glide : public Component {
  CLASS(Glide, Component)
 public:
  Vec3 target;  // the panel's local position
  float strength = 10;
  Handlers onArrived;

  static Glide& To(Panel& panel, Vec3 localPosition, float strength = 8);  // adds the component where there is none

  void OnFrame() override;
};
DESCRIBE(Glide, target, strength, onArrived)
