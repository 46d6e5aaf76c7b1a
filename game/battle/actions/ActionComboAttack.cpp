/*
 * Runs a combo one step at a time: each run of the action plays one animation, and its end decides
 * whether another run follows. StartAttack plays the step of CurrentAttackIndex, UpdateAction
 * waits for its cut frame or its full length, and OnUpdating reserves a follow-up by moving
 * m_nextAttackIndex on. OnEnd compares the two indices: equal ends the combo, different queues
 * Attack01 again. Both must therefore be equal whenever a step begins.
 */
#include "game/battle/actions/ActionComboAttack.h"

#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(ActionComboAttack)

ActionComboAttack::ActionComboAttack() {
  actionCommand = eActionCommand::Attack01;
  conditionActionCommand = {eActionCommand::MoveByDirection};
  extraCondition = {eActionCondition::Grounded};
  cancelActionCommand = {eActionCommand::Defence, eActionCommand::Jump};
  extraCancelCondition = kOtherSkills;
}

void ActionComboAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  // The copy is what RestoreAttackAnimations puts back. An empty list never overwrites an earlier
  // copy.
  if (!attackAnimations.empty()) mOriginalAtkAnis = attackAnimations;
}

void ActionComboAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  StartAttack();
  LookAtTarget();
}

void ActionComboAttack::StartAttack() {
  m_currentAni = GetCurAni();
  m_aniLength = m_owner->PlayAniImmediate(m_currentAni);
  m_atkRange = m_owner->aniEvent()->GetFirstAttackEventRange();
  m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(m_currentAni);
  if (mLastAtkSuperArmor == eSuperArmor::None || !IsLastAttack()) return;
  // Armour already held goes back before the stronger of the two is taken, so the last step never
  // has less than superArmor.
  GiveBackSuperArmor();
  TakeSuperArmor(std::max(superArmor, mLastAtkSuperArmor));
}

eAnimation ActionComboAttack::GetCurAni() {
  if (m_owner->onlyLastAttack) return attackAnimations.back();
  const eAnimation step = attackAnimations[CurrentAttackIndex];
  if (!IsLastAttack() || !m_owner->lastAttackKnockBack) return step;

  // Behaviours changed earlier go back first. Otherwise the list would record KnockBackAttack as
  // the original and the events would keep it for good.
  RestoreBehaviours();
  for (const auto& event : m_owner->aniEvent()->GetAllAttackEvent(step))
    mListBehaviour.emplace_back(event, std::exchange(event->behaviour, eBehaviour::KnockBackAttack));
  return step;
}

void ActionComboAttack::RestoreBehaviours() {
  for (const auto& [event, behaviour] : mListBehaviour) event->behaviour = behaviour;
  mListBehaviour.clear();
}

void ActionComboAttack::LookAtTarget() {
  const auto attack = m_owner->aniEvent()->GetFirstAttackEvent(m_currentAni);
  // A step without an attack event leaves facing and target as they were.
  if (!attack) return;
  mTargetCollider = nullptr;
  if (FSaveData::Instance().AutoTargeting) mTargetCollider = m_owner->GetMainTargetCollider(false, attack->atkRange);
  if (mTargetCollider)
    LookAtTarget(mTargetCollider->Owner.get());
  else if (m_owner->Input())
    m_owner->cmptRotate()->UpdateRotation(m_owner->Input()->GetDirection(), true, 1);
}

// A reserved step begins at this one's cut frame; without one this step plays to its end.
Routine ActionComboAttack::UpdateAction() {
  while (!m_endUpdate) {
    m_checkTime += m_owner->fixedDeltaTime();
    const bool byTree = m_owner->AI() && !IsLastAttack();
    const bool chains = byTree || CurrentAttackIndex < m_nextAttackIndex;
    // Checked anew on each pass. With a cut frame at 0.4 s and a length of 0.9 s, a press at 0.2 s
    // ends the step at 0.4 s, a press at 0.6 s ends it at the next check, and no press at 0.9 s.
    if (m_checkTime >= (chains ? m_owner->aniEvent()->GetCutFrameLength(m_currentAni) : m_aniLength)) {
      // A unit with AI reserves its own next step here. Out of reach, the indices stay equal and
      // OnEnd leaves the combo.
      if (byTree && ReachesTarget()) OnUpdating(nullptr);
      m_endUpdate = true;
    }
    co_yield NextStep();
  }
}

bool ActionComboAttack::ReachesTarget() const {
  const Unit* target = m_owner->mainTarget();
  // No target counts as reached, so the combo plays on.
  if (!target) return true;
  constexpr float kReachRatio = 1.5f;
  const float reach = kReachRatio * GetAtkRange();
  const Vec3 from = m_owner->object().World().position;
  return Utility::GetDistanceWithoutY(from, target->object().World().position) < reach ||
         Utility::GetDistanceWithoutY(from, m_owner->GetTargetCapsuleEdgePos(target)) < reach;
}

void ActionComboAttack::OnUpdating(ActionParam) {
  if (m_reserved) return;
  m_reserved = true;
  // Only the first press of a step counts. On the last step the index stays, which OnEnd reads as
  // the end of the combo.
  m_nextAttackIndex = CurrentAttackIndex + (IsLastAttack() ? 0 : 1);
}

void ActionComboAttack::OnEnd() {
  isPlaying = false;
  RestoreBehaviours();
  if (m_nextAttackIndex == CurrentAttackIndex) {
    LeaveCombo();
    Base::OnEnd();
  } else {
    // Between two steps Base::OnEnd isn't called; it runs only once the combo is over.
    CurrentAttackIndex = m_nextAttackIndex;
    SetNextAction(eActionCommand::Attack01, nullptr);
  }
  m_reserved = false;
  GiveBackSuperArmor();
}

void ActionComboAttack::OnCancel() {
  IsSkillEnd = true;
  SetAddAction = false;
  isPlaying = false;
  isCancel = true;
  RestoreBehaviours();
  LeaveCombo();
  m_reserved = false;
  GiveBackSuperArmor();
}

void ActionComboAttack::LeaveCombo() {
  if (!mOwnerPlayer || mOwnerPlayer->CancelComboAttack)
    ResetComboAttackIndex();
  else
    ContinueComboAttackIndex();
}

void ActionComboAttack::ContinueComboAttackIndex() {
  // With three steps, 0 goes to 1, 1 to 2 and 2 back to 0. It counts from the step that played, so
  // a reservation makes no difference.
  CurrentAttackIndex = m_nextAttackIndex = IsLastAttack() ? 0 : CurrentAttackIndex + 1;
}

float ActionComboAttack::GetAtkRange() const {
  return VisionRange(attackAnimations[0]);
}

float ActionComboAttack::GetCurAniCutFrameLength() const {
  return m_owner->aniEvent()->GetCutFrameLength(m_currentAni == eAnimation::None ? attackAnimations[0] : m_currentAni);
}

void TrainedCombo::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  // Needs mOriginalAtkAnis, which the base has just filled.
  RaiseBlows(*m_owner, mOriginalAtkAnis, mValue1);
}
