/*
 * Hooks a heroine into Player: defence goes through an action looked up by name, and hits pass on
 * to a counterattack.
 */
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"

// The knife fighter, wrapped in whirlwinds.
class Zorrel : public Player {
  CLASS(Zorrel, Player)
 public:
  void OnFixedStep() override {
    Base::OnFixedStep();
    ShowTimingHold(50022);
  }
  void OnEventDefence() override {
    // Either check ends the event before the action is looked up.
    if (InUltimateSkill() || CheckTimingHoldAttack()) return;
    TeleportOrDefend(ActionNamed(eActionCommand::Teleport, "ActionZorrelTeleportAttack"));
  }

 protected:
  void OnAfterHit(const AniEventRef&, eHitState hitState, const Projectile*) override {
    if (hitState != eHitState::OnlyEffect) PassOnTo("ActionZorrelCounterAttack");
  }
};
REGISTER_CLASS(Zorrel)
