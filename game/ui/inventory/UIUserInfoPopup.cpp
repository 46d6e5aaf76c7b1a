#include "game/ui/inventory/UIUserInfoPopup.h"

#include "engine/base/Log.h"

void UIUserInfoPopup::SeleteMainChar(std::int64_t) {
  NOT_BUILT;
}
void UIUserInfoPopup::OnClick_GetBtn(int) {
  NOT_BUILT;
}
