#include "game/battle/unit/Unit.h"

#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit2ndStatsTable.h"

Unit::Unit()
    : m_2ndStats(std::make_shared<Unit2ndStatsTable>()),
      m_atkEvent(std::make_shared<AttackEvent>()),
      m_buffEvent(std::make_shared<BuffEvent>()) {}
Unit::~Unit() = default;

float Unit::fixedDeltaTime() const {
  return Clock::kStepTime * (withoutAniEvent || !m_aniEvent ? 1 : m_aniEvent->aniSpeed());
}
float Unit::deltaTime() const {
  return Clock::FrameTime() * (withoutAniEvent || !m_aniEvent ? 1 : m_aniEvent->aniSpeed());
}
