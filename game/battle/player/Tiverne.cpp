#include "game/battle/player/Player.h"

// The knight with the great hook.
class Tiverne : public Player {
  CLASS(Tiverne, Player)
};
REGISTER_CLASS(Tiverne)
