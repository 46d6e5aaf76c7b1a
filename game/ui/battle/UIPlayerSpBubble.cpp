#include "game/ui/battle/UIPlayerSpBubble.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIPlayerSpBubble)

void UIPlayerSpBubble::Init() {
  NOT_BUILT;
}
void UIPlayerSpBubble::Fill(float, bool) {
  NOT_BUILT;
}
void UIPlayerSpBubble::On(bool, bool) {
  NOT_BUILT;
}
