/*
 * Declares two of Veyra's moves in a header, so that code beyond VeyraActions.cpp, which holds
 * their registration and the Init body, can use them.
 */
#pragma once
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionTeleport.h"

// Other heroines learn it, too.
class ActionVeyraChainRushAttack : public ActionChainRushBase {
  CLASS(ActionVeyraChainRushAttack, ActionChainRushBase)
 public:
  ActionVeyraChainRushAttack() { IsRepeatSkill = true; }
  void Init(int tableId, const SkillRows& extraRows) override;
};

class ActionVeyraTeleport : public ActionTeleport {
  CLASS(ActionVeyraTeleport, ActionTeleport)
};
