#pragma once
#include "engine/base/DateTime.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIRewardListSlot.h"

// Rows of what is sold for a time, or so many times. They sell by themselves.
class UITimedWareSlot : public FSlot {
  CLASS(UITimedWareSlot, FSlot)
 public:
  Part<UIRewardListSlot> kRewardListSlot;
  Part<TextLabel> kNameLabel;
  Part<TextLabel> kCountLabel;  // wish points that it costs
  Part<AtlasSprite> kIconSpr;   // their sign
  Part<AtlasSprite> kLimitedSpr;
  Part<AtlasSprite> kDimdSpr;  // it is sold out
  Part<TextLabel> kDimdLabel;
  Part<TextLabel> kDateLabel;
  Part<SceneObject> kLimitedObj;  // how often it can be bought
  Part<TextLabel> kLimitedLabel;

  void OnClick_Slot();

 protected:
  virtual FComponent::ePOPUPGOODSTYPE Goods() const = 0;  // the bar above the question
  virtual void OnBought() = 0;
  void ShowProduct(const GameTable::Store::Param& product);
  bool ShowTimesLeft(int storeid);  // false when it is sold out
  void ShowEnd(DateTime end);
  void ShowWish(const GameTable::Store::Param* product, UIGoodsUnit& price);

  const GameTable::Store::Param* _storeData = nullptr;
  const GameClientTable::StoreDisplayGoods::Param* _displayData = nullptr;
};
DESCRIBE(UITimedWareSlot, kRewardListSlot, kNameLabel, kCountLabel, kIconSpr, kLimitedSpr, kDimdSpr, kDimdLabel,
         kDateLabel, kLimitedObj, kLimitedLabel)
OPERATIONS(UITimedWareSlot, OnClick_Slot)

// What the points of draws buy, for goods besides.
class UIDesireShopListSlot : public UITimedWareSlot {
  CLASS(UIDesireShopListSlot, UITimedWareSlot)
 public:
  Part<UIGoodsUnit> kGoodsUnit;

  void UpdateSlot(const GameTable::Store::Param* product) { ShowWish(product, *kGoodsUnit); }

 private:
  FComponent::ePOPUPGOODSTYPE Goods() const override { return FComponent::ePOPUPGOODSTYPE::DESIREPOINT_NONE_BTN; }
  void OnBought() override;
};
DESCRIBE(UIDesireShopListSlot, kGoodsUnit)

// What an event's things buy. A sale may come back after a time.
class UIEventStoreListSlot : public UITimedWareSlot {
  CLASS(UIEventStoreListSlot, UITimedWareSlot)
 public:
  Part<UIGoodsUnit> kBasicGoodsUnit;
  Part<SceneObject> kDiscountObj;
  Part<UIGoodsUnit> kDiscountGoodsUnit;
  Part<TextLabel> kDiscountRateLabel, kDiscountOriginValueLabel;
  Part<SceneObject> kDiscountRedLineObj;
  Part<SceneObject> kRemainTimeObj;  // until the next sale
  Part<TextLabel> kRemainTimeLabel;

  void UpdateSlot(const GameClientTable::StoreDisplayGoods::Param& ware);
  void UpdateSlot(const GameTable::Store::Param* product) { ShowWish(product, *kBasicGoodsUnit); }
  void OnFixedStep() override;

 private:
  FComponent::ePOPUPGOODSTYPE Goods() const override { return FComponent::ePOPUPGOODSTYPE::EVENTSTORE_POINT; }
  void OnBought() override;
  void ShowPrice(const GameTable::Store::Param& product);

  DateTime RemainTime;  // of the next sale, none while one runs
};
DESCRIBE(UIEventStoreListSlot, kBasicGoodsUnit, kDiscountObj, kDiscountGoodsUnit, kDiscountRateLabel,
         kDiscountOriginValueLabel, kDiscountRedLineObj, kRemainTimeObj, kRemainTimeLabel)
