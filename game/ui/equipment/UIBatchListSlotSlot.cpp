#include "game/ui/equipment/UIBatchListSlotSlot.h"

#include "engine/base/Log.h"
#include "game/data/BadgeData.h"

REGISTER_CLASS(UIBatchListSlotSlot)

void UIBatchListSlotSlot::UpdateSlot(int, int, const std::shared_ptr<BadgeData>&, eBadgeSlotType, eContentsPosKind,
                                     bool) {
  NOT_BUILT;
}
void UIBatchListSlotSlot::OnClick_Slot() {
  NOT_BUILT;
}
void UIBatchListSlotSlot::OnPressStart() {
  NOT_BUILT;
}
void UIBatchListSlotSlot::OnPressed() {
  NOT_BUILT;
}
void UIBatchListSlotSlot::OnPressing_Slot() {
  NOT_BUILT;
}
