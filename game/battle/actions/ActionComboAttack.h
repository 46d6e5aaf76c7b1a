#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/Animations.h"

class UnitCollider;
struct sEvent;

// The combo on the ground: one step a press. A press during a step reserves the next one, which begins at the cut
// frame.
class ActionComboAttack : public ActionSelectSkillBase {
  CLASS(ActionComboAttack, ActionSelectSkillBase)
 public:
  std::vector<eAnimation> attackAnimations;  // the steps; never empty
  int CurrentAttackIndex = 0;                // the step that plays, or the one to start with

  bool reserved() const { return m_reserved; }

  ActionComboAttack();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  float GetAtkRange() const override;
  float GetCurAniCutFrameLength() const override;
  virtual void RestoreAttackAnimations() { attackAnimations = mOriginalAtkAnis; }
  virtual eAnimation GetCurAni();
  virtual void StartAttack();
  virtual void LookAtTarget();

  void ResetComboAttackIndex() { CurrentAttackIndex = m_nextAttackIndex = 0; }
  void ContinueComboAttackIndex();
  bool IsLastAttack() const { return CurrentAttackIndex + 1 == static_cast<int>(attackAnimations.size()); }

 protected:
  using ActionBase::LookAtTarget;
  void RestoreBehaviours();
  bool ReachesTarget() const;
  void LeaveCombo();  // back to the first step, or on to the next for her who keeps her place

  eAnimation m_currentAni{};
  std::vector<eAnimation> mOriginalAtkAnis;
  int m_nextAttackIndex = 0;
  bool m_reserved = false;
  float m_atkRange = 0;
  Ref<UnitCollider> mTargetCollider;
  // Of the last step's events while they knock back
  std::vector<std::pair<std::shared_ptr<sEvent>, eBehaviour>> mListBehaviour;
};
DESCRIBE(ActionComboAttack, attackAnimations)

// One whose blows the first value of its skill raises, in percent.
class TrainedCombo : public ActionComboAttack {
  CLASS(TrainedCombo, ActionComboAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
};
