/*
 * Drives the events of the running animation from a clock of its own. OnFixedStep moves
 * m_normalizedTime on, and CheckEvent fires what has become due: camera, particles, sounds, then
 * the behaviour, which goes out through callbacks. startEvent keeps a finished event from firing
 * twice, and StopEvent clears it when a loop or the animation ends.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/StatePlayer.h"
#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"

// Counted in fixed steps, as actions are: the same fight at every frame rate.
void AniEvent::OnFixedStep() {
  if (!m_current || !m_ani || m_ani->speed <= 0) return;
  // At speed 2 a clip of 4 seconds gains half of kStepTime per step. The time isn't wrapped, so it
  // passes 1 in loops.
  if (m_startAni && m_curAniClip)
    m_normalizedTime += Clock::kStepTime * m_ani->speed / std::max(m_curAniClip->length(), 1e-3f);
  if (!m_pauseFrame) CheckEvent();
}

float AniEvent::GetCurrentFrame() const {
  if (!m_current || !m_curAniClip) return 0;
  float time = m_normalizedTime;
  // Time 2.25 after two loops with endFrame 60 gives frame 15. A loop is counted slightly early,
  // at 0.99, so the difference can be below zero for a moment and is held at 0.
  if (m_curAniClip->loops) time = std::max(0.0f, time - static_cast<float>(m_loopCount));
  return time * m_current->info.endFrame;
}

void AniEvent::CheckEvent() {
  // A callback may change m_current, so state, play count and event are held in locals.
  const sState* state = m_current;
  int plays = m_plays;
  for (std::size_t i = 0; i < state->events.size(); ++i) {
    std::shared_ptr<sEvent> event = state->events[i];
    float frame = GetCurrentFrame();
    if (event->SkipCheckEvent || event->startEvent || event->frame > frame) continue;
    // With frame 10 and atkEndFrame 20 the event runs again on each step until frame 20 is
    // reached. The flag is set before anything plays, because a callback that stops the animation
    // clears it and that must last.
    if (event->atkEndFrame <= 0 || frame >= event->atkEndFrame) event->startEvent = true;
    if (event->UseCameraSetting) UseCameraSetting(*event);
    PlayCameraShake(*event);
    PlayEventParticles(event->effects, true);
    PlaySound(event->soundEffs);
    PlayVoice(event->ArrVoice);
    PlayBehaviour(event);
    if (m_plays != plays) return;  // the event ended the animation, or began another
  }
  // Comes after the events, so those of the last frames are checked before their flags are cleared
  // for the next round.
  if (m_curAniClip && m_curAniClip->loops && m_normalizedTime - static_cast<float>(m_loopCount) >= 0.99f) {
    ++m_loopCount;
    StopCurEvent(true);
  }
}

void AniEvent::PlayBehaviour(const std::shared_ptr<sEvent>& event) {
  if (event->behaviourOnEndAction) return;
  // From frame 10 to 25 at 30 frames a second makes 0.5 seconds.
  float duration = m_curAniClip ? std::abs(event->endFrame - event->frame) / m_curAniClip->frameRate : 0;
  switch (event->behaviour) {
    case eBehaviour::StepForward:
      if (OnStepForward) OnStepForward(duration, event->stepForwardDist, event->ignoreTarget, GetCurCutFrameLength());
      break;
    case eBehaviour::Projectile:
      if (OnFire) OnFire(event);
      break;
    case eBehaviour::ChangeColor:
      if (OnChangeColor) OnChangeColor(duration, event->startColor, event->endColor);
      break;
    case eBehaviour::Jump:
      if (OnJump) OnJump(event->jumpPower, event->dirJump, event->fastFall);
      break;
    default:
      // Behaviours that are neither listed above nor melee attacks do nothing here.
      if (Utility::IsAnyMeleeAttack(event->behaviour) && OnAttack) OnAttack(event, 1, false);
  }
}

// Makes events ready to fire again and switches their effects off. What is marked once keeps its
// playAtOnce through a loop, but loses it when the animation is stopped. With clear, kept effects
// go off as well.
void AniEvent::StopEvent(const EventList& list, bool inLoop, bool clear) {
  auto playsAgain = [&](const auto& played) { return !(inLoop && played.once); };
  for (const std::shared_ptr<sEvent>& event : list) {
    event->startEvent = false;
    if (event->PlayCameraSetting && !event->KeepCameraSetting && OnEndCameraSetting) OnEndCameraSetting();
    event->PlayCameraSetting = event->PlayCameraShake = false;
    for (const std::shared_ptr<sEffect>& effect : event->effects) {
      if (!clear) {
        if (playsAgain(*effect)) effect->playAtOnce = false;
        if (effect->keep || effect->playAtOnce) continue;
      }
      if (!effect->ps) continue;
      SceneObject& shown = effect->ps->object();
      // An effect that isn't attached may hang elsewhere, so it returns to the model before it is
      // switched off.
      if (!effect->attach) shown.HangUnder(&object());
      shown.SwitchOn(false);
    }
    for (sSndEffect& sound : event->soundEffs)
      if (playsAgain(sound)) sound.playAtOnce = false;
    for (sVoice& voice : event->ArrVoice)
      if (playsAgain(voice)) voice.playAtOnce = false;
  }
}
void AniEvent::StopCurEvent(bool inLoop) {
  if (m_current) StopEvent(m_current->events, inLoop, false);
}

// Marks without playing: a start at 0.5 with endFrame 60 passes over events up to and including
// frame 30. PlayAni skips this for a start at 0, or events on frame 0 would be lost.
void AniEvent::PassBeforeEvent(float normalizedTime) {
  if (!m_current) return;
  for (const std::shared_ptr<sEvent>& event : m_current->events)
    if (event->frame <= normalizedTime * m_current->info.endFrame) event->startEvent = true;
}
