
#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

bool Unit::OnEvent(const std::shared_ptr<BaseEvent>&) {
  NOT_BUILT;
  return {};
}
Routine Unit::DealyedSendAttackEvent(float, std::shared_ptr<AttackEvent>) {
  NOT_BUILT;
  co_return;
}
bool Unit::HasBuff() const {
  NOT_BUILT;
  return {};
}
bool Unit::HasDebuff() const {
  NOT_BUILT;
  return {};
}
bool Unit::HasBuffIcon(eBuffIconType) const {
  NOT_BUILT;
  return {};
}
