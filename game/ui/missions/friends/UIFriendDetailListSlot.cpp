#include "game/ui/missions/friends/UIFriendDetailListSlot.h"

#include "game/data/CommunityData.h"
#include "game/data/GameConfig.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/friends/FriendConfirmPopup.h"
#include "game/ui/missions/friends/UIFriendListSlot.h"

REGISTER_CLASS(UIFriendDetailListSlot)

using eFriendFlag = FriendUserData::eFriendFlag;

void UIFriendDetailListSlot::OnCreated() {
  Base::OnCreated();
  kRoomToggle->EventCallBack = Bound(this, &UIFriendDetailListSlot::OnRoomToggle);
}

// A round button that is on or off.
static void Enable(const Part<PushButton>& button, bool enabled, const char* look) {
  button->SwitchOn(enabled);
  if (auto* sprite = button->Own<AtlasSprite>()) sprite->sprite = enabled ? look : "btn_Base_circle_s_off";
}

void UIFriendDetailListSlot::UpdateSlot(const std::shared_ptr<FriendUserData>& friendUserData, bool useFriend) {
  _friendUserData = friendUserData;
  if (!friendUserData) return;
  const FriendUserData& user = *friendUserData;
  FriendLabels{*kUserTex, *kRankLabel, *kNameLabel, *kIDLabel}.Show(user, "ID : {0} {1}");
  for (const auto& button : {kDeleteBtn, kAddBtn}) button.Show(!useFriend);
  for (const auto& button : {kUseFriendDelteBtn, kUseFriendGotoRoom, kUseFriendReciveBtn, BtnPVP})
    button.Show(useFriend);
  kRoomToggle.Show(useFriend);
  SprDisablePVP.Show(!user.HasArenaInfo);
  if (!useFriend) return;
  kRoomToggle->SetToggle(user.FriendRoomFlagWithMyRoom ? 1 : 0, SelectEvent::Code);
  Enable(kUseFriendReciveBtn, user.FriendPointTakeFlag, "btn_Base_circle_s_yellow");
  kUseFriendReciveIconSpr->sprite = user.FriendPointTakeFlag ? "ico_FPRecive" : "ico_FPRecive_dis";
  Enable(kUseFriendGotoRoom, !user.FriendRoomFlagWithFriendRoom, "btn_Base_circle_s");
}

// ---- Who asks

void UIFriendDetailListSlot::OnClick_AddBtn() {
  constexpr int kListIsFull = 3181, kAreFriends = 3182;
  if (!_friendUserData) return;
  if (std::ssize(GameInfo::Instance().CommunityData().FriendList) >= Tables::Config().FriendAddMaxNumber)
    return Toast(kListIsFull);
  if (!IsFriend(_friendUserData->UUID)) return Answer(true);
  Toast(kAreFriends);
  RenewFriends();
}

void UIFriendDetailListSlot::Answer(bool accept) {
  if (_friendUserData)
    GameInfo::Instance().Send_ReqFriendAnswer(_friendUserData->UUID, accept,
                                              Bound(this, &UIFriendDetailListSlot::OnAckFriendAsk));
}

void UIFriendDetailListSlot::OnAckFriendAsk(int result, const PktMsgType*) {
  if (result == 0 && ParentGO) RenewFriends();
}

// ---- Friends

void UIFriendDetailListSlot::OnClick_UseFriendDeleteBtn() {
  FriendConfirmPopup::ShowFriendConfirmPopup(_friendUserData);
}

void UIFriendDetailListSlot::OnClick_UseFriendReciveBtn() {
  _asked = _friendUserData;
  if (_asked)
    GameInfo::Instance().Send_ReqFriendPointTake({_asked->UUID},
                                                 Bound(this, &UIFriendDetailListSlot::OnAckFriendPointTake));
}

void UIFriendDetailListSlot::OnAckFriendPointTake(int result, const PktMsgType*) {
  if (result != 0 || !ParentGO) return;
  _asked->UpdateBitFlag(+eFriendFlag::TAKE_FP, false);
  RenewFriends();
}

// The toggle follows the reply: a refusal leaves it where it was.
bool UIFriendDetailListSlot::OnRoomToggle(int, SelectEvent type) {
  if (type == SelectEvent::Code) return true;
  _asked = _friendUserData;
  if (type == SelectEvent::Click && _asked)
    GameInfo::Instance().Send_ReqFriendRoomVisitFlag({_asked->UUID}, _asked->FriendRoomFlagWithMyRoom,
                                                     Bound(this, &UIFriendDetailListSlot::OnAckFriendRoomVisitFlag));
  return false;
}

void UIFriendDetailListSlot::OnAckFriendRoomVisitFlag(int result, const PktMsgType* reply) {
  constexpr int kMayVisit = 3198, kMayNotVisit = 3199;
  const auto* flag = dynamic_cast<const PktInfoFriendRoomFlag*>(reply);
  if (result != 0 || !flag) return;
  _asked->UpdateBitFlag(+eFriendFlag::MY_ROOM_VISIT, !flag->accept_);
  Toast(flag->accept_ ? kMayVisit : kMayNotVisit, {_asked->NickName});
  RenewFriends();
}

void UIFriendDetailListSlot::OnClick_UseFriendGotoRoom() {
  if (!_friendUserData) return;
  _asked = _friendUserData;
  GameInfo& info = GameInfo::Instance();
  if (info.FriendRoomSaveUserUUID == _friendUserData->UUID) return OnAckFriendRoomInfoGet(0, nullptr);
  info.Send_ReqFriendRoomInfoGet(*_friendUserData, Bound(this, &UIFriendDetailListSlot::OnAckFriendRoomInfoGet));
}

void UIFriendDetailListSlot::OnAckFriendRoomInfoGet(int result, const PktMsgType*) {
  if (result != 0) return;
  GameInfo& info = GameInfo::Instance();
  if (!info.FriendRoomSlotData().TableData) return Toast(Refusal::kNotThereYet);  // she has none, or an unknown one
  info.FriendRoomUserUUID = info.FriendRoomSaveUserUUID = _asked->UUID;
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->HideUI("FriendPopup", true);
  Lobby::Instance().MoveToRoom(info.FriendRoomSlotData().TableID);
}

void UIFriendDetailListSlot::OnBtnPVP() {
  if (!_friendUserData || GameSupport::IsLockArena()) return;
  GameInfo::Instance().Send_ReqCommunityUserArenaInfoGet(GameInfo::eCommunityUserInfoGetType::ARENA,
                                                         {static_cast<std::uint64_t>(_friendUserData->UUID)},
                                                         Bound(this, &UIFriendDetailListSlot::OnFriendPVP));
}

void UIFriendDetailListSlot::OnFriendPVP(int result, const PktMsgType* reply) {
  if (result != 0) return;
  const auto* teams = dynamic_cast<const PktInfoCommuUserArenaInfoAck*>(reply);
  if (teams && teams->infos_.empty()) return Toast(Refusal::kNotNow);  // she has no team yet
  UIValue::Instance().SetValue(UIValue::EParamType::IsFriendPVP, true);
  OpenScreen("ArenaBattleConfirmPopup");
}
