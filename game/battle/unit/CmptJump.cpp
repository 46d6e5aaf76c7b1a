/*
 * Flies a unit by a speed of its own: the start methods set it, and UpdateJump, once in each fixed
 * step, adds scaled gravity and moves the body. Slow fall, fast fall and RestoreGravity share one
 * gravity factor, so whoever changes it must also halt or restart that routine.
 */
#include "game/battle/unit/CmptJump.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(CmptJump)

void CmptJump::OnCreated() {
  Base::OnCreated();
  m_originalJumpPower = m_jumpPower;
  m_originalslowFallingDurationn = m_slowFallingDuration;
}

void CmptJump::InitPos() {
  m_gravityAcc = 1;
  m_jumpPos = {};
}

void CmptJump::InitJump(bool enableSlowFalling, float slowFallingDuration) {
  m_holding = false;
  m_jumping = true;
  m_slowFalling = enableSlowFalling;
  Halt("StopHolding");
  m_slowFallingDuration = slowFallingDuration != 0 ? slowFallingDuration : m_originalslowFallingDurationn;
  InitPos();
  if (m_owner) m_owner->SetFloatingRigidBody();
  Halt("RestoreGravity");
}

void CmptJump::StartJump(float jumpPower, bool enableSlowFalling, float slowFallingDuration) {
  m_jumpPower = jumpPower;
  StartJump(enableSlowFalling, slowFallingDuration);
}
void CmptJump::StartJump(bool enableSlowFalling, float slowFallingDuration) {
  StartShortJump(1, enableSlowFalling, slowFallingDuration);
}
void CmptJump::StartShortJump(float shortJumpPowerRatio, bool enableSlowFalling, float slowFallingDuration) {
  InitJump(enableSlowFalling, slowFallingDuration);
  m_jumpPos.y += m_jumpPower * shortJumpPowerRatio;
}
void CmptJump::StartBounding(float shortJumpPowerRatio) {
  // In flight it gets no new speed; it hangs until StopHolding clears the hold after a wait of 0
  // seconds.
  if (m_jumping) {
    Holding(0);
    return;
  }
  StartShortJump(shortJumpPowerRatio > 0 ? shortJumpPowerRatio : m_shortJumpPowerRatio, false, 0);
}

void CmptJump::Holding(float duration) {
  m_holdingDuration = duration;
  m_holding = true;
  Run(StopHolding(duration), "StopHolding");
}
Routine CmptJump::StopHolding(float duration) {
  co_yield Seconds(duration);
  m_holding = false;
}

void CmptJump::SetFastFall() {
  m_slowFalling = false;
  m_gravityAcc = m_fastFallGravityRatio;
  Halt("RestoreGravity");
}
void CmptJump::EnableSlowFalling(bool enable, float slowFallingDuration) {
  m_slowFalling = enable;
  m_slowFallingDuration = slowFallingDuration != 0 ? slowFallingDuration : m_originalslowFallingDurationn;
  StartSlowFalling();
}
void CmptJump::StartSlowFalling() {
  m_gravityAcc = m_slowFallingRatio;
  Run(RestoreGravity(), "RestoreGravity");
  // The slow fall begins from rest. At a ratio of 0.015 the speed gathered so far would otherwise
  // hardly change.
  m_jumpPos.y = 0;
}
Routine CmptJump::RestoreGravity() {
  co_yield Seconds(m_slowFallingDuration);
  m_gravityAcc = 1;
}

void CmptJump::UpdateJump() {
  if (!m_owner) return;
  if (m_owner->isGrounded) {
    m_jumping = false;
    // A power given to StartJump lasts until the first step on the ground.
    m_jumpPower = m_originalJumpPower;
    return;
  }
  if (m_holding) return;

  // v += g a t
  const float step = m_owner->fixedDeltaTime();
  m_jumpPos.y += Physics::Gravity().y * m_gravityAcc * step;
  if (m_jumpPos.y < 0 && !m_owner->isFalling) {
    m_owner->SetFallingRigidBody(false);
    if (m_slowFalling) StartSlowFalling();
  } else if (m_jumpPos.y >= 0) {
    // With a power of 15, a speed of 15 gives 0, 7.5 gives 0.5 and 0 gives 1. A short jump at
    // ratio 0.5 therefore starts at about 0.5, and the fall leaves the last value.
    m_highest = 1 - m_jumpPos.y / m_jumpPower;
  }
  if (m_owner->rigidBody()) m_owner->rigidBody()->MoveTo(m_owner->object().World().position + m_jumpPos * step);
}
