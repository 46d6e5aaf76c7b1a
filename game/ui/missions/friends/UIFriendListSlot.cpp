#include "game/ui/missions/friends/UIFriendListSlot.h"

#include <algorithm>

#include "game/data/CommunityData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

REGISTER_CLASS(UIFriendListSlot)

using Users = RecordList<FriendUserData>;

void FriendLabels::Show(const FriendUserData& user, const char* idFormat) const {
  mark.texture = GameSupport::GetUserMarkIconTexture(user.UserMark);
  FLocalizeString::SetLabel(&rank, +eTEXTID::RANK_TXT_NOW_LV, {user.Rank});
  FLocalizeString::SetLabel(&name, user.NickName);
  FLocalizeString::SetLabel(&id, idFormat,
                            {user.UUID, GameSupport::GetFriendLastConnectTimeString(user.LastConnectTime)});
}

void RenewFriends() {
  NotificationManager::Instance().CheckALLFriend();
  if (LobbyUIManager* lobby = LobbyUIManager::Instance(); lobby && lobby->IsActiveUI("FriendPopup"))
    lobby->Renewal("FriendPopup");
}

static bool Knows(const Users& users, std::int64_t uuid) {
  return std::ranges::any_of(users, [uuid](const auto& user) { return user->UUID == uuid; });
}

bool IsFriend(std::int64_t uuid) {
  return Knows(GameInfo::Instance().CommunityData().FriendList, uuid);
}

void UIFriendListSlot::UpdateSlot(const std::shared_ptr<FriendUserData>& friendUserData, bool addFlag, bool delFlag) {
  _friendUserData = friendUserData;
  _friendAddFlag = addFlag;
  if (!friendUserData) return;
  FriendLabels{*kUserTex, *kRankLabel, *kNameLabel, *kIDLabel}.Show(*friendUserData);
  kAddBtn.Show(!delFlag);
  kAddBtnSpr->object().SetLocalRotation(Euler({0, 0, addFlag ? 45.0f : 0.0f}));
}

void UIFriendListSlot::OnClick_AddBtn() {
  if (!_friendUserData) return;
  if (_friendAddFlag)
    AddFriendAsk();
  else
    DelFriendAsk();
}

void UIFriendListSlot::AddFriendAsk() {
  constexpr int kNoMoreRequests = 3180, kListIsFull = 3181, kAreFriends = 3182, kHasBeenAsked = 3183, kHasAsked = 3184;
  const CommunityData& community = GameInfo::Instance().CommunityData();
  const GameConfig& config = Tables::Config();
  const std::int64_t uuid = _friendUserData->UUID;
  if (std::ssize(community.FriendToAskList) >= config.FriendAskMaxNumber) return Toast(kNoMoreRequests);
  if (std::ssize(community.FriendList) >= config.FriendAddMaxNumber) return Toast(kListIsFull);
  if (IsFriend(uuid)) return Toast(kAreFriends);
  if (Knows(community.FriendToAskList, uuid)) return Toast(kHasBeenAsked);
  if (Knows(community.FriendAskFromUserList, uuid)) return Toast(kHasAsked);
  GameInfo::Instance().Send_ReqFriendAsk(uuid, Bound(this, &UIFriendListSlot::OnAckFriendAsk));
}

void UIFriendListSlot::DelFriendAsk() {
  _asked = _friendUserData->UUID;
  GameInfo::Instance().Send_ReqFriendAskDel({_asked}, Bound(this, &UIFriendListSlot::OnAckFriendAskDel));
}

void UIFriendListSlot::OnAckFriendAsk(int result, const PktMsgType*) {
  if (result == 0 && ParentGO) RenewFriends();
}

void UIFriendListSlot::OnAckFriendAskDel(int result, const PktMsgType*) {
  if (result != 0 || !ParentGO) return;
  Users& asked = GameInfo::Instance().CommunityData().FriendToAskList;
  const auto found = std::ranges::find(asked, _asked, [](const auto& user) { return user->UUID; });
  if (found != asked.end()) asked.erase(found);
  RenewFriends();
}
