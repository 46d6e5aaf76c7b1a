#pragma once
#include "game/battle/world/World.h"

// A battle for developers, against what their TestScene lists.
class WorldTestScene : public World {
  CLASS(WorldTestScene, World)
 public:
  void Init(int tableId, eSTAGETYPE stageType) override;
};
