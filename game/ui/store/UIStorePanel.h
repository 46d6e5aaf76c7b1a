#pragma once
#include <vector>

#include "game/ui/store/StoreRows.h"
#include "game/ui/store/TimedWares.h"

// The lobby's store. Goods buy its wares; heroines and costumes that the player can use already lead to her instead.
class UIStorePanel : public FComponent, public StoreRowOwner {
  CLASS(UIStorePanel, FComponent)
 public:
  Part<FTab> kMainTab;
  Part<FList> _StoreListInstance, _StoreListSMInstance;  // heroines and costumes; everything else
  Part<FList> _EventStoreListInstance;                   // what an event's things buy
  Part<PushButton> kPaymentBtn, kCommercialBtn;          // what the law wants to be told, in Japan

  int MainTab() const { return kMainTab->kSelectTab; }
  bool OnClickTopBack();  // leaves a heroine's costumes, or says that the store may be left

  void OnClickSlot(const GameClientTable::StoreDisplayGoods::Param& ware) override;
  void OnClick_PaymentBtn();
  void OnClick_CommercialBtn();
  void OnClick_CashBtn();
  void OnClick_PackageBtn();

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

  bool OnMainTabSelect(int nSelect, SelectEvent type);
  void OpenWardrobe(int subcategory);
  void ChooseWares();
  void ShowTabs();
  FList& List();  // of the tab
  int WareCount() { return static_cast<int>(_wares.size()); }
  void FillBig(int index, UIStoreListSlot& slot);
  void FillSmall(int index, UIStoreListSlotSM& slot);
  void FillEvent(int index, UIEventStoreListSlot& slot);
  void OfferWearer();
  void Ask(const DisplayGoods& ware);

  std::vector<const DisplayGoods*> _wares;
  int _subcategory = -1;  // whose costumes are shown, -1 for none
};
DESCRIBE(UIStorePanel, kMainTab, _StoreListInstance, _StoreListSMInstance, _EventStoreListInstance, kPaymentBtn,
         kCommercialBtn)
OPERATIONS(UIStorePanel, OnClick_PaymentBtn, OnClick_CommercialBtn, OnClick_CashBtn, OnClick_PackageBtn)
