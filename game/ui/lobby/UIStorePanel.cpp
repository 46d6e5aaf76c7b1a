/*
 * Registers the panel class and answers a top back tap with true.
 */
#include "game/ui/lobby/UIStorePanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIStorePanel)

bool UIStorePanel::OnClickTopBack() {
  NOT_BUILT;
  return true;
}
