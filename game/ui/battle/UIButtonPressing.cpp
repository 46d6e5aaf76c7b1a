#include "game/ui/battle/UIButtonPressing.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIButtonPressing)

void UIButtonPressing::SetPlayer(Player*) {
  NOT_BUILT;
}
void UIButtonPressing::Init() {
  NOT_BUILT;
}
