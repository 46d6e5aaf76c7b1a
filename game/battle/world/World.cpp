#include "game/battle/world/World.h"

REGISTER_CLASS(World)
REGISTER_CLASS(InGameCamera)
