#pragma once
#include "game/battle/actions/ActionComboAttack.h"

// While a step plays, less of what hits her hurts her. The last one goes on into her ground skill.
class ActionPendraComboAttack : public ActionComboAttack {
  CLASS(ActionPendraComboAttack, ActionComboAttack)
 public:
  ActionPendraComboAttack();
  void StartAttack() override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;

  bool IsAfterLastAttackCutFrame() const { return IsLastAttack() && m_checkTime >= m_aniCutFrameLength; }
};
