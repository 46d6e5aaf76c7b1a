#pragma once
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/State.h"

class UnitCollider;

// The combo in the air: she hovers while she strikes, then falls and lands.
class ActionJumpComboAttack : public ActionSelectSkillBase {
  CLASS(ActionJumpComboAttack, ActionSelectSkillBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Attack, StartFall, Falling, EndFall, JumpDownAttack)

  std::vector<eAnimation> attackAnimations;

  bool reserved() const { return m_reserved; }

  ActionJumpComboAttack();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  virtual void StartAttack();
  virtual bool IsStartFall() const { return m_currentAttackIndex >= static_cast<int>(attackAnimations.size()); }
  virtual bool ChangeAttackState(bool changeAni);
  bool IsLastAttack() const { return m_currentAttackIndex + 1 == static_cast<int>(attackAnimations.size()); }

 protected:
  void UpdateAttack();
  void EndStep();
  bool ChangeFallingState(bool changeAni);
  bool ChangeEndFallState(bool changeAni);
  bool ChangeJumpDownAttackState(bool changeAni);

  State m_state;
  eAnimation m_currentAni{};
  int m_currentAttackIndex = 0, m_nextAttackIndex = 0;
  bool m_reserved = false;
  float m_atkRange = 0;
  Ref<UnitCollider> mTargetCollider;
};

// One that goes on into the dive when its blows are used up. She turns to her target once a blow has begun.
class DivingAirCombo : public ActionJumpComboAttack {
  CLASS(DivingAirCombo, ActionJumpComboAttack)
 public:
  bool ChangeAttackState(bool changeAni) override;
};
