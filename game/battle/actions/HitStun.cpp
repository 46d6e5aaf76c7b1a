/*
 * Holds a unit stunned for its stunDuration, less what its debuff reduction takes off. OnStart
 * stops the behaviour tree of a unit with AI or pauses the input of any other, and OnEnd gives
 * control back. Being hit ends an ordinary stun early through Terminate, with the hit queued as
 * the next action; a groggy one ignores it.
 */
#include "game/battle/actions/HitStun.h"

#include "game/app/InputController.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(HitStun)

HitStun::HitStun() {
  actionCommand = eActionCommand::Stun;
}

void HitStun::OnStart(ActionParam param) {
  Base::OnStart(param);
  if (m_owner->AI())
    m_owner->StopBT();
  else if (m_owner->Input())
    m_owner->Input()->Pause(true);

  mGroggy = m_owner->isGroggy() || (m_hitParam && m_hitParam->attackerBehaviour == eBehaviour::GroggyAttack);
  // Saved once, because ChangeDuration overwrites the unit's own value, which OnEnd and Terminate
  // put back.
  if (mOriginalDuration <= 0) mOriginalDuration = m_owner->stunDuration;
  // A share of the duration: 4 seconds with a value of 0.25 make 1, so the stun is over after 3.
  mReduceTime = m_owner->stunDuration * m_owner->GetDebuffTimeReduceValue(eToExecuteType::Unit);
  m_aniLength = m_owner->PlayAni(eAnimation::Stun);
  m_owner->reserveStun = false;
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
}

Routine HitStun::UpdateAction() {
  while (!m_endUpdate) {
    m_checkTime += m_owner->deltaTime();
    if (m_checkTime >= m_owner->stunDuration - mReduceTime || m_owner->curHp() <= 0) m_endUpdate = true;
    co_yield NextFrame();
  }
}

// The new hit is answered once the stun has ended.
void HitStun::OnUpdating(ActionParam param) {
  if (mGroggy || !m_owner->actionSystem()->HasAction(eActionCommand::Hit)) return;
  Parent->SetNextAction(eActionCommand::Hit, std::move(param));
  Terminate();
}

void HitStun::OnEnd() {
  m_owner->aniEvent()->StopCurEvent(false);
  Base::OnEnd();
  if (IsPlayerWithTree())
    m_owner->ResetBT();
  else if (m_owner->Input())
    m_owner->Input()->Pause(false);
  if (mOriginalDuration > 0) m_owner->stunDuration = mOriginalDuration;
}

void HitStun::OnCancel() {
  Base::OnCancel();
  if (IsPlayerWithTree()) m_owner->ResetBT();
}

void HitStun::Terminate() {
  m_owner->stunDuration = mOriginalDuration;
  // Puts the clock at the full duration, so the loop's own test ends the stun.
  m_checkTime = m_owner->stunDuration;
  m_owner->reserveStun = false;
  if (IsPlayerWithTree()) m_owner->ResetBT();
}

void HitStun::ChangeDuration(float duration) {
  m_owner->stunDuration = duration;
  m_checkTime = 0;
}
