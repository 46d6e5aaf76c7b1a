#include "game/battle/world/World.h"

#include "engine/base/Log.h"

REGISTER_CLASS(World)
REGISTER_CLASS(InGameCamera)

void World::ShowResultUI() {
  NOT_BUILT;
}
