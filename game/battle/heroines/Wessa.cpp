#include "game/battle/player/Player.h"

// The scythe wielder, who bends gravity.
class Wessa : public Player {
  CLASS(Wessa, Player)
 public:
  void OnFixedStep() override {
    Base::OnFixedStep();
    ShowTimingHold(402);
  }
};
REGISTER_CLASS(Wessa)
