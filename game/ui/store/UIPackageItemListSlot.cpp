#include "game/ui/store/UIPackageItemListSlot.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIPackageItemListSlot)

void UIPackageItemListSlot::UpdateSlot(const GameTable::Random::Param&) {
  NOT_BUILT;
}
void UIPackageItemListSlot::OnClick_Slot() {
  NOT_BUILT;
}
