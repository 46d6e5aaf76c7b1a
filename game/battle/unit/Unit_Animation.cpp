/*
 * Plays the body and face animations of a unit, plans the return to another one, and holds the
 * pause, the shake, the SP and the gauge of a boss. Body animations mostly go through
 * PlayAnimation, which may blend, or PlayAnimationImmediate, which does not; both keep the length
 * in m_curAniLength and return 0 when animation is paused or absent. Callers use that length as
 * the delay of a named routine that plays the follow-up, and halt the earlier routine of that name
 * first.
 */
#include <algorithm>

#include "engine/animation/Clip.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIGamePlayPanel.h"

namespace {
constexpr float kCrossFade = 0.2f;  // seconds at 30 frames per second, for a clip of one second
constexpr float kWidestShake = 0.2f;
}  // namespace

float Unit::PlayAnimation(eAnimation aniType, int layer) {
  if (withoutAniEvent || !m_aniEvent || m_aniEvent->IsPause()) return 0;
  const eAnimation current = m_aniEvent->curAniType();
  const bool blending = m_aniEvent->IsAniPlaying(current) == eAniPlayingState::Blending;
  // The same animation again, or a new one while a blend is still under way, starts without a
  // cross-fade.
  if (aniType == current || blending) return m_curAniLength = m_aniEvent->PlayAni(aniType, false, 0, 0, layer);

  // 0.2 * frame rate of the application / (frames a second of the clip * its seconds)
  const Clip* clip = m_aniEvent->curAniClip().get();
  // With the application at 60 frames per second, a current clip of 30 frames a second and 2
  // seconds has 60 frames, so the blend is 0.2 * 60 / 60 = 0.2; a clip of half a second gives 0.2
  // * 60 / 15 = 0.8. With no current clip the count is 0 and so is the duration, which also keeps
  // the division from a zero.
  const float frames = clip && current != eAnimation::None ? clip->frameRate * clip->length() : 0;
  const float duration = frames > 0 ? kCrossFade * static_cast<float>(Application::FrameRate()) / frames : 0;
  return m_curAniLength = m_aniEvent->PlayAni(aniType, true, duration, 0, layer);
}

float Unit::PlayAnimationImmediate(eAnimation aniType, float normalizeTime) {
  if (withoutAniEvent || !m_aniEvent || m_aniEvent->IsPause()) return 0;
  if (m_aniEvent->IsAniPlaying(aniType) != eAniPlayingState::None) m_aniEvent->StopAni(aniType);
  return m_curAniLength = m_aniEvent->PlayAni(aniType, false, 0, normalizeTime);
}

float Unit::PlayAni(eAnimation aniType, int layer, bool backToIdle) {
  const float length = PlayAnimation(aniType, layer);
  // Halted even if backToIdle is false: a return left from an earlier animation would otherwise
  // cut this one short.
  Halt("BackToIdle");
  if (backToIdle) Run(BackToIdle(length), "BackToIdle");
  return length;
}
float Unit::PlayAniImmediate(eAnimation aniType, float normalizeTime, bool backToIdle) {
  const float length = PlayAnimationImmediate(aniType, normalizeTime);
  Halt("BackToIdle");
  // Only the part still to be played is waited for: starting at 0.25 of a clip of 2 seconds leaves
  // 0.75 * 2 = 1.5 seconds.
  if (backToIdle) Run(BackToIdle((1 - normalizeTime) * length), "BackToIdle");
  return length;
}
Routine Unit::BackToIdle(float delay) {
  co_yield Seconds(delay);
  // PlayAnimation is called and not PlayAni, because PlayAni halts "BackToIdle", the very routine
  // that is running here.
  PlayAnimation(eAnimation::Idle01, 0);
}

float Unit::PlayAni(eAnimation aniType, int layer, eFaceAnimation faceAniType, int faceAniLayer) {
  const float length = PlayAni(aniType, layer);
  // A length of 0, as when the unit is paused, leaves the face as it was.
  if (length > 0) PlayFaceAni(faceAniType, faceAniLayer);
  return length;
}
float Unit::PlayAniImmediate(eAnimation aniType, eFaceAnimation faceAniType, int faceAniLayer) {
  const float length = PlayAniImmediate(aniType);
  if (length > 0) PlayFaceAni(faceAniType, faceAniLayer);
  return length;
}
void Unit::PlayFaceAni(eFaceAnimation faceAni, int layer) {
  if (!withoutAniEvent && !m_pause) m_aniEvent->PlayFaceAni(faceAni, layer);
}

float Unit::PlayAniToBackAni(eAnimation aniType, int layer, bool backToAni, eAnimation backAniType) {
  const float length = PlayAnimation(aniType, layer);
  Halt("BackToAni");
  if (backToAni) Run(BackToAni(length, backAniType), "BackToAni");
  return length;
}
float Unit::PlayAniImmediateToBackAni(eAnimation aniType, float normalizeTime, bool backToAni, eAnimation backAniType) {
  const float length = PlayAnimationImmediate(aniType, normalizeTime);
  Halt("BackToAni");
  if (backToAni) Run(BackToAni((1 - normalizeTime) * length, backAniType), "BackToAni");
  return length;
}
Routine Unit::BackToAni(float delay, eAnimation backAniType) {
  co_yield Seconds(delay);
  // PlayAni halts only "BackToIdle", so it can be called from this routine, and a pending return
  // to idle doesn't disturb the new animation.
  PlayAni(backAniType);
}

float Unit::PlayAniToBackAniWithAlpha(eAnimation aniType, int layer, float alpha, bool backToAni,
                                      eAnimation backAniType) {
  const float length = PlayAnimation(aniType, layer);
  m_aniEvent->SetShaderAlpha("_Color", alpha);
  Halt("BackToAniWithAlpha");
  if (backToAni) Run(BackToAniWithAlpha(length, backAniType, alpha), "BackToAniWithAlpha");
  return length;
}
float Unit::PlayAniImmediateToBackAniWithAlpha(eAnimation aniType, float normalizeTime, float alpha, bool backToAni,
                                               eAnimation backAniType) {
  const float length = PlayAnimationImmediate(aniType, normalizeTime);
  m_aniEvent->SetShaderAlpha("_Color", alpha);
  Halt("BackToAniWithAlpha");
  if (backToAni) Run(BackToAniWithAlpha((1 - normalizeTime) * length, backAniType, alpha), "BackToAniWithAlpha");
  return length;
}
Routine Unit::BackToAniWithAlpha(float delay, eAnimation backAniType, float alpha) {
  co_yield Seconds(delay);
  PlayAni(backAniType);
  // The animation returned to gets the same alpha as the one before it, not full opacity.
  m_aniEvent->SetShaderAlpha("_Color", alpha);
}

void Unit::SkipCurrentAni() {
  // Starts the current animation at normalized time 1, which is its end, without a blend.
  m_aniEvent->PlayAni(m_aniEvent->curAniType(), false, 0, 1);
}

void Unit::Pause() {
  m_pause = true;
  m_aniEvent->Pause();
}
void Unit::Resume() {
  m_pause = false;
  m_aniEvent->Resume();
  ShowMesh(true);
}
void Unit::StopPauseFrame() {
  // A unit with no hp left keeps its frozen frame.
  if (withoutAniEvent || m_curHp <= 0) return;
  Halt("PauseFrame");
  m_aniEvent->ResumeFrame();
  m_pauseFrame = false;
}

// The model shakes inside its unit; without one, the unit does.
void Unit::Shake() {
  if (shakeDuration <= 0) return;
  if (m_aniEvent) m_aniEvent->object().SetLocalPosition({});
  Run(UpdateShake(), "UpdateShake");
}
Routine Unit::UpdateShake() {
  const Vec3 origin = m_aniEvent ? Vec3() : object().World().position;
  for (float elapsed = 0; elapsed < shakeDuration;) {
    elapsed += Clock::FrameTime();
    // Each offset is taken from the origin and not from the last position, so the shake can't
    // drift. Its reach is the smaller of the two values: a shakeSpeed of 1 gives 0.2, one of 0.05
    // gives 0.05.
    const Vec3 offset = origin + Random::InUnitSphere() * std::min(kWidestShake, shakeSpeed);
    if (m_aniEvent)
      m_aniEvent->object().SetLocalPosition({offset.x, 0, offset.z});
    else
      object().SetPosition(offset);
    co_yield NextFrame();
  }
  if (m_aniEvent)
    m_aniEvent->object().SetLocalPosition({});
  else
    object().SetPosition(origin);
}

void Unit::UseSp(float sp, bool) {
  // The result stays between 0 and USMaxSP: a cost of 50 with 30 left gives 0, and a negative cost
  // adds.
  m_curSp = std::clamp(m_curSp - sp, 0.0f, Tables::Battle().USMaxSP);
}

void Unit::UpdateTargetHp(Unit* target) {
  World* world = World::Current();
  // A null target passes this check on purpose of the next one, which closes the gauge; targets
  // below boss grade and calls from clones leave it alone.
  if (!world || m_clone || (target && target->m_grade != eGrade::Boss)) return;
  if (!target || target->m_curHp <= 0) {
    world->UIPlay->ActiveTargetGauge(false, target);
    return;
  }
  world->UIPlay->UpdateTargetHp(target, target->tableName, target->m_curHp, target->m_maxHp, 0);
  if (target->m_maxShield > 0) world->UIPlay->UpdateTargetShield(target->m_curShield, target->m_maxShield);
}
