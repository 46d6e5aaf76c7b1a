#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

struct AchieveData;

// An achievement: what it asks for, how far it is, and what its present step brings.
class UIAchievementListSlot : public FSlot {
  CLASS(UIAchievementListSlot, FSlot)
 public:
  Part<AtlasSprite> kRewardIconSpr;
  Part<TextLabel> kRewardLabel, kTitleLabel, kDescLabel;
  Part<SceneObject> kPoint;
  Part<TextLabel> kPointLabel;
  Part<SceneObject> kGauge;  // makes room for the button
  Part<AtlasSprite> kGaugeSpr;
  Part<TextLabel> kGaugeLabel;
  Part<PushButton> kGetBtn;
  Part<AtlasSprite> kComplateSpr;

  void UpdateSlot(int index, const std::shared_ptr<AchieveData>& data);  // index -1: outside the list
  void OnClick_GetBtn();
  void OnClick_Slot() {}

 private:
  std::shared_ptr<AchieveData> _data;
};
DESCRIBE(UIAchievementListSlot, kRewardIconSpr, kRewardLabel, kTitleLabel, kDescLabel, kPoint, kPointLabel, kGauge,
         kGaugeSpr, kGaugeLabel, kGetBtn, kComplateSpr)
OPERATIONS(UIAchievementListSlot, OnClick_GetBtn, OnClick_Slot)
