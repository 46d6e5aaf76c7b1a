#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"

// The combo on the ground: one step a press.
class ActionComboAttack : public ActionSelectSkillBase {
  CLASS(ActionComboAttack, ActionSelectSkillBase)
 public:
  std::vector<eAnimation> attackAnimations;
  int CurrentAttackIndex = 0;

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  float GetAtkRange() const override;
  virtual eAnimation GetCurAni() { return attackAnimations[static_cast<std::size_t>(CurrentAttackIndex)]; }
  virtual void StartAttack();
  virtual void LookAtTarget();
  bool IsLastAttack() const { return CurrentAttackIndex + 1 == static_cast<int>(attackAnimations.size()); }

 protected:
  using ActionBase::LookAtTarget;

  eAnimation m_currentAni{};
  std::vector<eAnimation> mOriginalAtkAnis;
  int m_nextAttackIndex = 0;
  bool m_reserved = false;
  float m_atkRange = 0;
  Ref<UnitCollider> mTargetCollider;
};
