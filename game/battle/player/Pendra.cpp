#include "game/battle/player/Player.h"

// The markswoman, who commands lightning.
class Pendra : public Player {
  CLASS(Pendra, Player)
};
REGISTER_CLASS(Pendra)
