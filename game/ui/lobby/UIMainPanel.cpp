#include "game/ui/lobby/UIMainPanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIMainPanel)

bool UIMainPanel::ReceiptChackFlag() {
  NOT_BUILT;
  return false;
}
void UIMainPanel::OnClick_FacilityBtn(int) {
  NOT_BUILT;
}
