#include "game/battle/actions/ActionBase.h"

// Gives its unit the command; what it does to its speed, enemies do in their own.
class ActionStatSpeedUp : public ActionBase {
  CLASS(ActionStatSpeedUp, ActionBase)
 public:
  ActionStatSpeedUp() { actionCommand = eActionCommand::StatSpeedUp; }
};
REGISTER_CLASS(ActionStatSpeedUp)
