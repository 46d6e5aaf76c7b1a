#include "game/battle/player/Player.h"

// The inventor with exploding gauntlets.
class Tomira : public Player {
  CLASS(Tomira, Player)
 public:
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Tomira)
