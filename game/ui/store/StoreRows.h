#pragma once
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"

// The rows in which stores show their wares: rows of StoreDisplayGoodss.

// A screen that answers when one of its rows is tapped. It is their ParentGO.
class StoreRowOwner {
 public:
  virtual ~StoreRowOwner() = default;
  virtual void OnClickSlot(const GameClientTable::StoreDisplayGoods::Param& ware) = 0;
};

// Heroines and costumes.
class UIStoreListSlot : public FSlot {
  CLASS(UIStoreListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr, kBGDisSpr;  // of what can be bought, and of what the player has
  Part<TextLabel> kTitleLabel;
  Part<TextureView> kIconTex;
  Part<TextLabel> kSaleValueLabel;  // the full price, on a plate that is seen during a sale
  Part<SceneObject> kNew;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<AtlasSprite> kGoodsUnitBGSpr;
  Part<SceneObject> kSaleMark, kGetGO;  // on sale; the player has it
  Part<SceneObject> kOpen;
  Part<TextLabel> kOpenDateLabel;
  Part<SceneObject> kLimitedDate;
  Part<TextLabel> kDateLabel;

  void UpdateSlot(const GameClientTable::StoreDisplayGoods::Param& ware);
  void ShowSaleMark(bool isShow) { kSaleMark.Show(isShow); }
  void OnClick_Slot();

 private:
  static bool IsOwned(const GameClientTable::StoreDisplayGoods::Param& ware, const GameTable::Store::Param& product);
  void ShowPrice(const GameTable::Store::Param* product);  // none: it isn't for sale
  void ShowDate(const GameClientTable::StoreDisplayGoods::Param& ware);

  const GameClientTable::StoreDisplayGoods::Param* _ware = nullptr;
};
DESCRIBE(UIStoreListSlot, kBGSpr, kBGDisSpr, kTitleLabel, kIconTex, kSaleValueLabel, kNew, kGoodsUnit, kGoodsUnitBGSpr,
         kSaleMark, kGetGO, kOpen, kOpenDateLabel, kLimitedDate, kDateLabel)
OPERATIONS(UIStoreListSlot, OnClick_Slot)

// Everything else, what is sold for money included.
class UIStoreListSlotSM : public FSlot, public ItemSlotOwner {
  CLASS(UIStoreListSlotSM, FSlot)
 public:
  Part<TextureView> kIconTex;
  Part<UIItemListSlot> kItemListSlot;  // in its place for what the inventory can show
  Part<TextLabel> kTitleLabel, kCountLabel, kDescLabel;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<SceneObject> kNew;

  // The position decides what a tap on the item does: Store and ArenaStore tell more of it, Info does nothing.
  void UpdateSlot(const GameClientTable::StoreDisplayGoods::Param& ware, UIItemListSlot::ePosType type);
  const GameTable::Store::Param* StoreTable() const;  // what it sells, or none
  std::optional<RewardData> Offered(const UIItemListSlot&) const override;
  void OnClick_Row();

 private:
  bool ShowThing(const GameTable::Store::Param& product, UIItemListSlot::ePosType type);
  void ShowPrice(const GameTable::Store::Param& product);

  const GameClientTable::StoreDisplayGoods::Param* _ware = nullptr;
};
DESCRIBE(UIStoreListSlotSM, kIconTex, kItemListSlot, kTitleLabel, kCountLabel, kDescLabel, kGoodsUnit, kNew)
OPERATIONS(UIStoreListSlotSM, OnClick_Row)

// A pack that pays each day for a month.
class UIStoreMonthlySlot : public FSlot {
  CLASS(UIStoreMonthlySlot, FSlot)
 public:
  Part<AtlasSprite> kbgSpr;
  Part<TextureView> kTex;
  Part<TextLabel> kInstantlyDesc, kDailyDesc, kTotalDesc;  // amounts

  void UpdateSlot(const GameClientTable::StoreDisplayGoods::Param& ware);
};
DESCRIBE(UIStoreMonthlySlot, kbgSpr, kTex, kInstantlyDesc, kDailyDesc, kTotalDesc)
