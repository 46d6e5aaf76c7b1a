#include "game/ui/lobby/UIItemPanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIItemPanel)

void UIItemPanel::SeleteItem(std::int64_t) {
  NOT_BUILT;
}
