/*
 * Takes a launched unit through its flight: Start, Float, Fall, then FloatEnd or Bounding,
 * DownIdle and End. OnStart gives it the attacker's jump power, and UpdateAction changes state by
 * animation length, falling and ground contact. OnUpdating may break into that path with another
 * hit, sending the unit back to Float or straight to Fall. The behaviour tree that Start stops for
 * a player is reset by both OnEnd and OnCancel.
 */
#include "game/battle/actions/HitFloat.h"

#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(HitFloat)

HitFloat::HitFloat() {
  actionCommand = eActionCommand::Floating;
}

void HitFloat::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  m_state.Clear();
  m_state.Bind(eState::Start, this, &HitFloat::ChangeStartState);
  m_state.Bind(eState::Float, this, &HitFloat::ChangeFloatState);
  m_state.Bind(eState::Fall, this, &HitFloat::ChangeFallState);
  m_state.Bind(eState::FloatEnd, this, &HitFloat::ChangeFloatEndState);
  m_state.Bind(eState::Bounding, this, &HitFloat::ChangeBoundingState);
  m_state.Bind(eState::DownIdle, this, &HitFloat::ChangeDownIdleState);
  m_state.Bind(eState::End, this, &HitFloat::ChangeEndState);
}

void HitFloat::OnStart(ActionParam param) {
  Base::OnStart(param);
  m_state.ChangeState(eState::Start, true);
}

bool HitFloat::ChangeStartState(bool changeAni) {
  constexpr float kSlowFallingFrames = 10;
  // An earlier flight may have ended with a slam and left Bounding here.
  m_nextFallState = eState::FloatEnd;
  if (IsPlayerWithTree()) m_owner->StopBT();
  m_owner->cmptJump()->InitPos();
  m_owner->cmptJump()->StartJump(m_hitParam ? m_hitParam->attackerJumpPower : 0, true,
                                 kSlowFallingFrames * Utility::SEC_PER_FRAME);
  LookAtTarget(m_hitParam ? m_hitParam->attacker.get() : nullptr);
  return Enter(eAnimation::FloatingStart, eStart::AtOnce, changeAni);
}
bool HitFloat::ChangeFloatState(bool changeAni) {
  return Enter(eAnimation::Floating, eStart::Blended, changeAni);
}
bool HitFloat::ChangeFallState(bool changeAni) {
  // Units without a falling animation keep the floating one.
  const bool falls = m_owner->aniEvent()->HasAni(eAnimation::FloatingFall);
  return Enter(falls ? eAnimation::FloatingFall : eAnimation::Floating, eStart::Blended, changeAni);
}
bool HitFloat::ChangeFloatEndState(bool changeAni) {
  return Enter(eAnimation::FloatingEnd, eStart::AtOnce, changeAni);
}
bool HitFloat::ChangeBoundingState(bool changeAni) {
  return Enter(eAnimation::Bounding, eStart::AtOnce, changeAni);
}
bool HitFloat::ChangeDownIdleState(bool changeAni) {
  return Enter(eAnimation::DownIdle, eStart::Blended, changeAni);
}
bool HitFloat::ChangeEndState(bool) {
  m_endUpdate = true;
  return true;
}

Routine HitFloat::UpdateAction() {
  while (!m_endUpdate) {
    m_checkTime += m_owner->fixedDeltaTime();
    switch (state()) {
      case eState::Start:
        if (m_checkTime >= m_aniLength) m_state.ChangeState(eState::Float, true);
        break;
      case eState::Float:
        // Ground contact counts too, so a unit that lands without having been seen falling doesn't
        // hang in Float.
        if (m_owner->isFalling || m_owner->isGrounded) m_state.ChangeState(eState::Fall, true);
        break;
      case eState::Fall:
        if (m_owner->isGrounded) m_state.ChangeState(m_nextFallState, true);
        break;
      case eState::FloatEnd:
      case eState::Bounding:
        // If the unit is in the air again when the animation is over, it has to fall once more
        // before it may lie down.
        if (m_checkTime >= m_aniLength)
          m_state.ChangeState(m_owner->isGrounded ? eState::DownIdle : eState::Fall, true);
        break;
      case eState::DownIdle:
        if (m_checkTime >= DOWN_IDLE_TIME) m_state.ChangeState(eState::End, true);
        break;
      case eState::End:
        break;
    }
    // The jump is stepped while the unit flies or bounces, but not while it lands or lies. The
    // state is read after the switch, so a change made in this step already counts.
    if (state() != eState::FloatEnd && state() != eState::DownIdle) m_owner->cmptJump()->UpdateJump();
    co_yield NextStep();
  }
}

// Juggled: in the air a hit makes it hop again or slams it down, near the ground only its effect shows.
void HitFloat::OnUpdating(ActionParam param) {
  const auto hit = ParamAs<ActionParamHit>(param);
  // Set before the base handles the hit, so that it sees the mark.
  if (hit) hit->skip = hit->attackerBehaviour == eBehaviour::FastFallAttack;
  Base::OnUpdating(param);
  constexpr float kNearGround = 0.3f;
  if (!hit || m_owner->IsBeforeGround(kNearGround)) return;
  if (m_owner->isGrounded) {
    m_owner->LockDie(false);
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::DownHit);
    return;
  }

  m_aniLength = m_owner->PlayAniImmediate(eAnimation::FloatingHit);
  if (hit->attackerBehaviour == eBehaviour::FastFallAttack || hit->attackerBehaviour == eBehaviour::DownAttack) {
    m_owner->cmptJump()->SetFastFall();
    // Without a bounce animation the landing stays with FloatEnd.
    if (m_owner->aniEvent()->HasAni(eAnimation::Bounding)) m_nextFallState = eState::Bounding;
    // The false reaches Enter as changeAni, because FloatingHit has just been started and should
    // go on through the state change.
    m_state.ChangeState(eState::Fall, false);
  } else {
    constexpr float kHopPowerRatio = 0.1f, kHopSlowFalling = 0.5f;
    // Any other blow gives a short hop at a tenth of the power and goes back to Float, from where
    // the unit falls again.
    m_owner->cmptJump()->StartShortJump(kHopPowerRatio, true, kHopSlowFalling);
    m_state.ChangeState(eState::Float, false);
  }
}

void HitFloat::OnEnd() {
  Base::OnEnd();
  m_endUpdate = true;
  m_owner->LockDie(false);
  if (IsPlayerWithTree()) m_owner->ResetBT();
}

void HitFloat::OnCancel() {
  // This doesn't go through Base::OnCancel, so everything that has to be undone is listed here:
  // the pause routine, the death lock, the super armor and the tree. In the air the body is set
  // falling, as the jump is no longer stepped.
  Halt("StartCheckPauseFrame");
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  m_endUpdate = true;
  isPlaying = false;
  m_owner->LockDie(false);
  GiveBackSuperArmor();
  if (IsPlayerWithTree()) m_owner->ResetBT();
}
