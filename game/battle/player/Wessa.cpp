/*
 * Hooks a heroine into Player: a timing-hold call each fixed step, and defence by teleport.
 */
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/player/Player.h"

// The scythe wielder, who bends gravity.
class Wessa : public Player {
  CLASS(Wessa, Player)
 public:
  void OnFixedStep() override {
    Base::OnFixedStep();
    ShowTimingHold(402);
  }
  void OnEventDefence() override {
    // In the ultimate skill, CheckTimingHoldAttack isn't even called.
    if (InUltimateSkill() || CheckTimingHoldAttack()) return;
    TeleportOrDefend(m_actionSystem->GetAction<ActionTeleport>(eActionCommand::Teleport));
  }
};
REGISTER_CLASS(Wessa)
