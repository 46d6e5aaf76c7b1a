#include "game/battle/player/Player.h"

// The engineer with her drone.
class Dalva : public Player {
  CLASS(Dalva, Player)
};
REGISTER_CLASS(Dalva)
