#pragma once
#include "engine/scene/Component.h"

// Marks a panel of the cinematic popup that cut scenes show by its object's name.
class CinematicUI : public Component {
  CLASS(CinematicUI, Component)
};
