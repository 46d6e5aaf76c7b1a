#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

// A skill that is one animation, whose events strike, shoot and step. A move names what it answers to and what it
// plays, and no more:
//
//   class ActionDalvaDownAttack : public ActionStrikeBase {
//     CLASS(ActionDalvaDownAttack, ActionStrikeBase)
//    public:
//     ActionDalvaDownAttack() { AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack); }
//     eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::DownAttack2 : eAnimation::DownAttack; }
//   };
//   REGISTER_CLASS(ActionDalvaDownAttack)
class ActionStrikeBase : public ActionSelectSkillBase {
  CLASS(ActionStrikeBase, ActionSelectSkillBase)
 public:
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override { return UntilPlayed(); }
  float GetAtkRange() const override { return VisionRange(StrikeAni()); }
  virtual eAnimation StrikeAni() const = 0;

 protected:
  Routine AimUntilBlow();  // she turns on until the first blow

  Ref<Unit> mTarget;  // that she turned to at the start
  float mDist = 0;    // metres; 0: she turns to enemies at any distance
};

// One out of a dash. The step that its animation makes ends with it.
class ActionRushBase : public ActionStrikeBase {
  CLASS(ActionRushBase, ActionStrikeBase)
 public:
  ActionRushBase();
  void OnCancel() override;
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::RushAttack2 : eAnimation::RushAttack; }
};

// One on the jump button.
class ActionDownStrikeBase : public ActionStrikeBase {
  CLASS(ActionDownStrikeBase, ActionStrikeBase)
 public:
  ActionDownStrikeBase();
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::DownAttack2 : eAnimation::DownAttack; }
};

// One that presses carry on: each one counts from the cut frame of the running blow on, as often as the skill allows. A
// last blow always closes it.
class ActionChainRushBase : public ActionSelectSkillBase {
  CLASS(ActionChainRushBase, ActionSelectSkillBase)
 public:
  ActionChainRushBase();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  float GetAtkRange() const override { return VisionRange(eAnimation::RushAttack); }

 protected:
  virtual eAnimation RepeatAni() { return eAnimation::RushAttackRepeat; }

 private:
  int m_curHitCount = 0;
};
