#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/State.h"

// She rises with the target that her upper attack threw up, and lands again.
class ActionUpperJump : public ActionSelectSkillBase {
  CLASS(ActionUpperJump, ActionSelectSkillBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Doing, End)

  ActionUpperJump();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  virtual eAnimation GetStartAni() const { return eAnimation::UpperAttack01; }

 protected:
  bool ChangeStartState(bool changeAni);
  bool ChangeDoingState(bool changeAni);
  bool ChangeEndState(bool changeAni);
  void ResumeRun();

  std::shared_ptr<ActionParamUpperJump> m_upperJumpParam;
  State m_state;
  float m_startAniNormalizedTime = 0;  // the cut frame of the start animation
};

// One that ends at the top and goes on into the dive.
class DivingUpperJump : public ActionUpperJump {
  CLASS(DivingUpperJump, ActionUpperJump)
 public:
  Routine UpdateAction() override;
  void OnEnd() override;
};
