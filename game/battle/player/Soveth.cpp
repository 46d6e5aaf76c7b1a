#include "game/battle/player/Player.h"

// The sniper, who measures time.
class Soveth : public Player {
  CLASS(Soveth, Player)
};
REGISTER_CLASS(Soveth)
