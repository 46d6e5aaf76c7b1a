#include "game/ui/store/StoreRows.h"

#include "engine/base/Log.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/Tables.h"

REGISTER_CLASS(UIStoreListSlot)
REGISTER_CLASS(UIStoreListSlotSM)
REGISTER_CLASS(UIStoreMonthlySlot)

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

static void TellOwner(const FSlot& row, const DisplayGoods* ware) {
  auto* owner = row.ParentGO && ware ? row.ParentGO->Own<StoreRowOwner>() : nullptr;
  if (owner) owner->OnClickSlot(*ware);
}

void UIStoreListSlot::UpdateSlot(const DisplayGoods& ware) {
  NOT_BUILT;
  _ware = &ware;
}
void UIStoreListSlot::OnClick_Slot() {
  TellOwner(*this, _ware);
}

void UIStoreListSlotSM::UpdateSlot(const DisplayGoods& ware, UIItemListSlot::ePosType) {
  NOT_BUILT;
  _ware = &ware;
}
const GameTable::Store::Param* UIStoreListSlotSM::StoreTable() const {
  return _ware ? Tables::Game().FindStore(_ware->StoreID) : nullptr;
}
void UIStoreListSlotSM::OnClick_Slot() {
  TellOwner(*this, _ware);
}

void UIStoreMonthlySlot::UpdateSlot(const DisplayGoods&) {
  NOT_BUILT;
}
