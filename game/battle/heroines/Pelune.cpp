#include "game/battle/player/Player.h"

// The acrobat, who walks on moonlight.
class Pelune : public Player {
  CLASS(Pelune, Player)
 public:
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Pelune)
