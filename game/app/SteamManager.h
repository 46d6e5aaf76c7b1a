#pragma once
#include "engine/scene/Component.h"

// The PC store's own service; this client doesn't use it.
class SteamManager : public Component {
  CLASS(SteamManager, Component)
 public:
  static bool Initialized() { return false; }
};
