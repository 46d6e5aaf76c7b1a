/*
 * Gives the reactions to a hit their common parts: the hit's parameter, its effect and the short
 * freeze of both fighters. OnUpdating takes each further hit and restarts a timed routine, which
 * ends in CheckPauseFrame. m_pauseFrame is cleared at the start of that wait and set once the
 * freeze has begun, so one hit freezes them once.
 */
#include "game/battle/actions/ActionHitBase.h"

#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"

void ActionHitBase::OnStart(ActionParam param) {
  Base::OnStart(param);
  m_hitParam = ParamAs<ActionParamHit>(param);
  m_pauseFrame = false;
  m_hitAni = m_owner->GetHitAni(m_hitParam ? m_hitParam->hitDir : eHitDirection::None);
  if (m_hitParam && m_hitParam->hitState == eHitState::Success) PlayHitEffect();

  m_owner->SetStepForwardRatio(1, 1);
  if (const World* world = World::Current()) world->InGameCamera->EndUserSetting();
}

void ActionHitBase::OnUpdating(ActionParam param) {
  m_hitParam = ParamAs<ActionParamHit>(param);
  if (!m_hitParam || m_hitParam->skip) return;
  PlayHitEffect();
  RestartPauseFrame();
}

void ActionHitBase::OnCancel() {
  // The routine is halted first; otherwise it could begin a new freeze after this one was lifted.
  Halt("StartCheckPauseFrame");
  StopPauseFrames();
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  Base::OnCancel();
}

void ActionHitBase::PlayHitEffect() {
  // Reads m_hitParam without a check, so callers must have made sure that there is one.
  if (m_hitParam->skip || m_hitParam->hitEffId <= 0) return;
  using enum EffectManager::eType;
  EffectManager::Instance().Play(m_owner.get(), m_hitParam->hitEffId,
                                 m_hitParam->critical ? Each_Monster_Critical_Hit : Each_Monster_Normal_Hit);
}

void ActionHitBase::StopPauseFrames() {
  m_owner->StopPauseFrame();
  if (Unit* attacker = m_owner->attacker()) attacker->StopPauseFrame();
}

void ActionHitBase::RestartPauseFrame() {
  Run(StartCheckPauseFrame(), "StartCheckPauseFrame");
}

Routine ActionHitBase::StartCheckPauseFrame() {
  StopPauseFrames();
  m_pauseFrame = false;
  // The freeze waits for the cut frame of the hit animation, not for the moment of the hit.
  const float wait = m_owner->aniEvent()->GetCutFrameLength(m_hitAni);
  co_yield Seconds(wait);
  CheckPauseFrame();
}

// Once for each hit. What hits the player stops nobody.
void ActionHitBase::CheckPauseFrame() {
  const auto& event = m_owner->attackerAniEvt();
  if (m_pauseFrame || !event || event->pauseFrame <= 0) return;
  // A unit whose animation already runs slower than 1 is not frozen on top of that.
  if (m_owner->aniEvent()->aniSpeed() < 1 || m_owner->object().tag == "Player") return;

  const bool critical = m_hitParam && m_hitParam->critical;
  m_owner->StartPauseFrame(critical, event->pauseFrame, false);
  if (Unit* attacker = m_owner->attacker()) attacker->StartPauseFrame(critical, event->pauseFrame, true);
  m_pauseFrame = true;
}

bool ActionHitBase::Enter(eAnimation ani, eStart start, bool changeAni) {
  // Without changeAni the old m_aniLength stays in force and only the clock restarts.
  if (changeAni) m_aniLength = start == eStart::AtOnce ? m_owner->PlayAniImmediate(ani) : m_owner->PlayAni(ani);
  m_checkTime = 0;
  return true;
}

bool ActionHitBase::IsPlayerWithTree() const {
  return m_owner->AI() && dynamic_cast<Player*>(m_owner.get());
}
