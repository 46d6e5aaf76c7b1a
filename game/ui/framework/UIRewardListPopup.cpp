/*
 * Fills two reward popups, one with a list and a callback, the other with a single slot. InitPopup
 * stores the rewards, and the FList fetches them through the two methods bound in OnCreated, so
 * _rewardList has to be complete before UpdateList. Deactivating empties the list; OnClickClose
 * hands control on to the callback.
 */
#include "game/ui/framework/UIRewardListPopup.h"

#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UIRewardListPopup)
REGISTER_CLASS(UIRewardSpecialPopup)

void UIRewardListPopup::Plan(ScreenPlan& plan) const {
  plan.Cell("_RewardListInstance", "UIRewardListSlot").NoButton("OnClickClose").Size("_RewardListInstance", 900, 150);
}

void UIRewardListPopup::OnCreated() {
  Base::OnCreated();
  _RewardListInstance->Shows(this, &UIRewardListPopup::_GetRewardElementCount,
                             &UIRewardListPopup::_UpdateRewardListSlot);
}

void UIRewardListPopup::OnEnabled() {
  Base::OnEnabled();
  kRootObj->SetLocalScale(Vec3::One());
}

void UIRewardListPopup::InitPopup(const std::string& Title, const std::string& Msg,
                                  const std::vector<RewardData>& rewards, OnMessageRewardCallBack callback) {
  constexpr std::size_t kFitsTheView = 7;
  _callback = std::move(callback);
  // Appends: a call while the popup is open adds to the rewards already listed, but title, text
  // and callback are replaced.
  _rewardList.insert(_rewardList.end(), rewards.begin(), rewards.end());
  FLocalizeString::SetLabel(kTitleLabel, Title);
  FLocalizeString::SetLabel(kTextLabel, Msg);
  _RewardListInstance->SetListInactive();
  // The whole list counts, not just the new rewards: 7 are centred, 8 start at the left.
  _RewardListInstance->ScrollView->contentAlign = _rewardList.size() <= kFitsTheView ? Pivot::Center : Pivot::Left;
  _RewardListInstance->UpdateList(true);
}

void UIRewardListPopup::_UpdateRewardListSlot(int index, UIRewardListSlot& slot) {
  // The slot copies the reward, so it doesn't matter that a growing vector moves its elements.
  slot.UpdateSlot(&_rewardList[index], false, false);
}

void UIRewardListPopup::OnUIOpen() {
  Base::OnUIOpen();
  _RewardListInstance->mPanel->alpha = 1;
}

// However it closes, what it listed doesn't come again.
void UIRewardListPopup::SetUIActive(bool bActive, bool bAnimation) {
  if (!bActive) _rewardList.clear();
  Base::SetUIActive(bActive, bAnimation);
}

void UIRewardListPopup::OnClickClose() {
  if (IsPlayAnimtion()) return;
  // Taken out before closing, so it runs once, and a callback that calls InitPopup can store its
  // successor.
  const auto callback = std::exchange(_callback, {});
  Base::OnClickClose();
  if (callback) callback();  // may show the next rewards
}

void UIRewardSpecialPopup::InitPopup(const std::string& Title, const std::string& Msg, const RewardData& reward) {
  FLocalizeString::SetLabel(kTitleLabel, Title);
  FLocalizeString::SetLabel(kTextLabel, Msg);
  kRewardListSlot->UpdateSlot(&reward, false, false);
}

void UIRewardSpecialPopup::OnClickClose() {
  if (IsPlayAnimtion()) return;
  // Others read this shared list as the last rewards, so they must do so before this popup closes.
  GameInfo::Instance().RewardList().clear();
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->HideUI("RewardSpecialPopup", false);
}
