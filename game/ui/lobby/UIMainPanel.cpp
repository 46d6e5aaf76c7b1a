#include "game/ui/lobby/UIMainPanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIMainPanel)

void UIMainPanel::OnClick_FacilityBtn(int) {
  NOT_BUILT;
}
