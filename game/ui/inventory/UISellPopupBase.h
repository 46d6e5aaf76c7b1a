#pragma once
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/inventory/OwnedThing.h"

// Sells things of one kind, and asks first when it would be a pity.
class UISellPopupBase : public FComponent {
  CLASS(UISellPopupBase, FComponent)
 public:
  Part<TextLabel> kNameLabel;
  Part<UIGoodsUnit> kPointUnit, kGoldUnit;  // what they bring

  void OnClick_CancleBtn() { OnClickClose(); }
  void OnClick_SellBtn();

  void Renewal(bool bChildren) override;

 protected:
  struct Sale {
    OwnedThing::Kind kind = OwnedThing::Kind::TabType_None;
    OwnedThing::Uids uids;
    int count = 1;  // of a stack
  };
  virtual Sale Offered() const = 0;
  virtual void OnSold(const Sale& sale) = 0;  // fills anew what showed them

 private:
  void SellItemList();
  void OnNetSell(const Sale& sale);
  void ShowSellMessage(OwnedThing::Kind kind);
  std::int64_t _receiveGold = 0;
};
DESCRIBE(UISellPopupBase, kNameLabel, kPointUnit, kGoldUnit)
OPERATIONS(UISellPopupBase, OnClick_CancleBtn, OnClick_SellBtn)
