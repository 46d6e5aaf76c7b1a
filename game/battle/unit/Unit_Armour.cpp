
#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

std::uint32_t Unit::SetSuperArmor(eSuperArmor level) {
  if (level <= eSuperArmor::Lv2 && m_curShield > 0) {
    CurrentSuperArmor = eSuperArmor::Lv2;
    BeforeSuperArmor = eSuperArmor::None;
    return mCreatedSuperArmorId = 0;
  }
  if (level < CurrentSuperArmor) return 0;
  BeforeSuperArmor = CurrentSuperArmor;
  CurrentSuperArmor = level;
  return ++mCreatedSuperArmorId;
}

void Unit::RestoreSuperArmor(std::uint32_t id) {
  if (id == mCreatedSuperArmorId) {
    CurrentSuperArmor = BeforeSuperArmor;
    if (id) mCreatedSuperArmorId = id - 1;
  }
  BeforeSuperArmor = eSuperArmor::None;
}

void Unit::ForceSetSuperArmor(eSuperArmor) {
  NOT_BUILT;
}
