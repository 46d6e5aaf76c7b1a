#pragma once
#include "game/battle/world/World.h"

// The training room: a heroine tries one skill at a time on a dummy.
class WorldTraining : public World {
  CLASS(WorldTraining, World)
 public:
  void Init(int tableId, eSTAGETYPE stageType) override;
};
