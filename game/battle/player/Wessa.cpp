#include "game/battle/player/Player.h"

// The scythe wielder, who bends gravity.
class Wessa : public Player {
  CLASS(Wessa, Player)
};
REGISTER_CLASS(Wessa)
