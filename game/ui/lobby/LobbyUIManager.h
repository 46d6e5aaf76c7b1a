#pragma once
#include "game/ui/framework/FManager.h"

// The lobby's screens.
class LobbyUIManager : public FManager {
  CLASS(LobbyUIManager, FManager)

  static LobbyUIManager* Instance();  // none outside its scene
};
