#include "game/ui/missions/friends/FriendConfirmPopup.h"

#include "game/app/AppMgr.h"
#include "game/data/CommunityData.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/friends/UIFriendListSlot.h"

class UIFriendConfirmPopup : public FComponent {
  CLASS(UIFriendConfirmPopup, FComponent)
 public:
  Part<PushButton> kYesBtn, kNoBtn;
  Part<UIFriendListSlot> kFriendListSlot;

  void InitFriendConfirmPopup(const std::shared_ptr<FriendUserData>& friendUserData);
  void OnDisabled() override;
  void OnClick_YesBtn();
  void OnClick_NoBtn();
  void OnClick_BGBtn() {}

 private:
  void OnAckFriendKick(int result, const PktMsgType* reply);

  std::shared_ptr<FriendUserData> _friendUserData;
};
DESCRIBE(UIFriendConfirmPopup, kYesBtn, kNoBtn, kFriendListSlot)
OPERATIONS(UIFriendConfirmPopup, OnClick_YesBtn, OnClick_NoBtn, OnClick_BGBtn)
REGISTER_CLASS(UIFriendConfirmPopup)

UIFriendConfirmPopup* FriendConfirmPopup::GetFriendConfirmPopup() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  const bool inLobby = AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby;
  return lobby && inLobby ? dynamic_cast<UIFriendConfirmPopup*>(lobby->GetUI("FriendConfirmPopup")) : nullptr;
}

void FriendConfirmPopup::ShowFriendConfirmPopup(const std::shared_ptr<FriendUserData>& friendUserData) {
  UIFriendConfirmPopup* popup = GetFriendConfirmPopup();
  if (!popup) return;
  popup->InitFriendConfirmPopup(friendUserData);
  OpenScreen("FriendConfirmPopup");
}

void UIFriendConfirmPopup::InitFriendConfirmPopup(const std::shared_ptr<FriendUserData>& friendUserData) {
  _friendUserData = friendUserData;
  kFriendListSlot->UpdateSlot(friendUserData, false, true);
}

void UIFriendConfirmPopup::OnDisabled() {
  Base::OnDisabled();
  _friendUserData = nullptr;
}

void UIFriendConfirmPopup::OnClick_YesBtn() {
  if (!bClose() && _friendUserData)
    GameInfo::Instance().Send_ReqFriendKick(_friendUserData->UUID, Bound(this, &UIFriendConfirmPopup::OnAckFriendKick));
}

void UIFriendConfirmPopup::OnAckFriendKick(int result, const PktMsgType*) {
  if (result != 0) return;
  RenewFriends();
  OnClickClose();
}

void UIFriendConfirmPopup::OnClick_NoBtn() {
  if (_friendUserData) OnClickClose();
}
