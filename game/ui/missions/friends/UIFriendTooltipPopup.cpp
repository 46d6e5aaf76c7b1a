#include "game/data/CommunityData.h"
#include "game/state/GameInfo.h"
#include "game/ui/missions/friends/UIFriendListSlot.h"

// A friend who has cleared a floor of the tower.
class UIFriendTooltipListSlot : public FSlot {
  CLASS(UIFriendTooltipListSlot, FSlot)
 public:
  Part<AtlasSprite> kbgSpr;
  Part<TextureView> kUserTex;
  Part<TextLabel> kRankLabel, kNameLabel, kIDLabel;
  Part<PushButton> kDetailBtn;
  Part<AtlasSprite> kDetailBtnSpr;

  void UpdateSlot(int index, const std::shared_ptr<FriendUserData>& user);
};
DESCRIBE(UIFriendTooltipListSlot, kbgSpr, kUserTex, kRankLabel, kNameLabel, kIDLabel, kDetailBtn, kDetailBtnSpr)
REGISTER_CLASS(UIFriendTooltipListSlot)

void UIFriendTooltipListSlot::UpdateSlot(int, const std::shared_ptr<FriendUserData>& user) {
  FriendLabels{*kUserTex, *kRankLabel, *kNameLabel, *kIDLabel}.Show(*user);
  kDetailBtn.Show(false);
}

// The friends who have cleared a floor of the tower. They appear when it has opened.
class UIFriendTooltipPopup : public FComponent {
  CLASS(UIFriendTooltipPopup, FComponent)
 public:
  Part<FList> _FriendList;
  Part<TextLabel> LbEmpty;

  void OnCreated() override;
  void InitComponent() override;
  void OnUIOpen() override;
  void OnAnimationEvent();
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  int FriendCount() { return static_cast<int>(ClearFriendList.size()); }
  void FillFriend(int index, UIFriendTooltipListSlot& slot) {
    slot.UpdateSlot(index, ClearFriendList[static_cast<std::size_t>(index)]);
  }

  std::vector<std::shared_ptr<FriendUserData>> ClearFriendList;
  int ChoiceStageID = 0;
};
DESCRIBE(UIFriendTooltipPopup, _FriendList, LbEmpty)
OPERATIONS(UIFriendTooltipPopup, OnAnimationEvent, OnClick_CloseBtn)
REGISTER_CLASS(UIFriendTooltipPopup)

void UIFriendTooltipPopup::OnCreated() {
  Base::OnCreated();
  _FriendList->Shows(this, &UIFriendTooltipPopup::FriendCount, &UIFriendTooltipPopup::FillFriend);
}

void UIFriendTooltipPopup::InitComponent() {
  ChoiceStageID = UIValue::Instance().GetValueOr(UIValue::EParamType::ArenaTowerChoiceStage, 0);
  ClearFriendList.clear();
  for (const auto& user : GameInfo::Instance().CommunityData().FriendList)
    if (user->ClearArenaTowerID >= ChoiceStageID) ClearFriendList.push_back(user);
  _FriendList.Show(false);
  LbEmpty.Show(false);
}

void UIFriendTooltipPopup::OnUIOpen() {
  Base::OnUIOpen();
  OnAnimationEvent();
}

void UIFriendTooltipPopup::OnAnimationEvent() {
  LbEmpty.Show(ClearFriendList.empty());
  _FriendList.Show(!ClearFriendList.empty());
  if (!ClearFriendList.empty()) _FriendList->UpdateList(true);
}
