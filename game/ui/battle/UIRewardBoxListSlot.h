#pragma once
#include "game/data/RewardData.h"
#include "game/ui/framework/UIItemListSlot.h"

// Lets a closed box grow out of sight and the thing in it grow into view.
class UIRewardBoxOpen : public Component {
  CLASS(UIRewardBoxOpen, Component)
 public:
  Part<ScaleTween> boxScale, slotScale;
  float Opendelay = 0.2f;  // seconds until the box is gone

  void OpenBox();
  void CloseBox() { object().SwitchOn(false); }
  void OnEnabled() override;
};
DESCRIBE(UIRewardBoxOpen, boxScale, slotScale, Opendelay)

// A reward in its box.
class UIRewardBoxListSlot : public FSlot {
  CLASS(UIRewardBoxListSlot, FSlot)
 public:
  Part<AtlasSprite> kBoxSpr, kHeartSpr, kMonthSpr;
  Part<UIItemListSlot> kItemListSlot;
  Part<UIRewardBoxOpen> kOpen;

  void UpdateSlot(int index, int boxtype, const RewardData* rewarddata);
  void Open();
  bool IsOpen() const { return _bopen; }
  void OnClick_Slot() {}

 private:
  void FillItem();
  int _index = 0;
  RewardData _rewarddata;
  bool _bopen = false;
};
DESCRIBE(UIRewardBoxListSlot, kBoxSpr, kHeartSpr, kMonthSpr, kItemListSlot, kOpen)
OPERATIONS(UIRewardBoxListSlot, OnClick_Slot)
