#pragma once
#include "engine/scene/Component.h"

class Unit;

// A body of a unit that can be hit.
class UnitCollider : public Component {
  CLASS(UnitCollider, Component)
 public:
  Ref<Unit> Owner;
};
