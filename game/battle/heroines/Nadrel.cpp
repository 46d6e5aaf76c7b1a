#include "game/battle/player/Player.h"

// The hunter, who borrows the strength of bears.
class Nadrel : public Player {
  CLASS(Nadrel, Player)
};
REGISTER_CLASS(Nadrel)
