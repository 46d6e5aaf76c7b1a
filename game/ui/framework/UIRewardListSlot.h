#pragma once
#include <optional>

#include "game/data/RewardData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"

class UIRewardListSlot;

// A screen that has its own answer to a tap on its rewards.
class RewardSlotOwner {
 public:
  virtual ~RewardSlotOwner() = default;
  virtual void OnClick_Slot(const RewardData& reward, UIRewardListSlot& slot) = 0;
  virtual bool AnswersAll() const { return true; }  // goods too, and slots that open no popup
};

// One reward, in lists of every kind.
class UIRewardListSlot : public FSlot {
  CLASS(UIRewardListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr;
  Part<TextureView> kIconTex;
  Part<AtlasSprite> kFrmGradeSpr, kSelSpr, kGradeSpr;
  Part<TextLabel> kCountLabel;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<AtlasSprite> kInactiveSpr;

  void UpdateSlot(const RewardData* rewardData, bool bshowpopup, bool binactive);
  void IsInActive(bool binactive) { kInactiveSpr.Show(binactive); }
  void OnClick_Slot();

 private:
  std::optional<RewardData> _rewarddata;
  bool _showpopup = false;  // a tap tells more of it
};
DESCRIBE(UIRewardListSlot, kBGSpr, kIconTex, kFrmGradeSpr, kSelSpr, kGradeSpr, kCountLabel, kGoodsUnit, kInactiveSpr)
OPERATIONS(UIRewardListSlot, OnClick_Slot)
