/*
 * Sends the attack and defence buttons to the first action that takes them. InUltimateSkill is
 * asked first and blocks both; Attack01 comes last, so the order of the tests sets their rank.
 */
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/player/Player.h"

// The sniper, who measures time.
class Soveth : public Player {
  CLASS(Soveth, Player)
 public:
  void OnEventAtk() override {
    if (InUltimateSkill() || TryDashAttack() || PassOnTo("ActionSovethAttackHoldAttack")) return;
    PassOnOrCommand(eActionCommand::Attack01);
  }
  void OnEventDefence() override {
    if (InUltimateSkill() || CheckTimingHoldAttack()) return;
    TeleportOrDefend(m_actionSystem->GetAction<ActionTeleport>(eActionCommand::Teleport));
  }
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Soveth)
