#include "game/battle/player/Player.h"

// The knife fighter, wrapped in whirlwinds.
class Zorrel : public Player {
  CLASS(Zorrel, Player)
};
REGISTER_CLASS(Zorrel)
