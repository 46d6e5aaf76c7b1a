#include "game/modes/minigames/UISpecialModePanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UISpecialModePanel)

void UISpecialModePanel::OnBtnPause() {
  NOT_BUILT;
}
