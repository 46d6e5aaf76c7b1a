#include <cmath>
#include <cstdlib>

#include "engine/animation/StatePlayer.h"
#include "engine/scene/Clock.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"

// Counted in fixed steps, as actions are: the same fight at every frame rate. SPIKE_CLOCK=player reads the animation's.
static const bool kByPlayer = std::getenv("SPIKE_CLOCK") != nullptr;

float AniEvent::normalizedTime() const {
  if (!m_ani || !m_startAni) return 0;
  if (!kByPlayer) return m_normalizedTime;
  StatePlayer::Moment next = m_ani->Next();
  return next ? next.time : m_ani->Current().time;
}

float AniEvent::GetCurrentFrame() const {
  if (!m_current) return 0;
  float time = normalizedTime();
  if (m_current->clip->loops) time = std::max(0.0f, time - static_cast<float>(m_loopCount));
  return time * m_current->info.endFrame;
}

void AniEvent::OnFixedStep() {
  if (!m_current || aniSpeed() <= 0 || m_pauseFrame) return;
  m_normalizedTime += Clock::kStepTime * aniSpeed() / m_current->clip->length();
  CheckEvent();
}

void AniEvent::CheckEvent() {
  State* state = m_current;
  for (std::size_t i = 0; i < state->events.size(); ++i) {
    std::shared_ptr<sEvent> event = state->events[i];
    float frame = GetCurrentFrame();
    if (event->SkipCheckEvent || event->startEvent || event->frame > frame) continue;
    if (event->atkEndFrame <= 0 || frame >= event->atkEndFrame) event->startEvent = true;
    PlayBehaviour(event);
    if (m_current != state) return;  // the event ended the animation
  }
  if (state->clip->loops && normalizedTime() - static_cast<float>(m_loopCount) >= 0.99f) {
    ++m_loopCount;
    StopEvent(state->events, true, false);
  }
}

void AniEvent::PlayBehaviour(const std::shared_ptr<sEvent>& event) {
  if (event->behaviour == eBehaviour::None || event->behaviourOnEndAction) return;
  float seconds = std::abs(event->endFrame - event->frame) / m_current->clip->frameRate;
  if (event->behaviour == eBehaviour::StepForward) {
    if (OnStepForward) OnStepForward(seconds, event->stepForwardDist, event->ignoreTarget, GetCurCutFrameLength());
  } else if (event->behaviour == eBehaviour::Projectile) {
    if (OnFire) OnFire(event);
  } else if (Utility::IsAnyMeleeAttack(event->behaviour)) {
    if (OnAttack) OnAttack(event, 1, false);
  }
}

void AniEvent::StopEvent(EventList& list, bool, bool) {
  for (const std::shared_ptr<sEvent>& event : list) event->startEvent = false;
}
