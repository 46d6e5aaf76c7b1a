#include "game/battle/actions/ActionComboAttack.h"

#include "engine/base/Log.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

void ActionComboAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  actionCommand = eActionCommand::Attack01;
  conditionActionCommand = {eActionCommand::MoveByDirection};
  extraCondition = {eActionCondition::Grounded};
  cancelActionCommand = {eActionCommand::Defence, eActionCommand::Jump};
  extraCancelCondition = {eActionCondition::UseSkill, eActionCondition::UseQTE, eActionCondition::UseUSkill};
  mOriginalAtkAnis = attackAnimations;
}

void ActionComboAttack::OnStart(ActionParam param) {
  Base::OnStart(param);
  StartAttack();
  LookAtTarget();
}

void ActionComboAttack::StartAttack() {
  m_currentAni = GetCurAni();
  m_aniLength = m_owner->PlayAniImmediate(m_currentAni);
  auto first = m_owner->aniEvent()->GetFirstAttackEvent(m_currentAni);
  m_atkRange = first ? first->atkRange : 0;
  m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(m_currentAni);
}

void ActionComboAttack::LookAtTarget() {
  mTargetCollider = m_owner->GetMainTargetCollider(false, m_atkRange, false, false);
  if (mTargetCollider) LookAtTarget(mTargetCollider->Owner.get());
}

Routine ActionComboAttack::UpdateAction() {
  while (!m_endUpdate) {
    m_checkTime += m_owner->fixedDeltaTime();
    bool chains = CurrentAttackIndex < m_nextAttackIndex;
    if (m_checkTime >= (chains ? m_aniCutFrameLength : m_aniLength)) m_endUpdate = true;
    co_yield NextStep();
  }
}

void ActionComboAttack::OnUpdating(ActionParam) {
  if (m_reserved) return;
  m_reserved = true;
  m_nextAttackIndex = CurrentAttackIndex + (IsLastAttack() ? 0 : 1);
}

void ActionComboAttack::OnEnd() {
  isPlaying = false;
  if (m_nextAttackIndex == CurrentAttackIndex) {
    CurrentAttackIndex = m_nextAttackIndex = 0;
    Base::OnEnd();
  } else {
    CurrentAttackIndex = m_nextAttackIndex;
    SetNextAction(eActionCommand::Attack01, nullptr);
  }
  m_reserved = false;
  m_owner->RestoreSuperArmor(mChangedSuperArmorId);
}

void ActionComboAttack::OnCancel() {
  IsSkillEnd = true;
  isPlaying = false;
  isCancel = true;
  CurrentAttackIndex = m_nextAttackIndex = 0;
  m_reserved = false;
  m_owner->RestoreSuperArmor(mChangedSuperArmorId);
}

float ActionComboAttack::GetAtkRange() const {
  auto first = m_owner->aniEvent()->GetFirstAttackEvent(attackAnimations[0]);
  return first ? first->visionRange : 0;
}

float ActionComboAttack::GetCurAniCutFrameLength() const {
  NOT_BUILT;
  return 0;
}
eAnimation ActionComboAttack::GetCurAni() {
  return attackAnimations[static_cast<std::size_t>(CurrentAttackIndex)];
}
void ActionComboAttack::ContinueComboAttackIndex() {
  NOT_BUILT;
}
void ActionComboAttack::LeaveCombo() {
  NOT_BUILT;
}
