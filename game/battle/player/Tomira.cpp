/*
 * Tries follow-ups in order of rank: air attack, dash attack, then the chain rush, with Attack01
 * as the last resort. An ultimate blocks attack and defence, but is not tested for the special
 * attack.
 */
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/VeyraActions.h"

// The inventor with exploding gauntlets.
class Tomira : public Player {
  CLASS(Tomira, Player)
 public:
  void OnEventAtk() override {
    if (InUltimateSkill() || TryAirAttack() || TryDashAttack() || PassOnTo<ActionVeyraChainRushAttack>()) return;
    PassOnOrCommand(eActionCommand::Attack01);
  }
  void OnEventDefence() override {
    if (!InUltimateSkill()) TeleportOrDefend(ActionNamed(eActionCommand::Teleport, "ActionTomiraTeleportAttack"));
  }
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Tomira)
