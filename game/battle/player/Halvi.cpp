/*
 * Turns Halvi's attack, defence and special inputs, and the hits she takes, into commands for her
 * actions.
 */
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/VeyraActions.h"

// The wild dancer with claws.
class Halvi : public Player {
  CLASS(Halvi, Player)
 public:
  void OnEventAtk() override {
    // The first of these to succeed ends the event, so Attack01 is left for when none does.
    if (InUltimateSkill() || TryAirAttack() || TryDashAttack() || PassOnTo<ActionVeyraChainRushAttack>()) return;
    PassOnOrCommand(eActionCommand::Attack01);
  }
  void OnEventDefence() override {
    if (InUltimateSkill()) return;
    TeleportOrDefend(m_actionSystem->GetAction<ActionTeleport>(eActionCommand::Teleport));
  }
  void OnEventSpecialAtk() override { AttackDuringCombo(); }

 protected:
  void OnAfterHit(const AniEventRef&, eHitState hitState, const Projectile*) override {
    // A hit of mere effect gives no counter.
    if (hitState != eHitState::OnlyEffect) PassOnTo("ActionHalviCounterAttack");
  }
};
REGISTER_CLASS(Halvi)
