#include "game/battle/player/Player.h"

// The conjurer of shadow spears.
class Ferrow : public Player {
  CLASS(Ferrow, Player)
};
REGISTER_CLASS(Ferrow)
