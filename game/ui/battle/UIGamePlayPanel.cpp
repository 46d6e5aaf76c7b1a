#include "game/ui/battle/UIGamePlayPanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIGamePlayPanel)

void UIGamePlayPanel::ShowSupporterTalking(float) {
  NOT_BUILT;
}
void UIGamePlayPanel::HideSupporterTalking() {
  NOT_BUILT;
}
