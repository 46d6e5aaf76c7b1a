/*
 * Declares a popup for a list of rewards and one for a single reward. In both, the close button
 * goes through the overridden OnClickClose, which ignores taps while an animation plays.
 */
#pragma once
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/UIRewardListSlot.h"

// Tells what the player got.
class UIRewardListPopup : public FComponent {
  CLASS(UIRewardListPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel, kTextLabel;
  Part<SceneObject> kRootObj;
  Part<FList> _RewardListInstance;

  void InitPopup(const std::string& Title, const std::string& Msg, const std::vector<RewardData>& rewards,
                 OnMessageRewardCallBack callback);
  void OnClick_CloseBtn() { OnClickClose(); }

  void Plan(ScreenPlan& plan) const override;
  void OnCreated() override;
  void OnEnabled() override;
  void SetUIActive(bool bActive, bool bAnimation) override;
  void OnUIOpen() override;
  void OnClickClose() override;

 private:
  // index must be below _GetRewardElementCount; it goes into _rewardList unchecked.
  void _UpdateRewardListSlot(int index, UIRewardListSlot& slot);
  int _GetRewardElementCount() { return static_cast<int>(_rewardList.size()); }

  // Backs the list view, so a change shows only after UpdateList. Emptied whenever the popup is
  // deactivated.
  std::vector<RewardData> _rewardList;
  // May be empty. Runs after the popup has closed, and is given up by then.
  OnMessageRewardCallBack _callback;
};
DESCRIBE(UIRewardListPopup, kTitleLabel, kTextLabel, kRootObj, _RewardListInstance)
OPERATIONS(UIRewardListPopup, OnClick_CloseBtn)

// Tells of one special thing.
class UIRewardSpecialPopup : public FComponent {
  CLASS(UIRewardSpecialPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel, kTextLabel;
  Part<UIRewardListSlot> kRewardListSlot;

  // The slot keeps its own copy, so a temporary reward will do.
  void InitPopup(const std::string& Title, const std::string& Msg, const RewardData& reward);
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnClickClose() override;
};
DESCRIBE(UIRewardSpecialPopup, kTitleLabel, kTextLabel, kRewardListSlot)
OPERATIONS(UIRewardSpecialPopup, OnClick_CloseBtn)
