#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

// She jumps, hangs in the air while she throws, and comes down.
class HoveringThrow : public ActionSelectSkillBase {
  CLASS(HoveringThrow, ActionSelectSkillBase)
 public:
  HoveringThrow() { AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack); }
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  float GetAtkRange() const override { return VisionRange(eAnimation::JumpAttack); }

 private:
  Routine Hover();
};
