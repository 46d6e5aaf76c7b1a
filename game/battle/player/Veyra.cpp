/*
 * Turns button presses into actions, the first taker winning. Defence tries the teleport and falls
 * back on the plain Defence command if that is refused; an ultimate blocks both buttons.
 */
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/VeyraActions.h"

// The swordswoman.
class Veyra : public Player {
  CLASS(Veyra, Player)
 public:
  void OnEventAtk() override {
    if (InUltimateSkill() || TryAirAttack() || TryDashAttack() || PassOnTo<ActionVeyraChainRushAttack>()) return;
    PassOnOrCommand(eActionCommand::Attack01);
  }
  void OnEventDefence() override {
    if (InUltimateSkill()) return;
    if (TryTeleport(m_actionSystem->GetAction<ActionVeyraTeleport>(eActionCommand::Teleport))) return;
    CommandAction(eActionCommand::Defence, nullptr);
  }
};
REGISTER_CLASS(Veyra)
