#include "game/ui/missions/events/UIGoodsTex.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIGoodsTex)

void UIGoodsTex::ShowOwned(int) {
  NOT_BUILT;
}
