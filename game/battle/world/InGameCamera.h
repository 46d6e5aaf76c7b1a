#pragma once
#include "engine/scene/Component.h"

// The camera of a battle.
class InGameCamera : public Component {
  CLASS(InGameCamera, Component)
};
