#include "game/ui/lobby/UIItemPanel.h"

#include "engine/base/Log.h"

// Registered once it has something to show: until then a tap on it says that it isn't there yet.

void UIItemPanel::SeleteItem(std::int64_t) {
  NOT_BUILT;
}

void UIItemPanel::RefreshList() {
  NOT_BUILT;
}
