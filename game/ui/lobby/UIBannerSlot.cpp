#include "game/ui/lobby/UIBannerSlot.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIBannerSlot)

void UIBannerSlot::UpdateSlot(ePosType, int, const BannerData&) {
  NOT_BUILT;
}
void UIBannerSlot::OnClick_Slot() {
  NOT_BUILT;
}
