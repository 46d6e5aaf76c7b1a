#include "game/battle/world/WorldTraining.h"

#include "engine/base/Log.h"

REGISTER_CLASS(WorldTraining)

void WorldTraining::Init(int, eSTAGETYPE) {
  NOT_BUILT;
}
