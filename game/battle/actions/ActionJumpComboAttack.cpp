/*
 * Runs a chain of blows in the air as a small state machine: attack, fall, landing, or a dive in
 * the derived combo. A further command during a blow reaches OnUpdating, which reserves the next
 * one; EndStep then decides between the next blow, the fall and the landing. Entering Attack
 * starts the blow at m_currentAttackIndex, while UpdateAction checks the ground and the clocks on
 * each step. Both indices must be 0 before OnStart, which OnEnd and OnCancel see to.
 */
#include "game/battle/actions/ActionJumpComboAttack.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "game/app/InputController.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(ActionJumpComboAttack)

constexpr float kNearGround = 0.3f;

ActionJumpComboAttack::ActionJumpComboAttack() {
  using enum eAnimation;
  actionCommand = eActionCommand::JumpAttack;
  extraCondition = {eActionCondition::Jumping};
  cancelActionCommand = {eActionCommand::Defence};
  extraCancelCondition = kOtherSkills;
  superArmor = eSuperArmor::Lv1;
  ExplicitStartCoolTime = IsRepeatSkill = true;
  attackAnimations = {AirAttack01, AirAttack02, AirAttack03, AirAttack04};
}

void ActionJumpComboAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  m_state.Clear();
  m_state.Bind(eState::Attack, this, &ActionJumpComboAttack::ChangeAttackState);
  // This phase has nothing to do on entry; UpdateAction leaves it on its next step for Falling or
  // EndFall.
  m_state.Bind(eState::StartFall);
  m_state.Bind(eState::Falling, this, &ActionJumpComboAttack::ChangeFallingState);
  m_state.Bind(eState::EndFall, this, &ActionJumpComboAttack::ChangeEndFallState);
  m_state.Bind(eState::JumpDownAttack, this, &ActionJumpComboAttack::ChangeJumpDownAttackState);
}

void ActionJumpComboAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  m_owner->ShowMesh(true);
  m_state.ChangeState(eState::Attack, true);
}

void ActionJumpComboAttack::OnUpdating(ActionParam) {
  // One blow can be reserved at a time. Further commands are ignored until EndStep has used the
  // reservation.
  if (m_reserved) return;
  m_reserved = true;
  m_nextAttackIndex = m_currentAttackIndex + 1;
}

void ActionJumpComboAttack::StartAttack() {
  // The index must be in range. The callers test m_nextAttackIndex, which equals the current one
  // whenever Attack is entered.
  m_currentAni = attackAnimations[m_currentAttackIndex];
  m_aniLength = m_owner->PlayAniImmediate(m_currentAni);
  m_atkRange = m_owner->aniEvent()->GetFirstAttackEventRange();
}

bool ActionJumpComboAttack::ChangeAttackState(bool) {
  if (m_owner->isGrounded || m_owner->IsBeforeGround(kNearGround)) {
    SetNextAction(eActionCommand::None, nullptr);
    m_endUpdate = true;
  } else if (m_nextAttackIndex < static_cast<int>(attackAnimations.size())) {
    mTargetCollider = m_owner->GetMainTargetCollider(true, 0, false, true);
    StartAttack();
    if (mTargetCollider) LookAtTarget(mTargetCollider->Owner.get());
    m_owner->SetFallingRigidBody(true);
  }
  return true;
}
bool ActionJumpComboAttack::ChangeFallingState(bool) {
  m_owner->PlayAni(eAnimation::Jump02);
  return true;
}
bool ActionJumpComboAttack::ChangeEndFallState(bool) {
  SetNextAction(eActionCommand::None, nullptr);
  m_owner->PlayAni(eAnimation::Jump03);
  return true;
}
bool ActionJumpComboAttack::ChangeJumpDownAttackState(bool) {
  // Without that action nothing is queued and the combo is not ended; false tells the state
  // machine so.
  if (!m_owner->actionSystem()->HasAction(eActionCommand::AirDownAttack)) return false;
  m_endUpdate = true;
  SetNextAction(eActionCommand::AirDownAttack, nullptr);
  return true;
}

Routine ActionJumpComboAttack::UpdateAction() {
  while (!m_endUpdate) {
    switch (m_state.current<eState>()) {
      case eState::Attack:
        UpdateAttack();
        break;
      case eState::StartFall:
        m_state.ChangeState(m_owner->isGrounded ? eState::EndFall : eState::Falling, true);
        break;
      case eState::Falling:
        if (m_owner->isGrounded) m_state.ChangeState(eState::EndFall, true);
        break;
      case eState::EndFall:
        if (IsAniOver(eAnimation::Jump03)) m_endUpdate = true;
        break;
      case eState::JumpDownAttack:
        break;
    }
    constexpr float kFastFall = -50;
    // The phase is read again because the switch may just have changed it. With steps of 0.02 this
    // adds -1 to the vertical speed each time, on top of gravity.
    if (m_state.current<eState>() == eState::Falling && m_owner->rigidBody())
      m_owner->rigidBody()->AddVelocity({0, kFastFall * m_owner->fixedDeltaTime(), 0});
    co_yield NextStep();
  }
}

void ActionJumpComboAttack::UpdateAttack() {
  if (IsStartFall()) {
    m_state.ChangeState(eState::StartFall, true);
  } else {
    m_checkTime += m_owner->fixedDeltaTime();
    const bool chains = m_currentAttackIndex < m_nextAttackIndex;
    // A reserved blow cuts the current one short at its cut frame; otherwise the animation plays
    // to its full length.
    if (m_checkTime >= (chains ? m_owner->aniEvent()->GetCutFrameLength(m_currentAni) : m_aniLength)) EndStep();

    // She hovers: almost what one step of gravity takes
    constexpr float kHovering = 0.993f;
    // With gravity at -9.81 and steps of 0.02 she gets 0.1948 upwards against 0.1962 downwards. It
    // is set rather than added, so sideways speed is wiped out too.
    if (m_owner->rigidBody())
      m_owner->rigidBody()->velocity = {0, -kHovering * Physics::Gravity().y * m_owner->fixedDeltaTime(), 0};
  }
  if (!FSaveData::Instance().AutoTargeting && m_owner->Input())
    m_owner->cmptRotate()->UpdateRotation(m_owner->Input()->GetDirection(), true, 1);
}

void ActionJumpComboAttack::EndStep() {
  // The ground is tested first, so a reserved blow is dropped when she is about to land.
  if (m_owner->isGrounded || m_owner->IsBeforeGround(kNearGround)) {
    m_state.ChangeState(eState::EndFall, true);
  } else if (m_reserved && m_nextAttackIndex > 0) {
    m_reserved = false;
    m_checkTime = 0;
    // Must come before ChangeState, whose callback picks the animation by this index.
    m_currentAttackIndex = m_nextAttackIndex;
    m_state.ChangeState(eState::Attack, true);
  } else {
    m_state.ChangeState(eState::StartFall, true);
  }
}

void ActionJumpComboAttack::OnEnd() {
  Base::OnEnd();
  isPlaying = m_reserved = false;
  m_currentAttackIndex = m_nextAttackIndex = 0;
}

void ActionJumpComboAttack::OnCancel() {
  // Base::OnCancel is not called here, so this list is all that a cancel resets. The indices
  // belong to it because OnStart does not clear them.
  IsSkillEnd = true;
  SetAddAction = false;
  isPlaying = m_reserved = false;
  isCancel = true;
  m_currentAttackIndex = m_nextAttackIndex = 0;
  GiveBackSuperArmor();
}

bool DivingAirCombo::ChangeAttackState(bool) {
  if (m_owner->isGrounded || m_owner->IsBeforeGround(kNearGround)) {
    SetNextAction(eActionCommand::None, nullptr);
    m_endUpdate = true;
    return true;
  }
  // With four blows, a command during the last one reserves index 4, which leads here and into the
  // dive instead of the fall.
  if (m_nextAttackIndex >= static_cast<int>(attackAnimations.size())) {
    m_state.ChangeState(eState::JumpDownAttack, true);
    return false;  // the dive stays the current phase
  }
  StartAttack();
  if (FSaveData::Instance().AutoTargeting) {
    mTargetCollider = m_owner->GetMainTargetCollider(true, 0, false, true);
    if (mTargetCollider) LookAtTarget(mTargetCollider->Owner.get());
  }
  m_owner->SetFallingRigidBody(true);
  return true;
}
