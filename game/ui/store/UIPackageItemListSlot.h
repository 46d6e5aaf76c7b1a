#pragma once
#include "game/data/GameTable.h"
#include "game/data/RewardData.h"
#include "game/ui/framework/Screen.h"

// What a package or a box holds, a thing each, with its name.
class UIPackageItemListSlot : public FSlot {
  CLASS(UIPackageItemListSlot, FSlot)
 public:
  Part<TextLabel> kTextLabel;
  Part<AtlasSprite> kItemBGSpr, kItemGoodsSpr;
  Part<TextureView> kItemIconTex;
  Part<AtlasSprite> kItemFrameSpr, kItemGradeSpr;
  Part<TextLabel> kItemCountLabel;

  void UpdateSlot(const GameTable::Random::Param& row);
  void OnClick_Slot();  // tells more of it, unless it is goods

 private:
  RewardData _rewarddata;
};
DESCRIBE(UIPackageItemListSlot, kTextLabel, kItemBGSpr, kItemGoodsSpr, kItemIconTex, kItemFrameSpr, kItemGradeSpr,
         kItemCountLabel)
OPERATIONS(UIPackageItemListSlot, OnClick_Slot)
