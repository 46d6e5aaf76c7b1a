#pragma once
#include "game/data/GameTable.h"
#include "game/data/RewardData.h"
#include "game/ui/framework/Screen.h"

// A kind of prize in an event's box, and how many are left of it.
class UIEventGachaRewardListSlot : public FSlot {
  CLASS(UIEventGachaRewardListSlot, FSlot)
 public:
  Part<TextLabel> kNameLabel, kStockLabel;
  Part<TextLabel> kcountLabel;  // left, and in a full box
  Part<AtlasSprite> kcountbgSpr;
  Part<SceneObject> kNormal, kRare;  // its frame
  Part<TextLabel> kRareLabel;
  Part<AtlasSprite> kBGSpr, kIconSpr;
  Part<TextureView> kIconTex;
  Part<AtlasSprite> kFrmGradeSpr, kSelSpr, kLockSpr, kNewSpr, kGradeSpr;
  Part<AtlasSprite> kInActiveSpr;  // none is left
  Part<TextLabel> kCountLabel;     // how much a single prize brings
  Part<TextLabel> kSortLabel;

  using Row = GameTable::EventResetReward::Param;
  void UpdateSlot(const Row* row, int itemCount, bool isTable);  // isTable: it shows a full box
  void SetSlotItem(bool isTable);
  void OnClick_ItemSlot();
  void OnClick_Slot() {}

 private:
  const Row* RewardData = nullptr;
  ::RewardData reward;
  int m_itemCount = 0;
};
DESCRIBE(UIEventGachaRewardListSlot, kNameLabel, kStockLabel, kcountLabel, kcountbgSpr, kNormal, kRare, kRareLabel,
         kBGSpr, kIconSpr, kIconTex, kFrmGradeSpr, kSelSpr, kLockSpr, kNewSpr, kGradeSpr, kInActiveSpr, kCountLabel,
         kSortLabel)
OPERATIONS(UIEventGachaRewardListSlot, OnClick_ItemSlot, OnClick_Slot)

// The prizes of an event's box at a step, in the order in which the account counts them.
std::vector<const GameTable::EventResetReward::Param*> PrizesOf(int event, int step);
