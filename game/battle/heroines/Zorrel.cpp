#include "game/battle/player/Player.h"

// The knife fighter, wrapped in whirlwinds.
class Zorrel : public Player {
  CLASS(Zorrel, Player)
 public:
  void OnFixedStep() override {
    Base::OnFixedStep();
    ShowTimingHold(50022);
  }
};
REGISTER_CLASS(Zorrel)
