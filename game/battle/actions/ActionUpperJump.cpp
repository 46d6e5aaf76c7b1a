/*
 * Carries her up after a launched target and back to the ground, as a small state machine. OnStart
 * starts the jump and enters Start; UpdateAction moves on to Doing and then, on landing, to End,
 * and steps the jump itself. A parameter that arrives while it runs restarts everything through
 * OnUpdating. The diving variant has its own loop, leaves at the top and queues the air attack.
 */
#include "game/battle/actions/ActionUpperJump.h"

#include "game/app/InputController.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(ActionUpperJump)

ActionUpperJump::ActionUpperJump() {
  actionCommand = eActionCommand::UpperJump;
  extraCondition = {eActionCondition::Grounded};
  cancelActionCommand = {eActionCommand::JumpAttack};
  superArmor = eSuperArmor::Lv1;
  IsRepeatSkill = true;
}

void ActionUpperJump::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  m_state.Clear();
  m_state.Bind(eState::Start, this, &ActionUpperJump::ChangeStartState);
  m_state.Bind(eState::Doing, this, &ActionUpperJump::ChangeDoingState);
  m_state.Bind(eState::End, this, &ActionUpperJump::ChangeEndState);
}

void ActionUpperJump::OnStart(ActionParam param) {
  GiveBackSuperArmor();  // it may begin anew while it runs
  Base::OnStart(param);
  m_owner->StopStepForward();
  m_upperJumpParam = ParamAs<ActionParamUpperJump>(param);
  // Without a parameter there is no power to jump with. UpdateAction reads m_upperJumpParam
  // unchecked, so m_endUpdate has to keep its loop from running.
  if (!m_upperJumpParam) {
    m_endUpdate = true;
    return;
  }
  m_owner->cmptJump()->StartJump(m_upperJumpParam->jumpPower, false, 0);
  m_startAniNormalizedTime = m_owner->aniEvent()->GetCutFrameNomalizedTime(GetStartAni());
  m_state.ChangeState(eState::Start, true);
}

// Her attack's animation goes on from its cut frame.
bool ActionUpperJump::ChangeStartState(bool) {
  TouchEnemies(false);
  if (m_upperJumpParam->hideMeshOnJumping)
    m_owner->ShowMesh(false);
  else
    m_aniLength = m_owner->PlayAniImmediate(GetStartAni(), m_startAniNormalizedTime);
  return true;
}
bool ActionUpperJump::ChangeDoingState(bool) {
  if (m_upperJumpParam->hideMeshOnJumping) m_owner->ShowMesh(true);
  m_aniLength = m_owner->PlayAniImmediate(eAnimation::Jump02);
  return true;
}
bool ActionUpperJump::ChangeEndState(bool) {
  m_aniLength = m_owner->PlayAniImmediate(eAnimation::Jump03);
  return true;
}

Routine ActionUpperJump::UpdateAction() {
  while (!m_endUpdate) {
    const eState state = m_state.current<eState>();
    const bool untilFalling = m_upperJumpParam->checkFallingType == ActionParamUpperJump::eCheckFallingType::IsFfalling;
    // Start ends either when she begins to fall or when the start animation is over, as the
    // parameter asks. Landing is only looked for in Doing, so standing on the ground at take-off
    // doesn't end the jump.
    if (state == eState::Start && (untilFalling ? m_owner->isFalling : IsAniOver(GetStartAni())))
      m_state.ChangeState(eState::Doing, true);
    else if (state == eState::Doing && m_owner->isGrounded)
      m_state.ChangeState(eState::End, true);
    else if (state == eState::End && IsAniOver(eAnimation::Jump03))
      m_endUpdate = true;

    m_owner->cmptJump()->UpdateJump();
    // The state is read again here: on the step that enters End she already stays where she
    // landed.
    if (m_state.current<eState>() != eState::End) m_owner->cmptMovement()->UpdatePosition({}, 0, true);
    co_yield NextStep();
  }
}

void ActionUpperJump::OnUpdating(ActionParam param) {
  OnStart(std::move(param));
}

void ActionUpperJump::OnEnd() {
  Base::OnEnd();
  ResumeRun();
}
void ActionUpperJump::OnCancel() {
  Base::OnCancel();
  ResumeRun();
}
void ActionUpperJump::ResumeRun() {
  const bool steered = m_owner->Input() && m_owner->Input()->GetDirection() != Vec3();
  // Only a landing that is steered blends into the run; ending in the air leaves the animation to
  // whatever comes next.
  if (m_upperJumpParam && m_state.current<eState>() == eState::End && steered) m_owner->PlayAni(eAnimation::Run);
}

Routine DivingUpperJump::UpdateAction() {
  // The state machine is not advanced here, so she keeps the start state until she falls.
  while (!m_endUpdate && !m_owner->isFalling) {
    m_owner->cmptJump()->UpdateJump();
    m_owner->cmptMovement()->UpdatePosition({}, 0, true);
    co_yield NextStep();
  }
}

void DivingUpperJump::OnEnd() {
  Base::OnEnd();
  SetNextAction(eActionCommand::AirDownAttack, nullptr);
}
