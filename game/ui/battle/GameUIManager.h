#pragma once
#include "game/ui/framework/FManager.h"

// The screens of the battle scenes.
class GameUIManager : public FManager {
  CLASS(GameUIManager, FManager)

  static GameUIManager* Instance();  // none outside its scene
};
