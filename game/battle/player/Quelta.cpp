#include "game/battle/player/Player.h"

// The fist fighter, who changes her shape in rage.
class Quelta : public Player {
  CLASS(Quelta, Player)
};
REGISTER_CLASS(Quelta)
