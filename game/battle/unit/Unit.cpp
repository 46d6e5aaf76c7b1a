/*
 * Makes the records that a unit owns from the start and gives it its own time. Steps and frames
 * are multiplied by the animation speed, so at a speed of 0.5 a step of 0.02 seconds counts as
 * 0.01, and whatever moves by these times slows down with the animation.
 */
#include "game/battle/unit/Unit.h"

#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/story/cutscene/Director.h"

Unit::Unit()
    : m_2ndStats(std::make_shared<Unit2ndStatsTable>()),
      m_atkEvent(std::make_shared<AttackEvent>()),
      m_buffEvent(std::make_shared<BuffEvent>()) {}
Unit::~Unit() = default;

// Of a second; none while the cut scene that plays is paused.
static float Passing(float seconds, float aniSpeed) {
  const Director* playing = Director::CurrentPlaying.get();
  return playing && playing->isPause ? 0 : seconds * aniSpeed;
}
float Unit::fixedDeltaTime() const {
  return Passing(Clock::kStepTime, withoutAniEvent || !m_aniEvent ? 1 : m_aniEvent->aniSpeed());
}
float Unit::deltaTime() const {
  return Passing(Clock::FrameTime(), withoutAniEvent || !m_aniEvent ? 1 : m_aniEvent->aniSpeed());
}
