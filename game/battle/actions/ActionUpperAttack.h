#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

// Out of the combo: throws the target up, and at its cut frame she jumps after it.
class ActionUpperAttack : public ActionSelectSkillBase {
  CLASS(ActionUpperAttack, ActionSelectSkillBase)
 public:
  ActionUpperAttack();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  float GetAtkRange() const override;
  virtual eAnimation GetCurAni() const { return eAnimation::UpperAttack01; }
  virtual void ToUpperJump();

 protected:
  eAnimation m_curAni{};
};
