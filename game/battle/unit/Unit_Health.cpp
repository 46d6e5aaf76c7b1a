#include <algorithm>

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"

void Unit::AddHp(eToExecuteType, float) {
  NOT_BUILT;
}
void Unit::AddHpPercentage(eToExecuteType, float) {
  NOT_BUILT;
}
void Unit::AddHpPerCost(eToExecuteType, float) {
  NOT_BUILT;
}
void Unit::SubHp(float damage, bool) {
  World* world = World::Current();
  if (world && world->EnableDamage) m_curHp = std::clamp(m_curHp - damage, 0.0f, m_maxHp);
}

bool Unit::SubShield(float) {
  NOT_BUILT;
  return {};
}
void Unit::BreakShield() {
  NOT_BUILT;
}
void Unit::ChargeShield() {
  NOT_BUILT;
}
void Unit::ChargeShieldImmediate() {
  NOT_BUILT;
}
void Unit::PlayShieldEffect(Particles*) {
  NOT_BUILT;
}
void Unit::HideAllDamageFont() {
  NOT_BUILT;
}
