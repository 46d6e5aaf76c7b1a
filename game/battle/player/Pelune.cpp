/*
 * Turns Pelune's attack, defence and special inputs into commands for her actions.
 */
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/VeyraActions.h"

// The acrobat, who walks on moonlight.
class Pelune : public Player {
  CLASS(Pelune, Player)
 public:
  void OnEventAtk() override {
    // Tried from left to right; Attack01 follows only if all fail.
    if (InUltimateSkill() || TryAirAttack() || TryDashAttack() || PassOnTo<ActionVeyraChainRushAttack>()) return;
    PassOnOrCommand(eActionCommand::Attack01);
  }
  void OnEventDefence() override {
    if (InUltimateSkill()) return;
    // Looked up by the base class of selectable skills, not as ActionTeleport.
    TeleportOrDefend(m_actionSystem->GetAction<ActionSelectSkillBase>(eActionCommand::Teleport));
  }
  void OnEventSpecialAtk() override { AttackDuringCombo(); }
};
REGISTER_CLASS(Pelune)
