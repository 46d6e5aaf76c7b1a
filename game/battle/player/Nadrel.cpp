#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/player/Player.h"

// The hunter, who borrows the strength of bears.
class Nadrel : public Player {
  CLASS(Nadrel, Player)
 public:
  void OnEventDefence() override {
    if (InUltimateSkill()) return;
    TeleportOrDefend(m_actionSystem->GetAction<ActionTeleport>(eActionCommand::Teleport));
  }
};
REGISTER_CLASS(Nadrel)
