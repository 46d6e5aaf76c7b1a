#pragma once
#include "game/battle/world/World.h"

class TrainingroomManager;

// The training room: a heroine tries one skill at a time on a dummy. Nobody wins, and nothing ends it but leaving.
class WorldTraining : public World {
  CLASS(WorldTraining, World)
 public:
  Ref<::TrainingroomManager> TrainingroomManager;

  void Init(int tableId, eSTAGETYPE stageType) override;
};
