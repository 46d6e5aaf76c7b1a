#include "game/battle/player/Player.h"

// The wild dancer with claws.
class Halvi : public Player {
  CLASS(Halvi, Player)
 public:
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Halvi)
