#include "game/battle/player/Player.h"

// The acrobat, who walks on moonlight.
class Pelune : public Player {
  CLASS(Pelune, Player)
};
REGISTER_CLASS(Pelune)
