/*
 * Sells the things marked in the inventory panel, which stays the sole owner of the selection.
 * Offered reads kind, uids and count from the panel at each call, and both the list here and the
 * base class work from that. InitComponent has to find the panel first; without it the offer is
 * empty, of kind None, and the list has no rows.
 */
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/UISellPopupBase.h"

// Sells what was chosen in the inventory.
class UISellPopup : public UISellPopupBase {
  CLASS(UISellPopup, UISellPopupBase)
 public:
  Part<FList> _ItemListInstance;

  void OnCreated() override;
  void InitComponent() override;

 private:
  Sale Offered() const override;
  void OnSold(const Sale& sale) override;
  int _GetItemElementCount() { return static_cast<int>(Offered().uids.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot);
  Ref<UIItemPanel> _itempanel;
};
DESCRIBE(UISellPopup, _ItemListInstance)
REGISTER_CLASS(UISellPopup)

void UISellPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UISellPopup::_GetItemElementCount, &UISellPopup::_UpdateItemListSlot);
}

void UISellPopup::InitComponent() {
  _itempanel = _manager ? _manager->GetUI<UIItemPanel>("ItemPanel") : nullptr;
  _ItemListInstance->UpdateList(true);
}

UISellPopupBase::Sale UISellPopup::Offered() const {
  if (!_itempanel) return {};
  const bool isStack = _itempanel->TabType() == UIItemPanel::eTabType::TabType_ItemMat;
  // Only materials are sold by the stack; for the other tabs the count is 1 for each uid.
  return {_itempanel->TabType(), _itempanel->SelItemList(), isStack ? _itempanel->SellCount() : 1};
}

void UISellPopup::_UpdateItemListSlot(int index, UIItemListSlot& slot) {
  const Sale sale = Offered();
  if (const OwnedThing thing = OwnedThing::Find(sale.kind, sale.uids[index])) thing.show(slot, index, sale.count);
}

void UISellPopup::OnSold(const Sale&) {
  if (!_itempanel) return;
  _itempanel->InitComponent();
  _itempanel->Renewal(true);
  _itempanel->ReflashSellPopup();
}
