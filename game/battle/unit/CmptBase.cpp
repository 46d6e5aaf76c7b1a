/*
 * Finds the unit once and keeps it until the next ResetOwner.
 */
#include "game/battle/unit/CmptBase.h"

#include "game/battle/unit/Unit.h"

Unit* CmptBase::owner() const {
  return m_owner.get();
}
void CmptBase::ResetOwner() {
  m_owner = Own<Unit>();
}
