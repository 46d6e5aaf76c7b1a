#include "game/battle/player/Player.h"

// The sniper, who measures time.
class Soveth : public Player {
  CLASS(Soveth, Player)
 public:
  bool Shoots() const override { return true; }
  void OnEventAtk() override {
    if (InUltimateSkill() || PassOn(eActionCommand::AttackDuringAttack)) return;
    AttackOnGround();  // she has no combo in the air
  }
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Soveth)
