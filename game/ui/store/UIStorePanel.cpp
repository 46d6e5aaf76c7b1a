#include "game/ui/store/UIStorePanel.h"

#include "engine/base/Log.h"

// Registered once it has something to show: until then a tap on it says that it isn't there yet.

bool UIStorePanel::OnClickTopBack() {
  NOT_BUILT;
  return true;
}
int UIStorePanel::MainTab() const {
  NOT_BUILT;
  return 0;
}
