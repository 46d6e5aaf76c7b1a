#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

// A stance that waits for a hit and answers the first one. Heroines pass their hits on to its OnUpdating.
class ActionCounterAttack : public ActionSelectSkillBase {
  CLASS(ActionCounterAttack, ActionSelectSkillBase)
 public:
  float EndTime = 3;  // seconds that it waits

  ActionCounterAttack();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override { return UntilPlayed(); }
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  float GetAtkRange() const override { return VisionRange(BlowAni()); }
  virtual eAnimation BlowAni() const { return eAnimation::CounterAttack; }

 protected:
  void EndOptions();  // those that last while she counters

  bool mAttack = false;  // the blow has begun
};
