#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

// Marks an action as a counter.
class ActionCounterAttack : public ActionSelectSkillBase {
  CLASS(ActionCounterAttack, ActionSelectSkillBase)
};
