/*
 * Registers Veyra as a player class that adds nothing to Player.
 */
#include "game/battle/player/Player.h"

// The swordswoman.
class Veyra : public Player {
  CLASS(Veyra, Player)
};
REGISTER_CLASS(Veyra)
