/*
 * Raises the super armour of a unit and takes it back by a running number. One earlier level is
 * remembered, and ForceSetSuperArmor forgets both it and the numbering.
 */
#include "game/battle/unit/Unit.h"

// A shield always gives the second level. Only the latest raise can be taken back, by its number.
std::uint32_t Unit::SetSuperArmor(eSuperArmor newSuperArmor) {
  if (newSuperArmor <= eSuperArmor::Lv2 && m_curShield > 0) {
    ForceSetSuperArmor(eSuperArmor::Lv2);
    return 0;
  }
  // An equal level passes and gets a number of its own; a lower one is refused with 0.
  if (newSuperArmor < CurrentSuperArmor) return 0;
  BeforeSuperArmor = CurrentSuperArmor;
  CurrentSuperArmor = newSuperArmor;
  return ++mCreatedSuperArmorId;
}

void Unit::RestoreSuperArmor(std::uint32_t changedSuperArmorId) {
  if (m_curShield > 0 && CurrentSuperArmor <= eSuperArmor::Lv2) {
    ForceSetSuperArmor(eSuperArmor::Lv2);
    return;
  }
  // After a forced level the counter is 0, so restoring with 0 matches and drops the level to
  // None.
  if (changedSuperArmorId == mCreatedSuperArmorId) {
    CurrentSuperArmor = BeforeSuperArmor;
    if (changedSuperArmorId != 0) mCreatedSuperArmorId = changedSuperArmorId - 1;
  }
  BeforeSuperArmor = eSuperArmor::None;
}

void Unit::ForceSetSuperArmor(eSuperArmor superArmor) {
  CurrentSuperArmor = superArmor;
  BeforeSuperArmor = eSuperArmor::None;
  mCreatedSuperArmorId = 0;
}
