#include "game/ui/missions/friends/UIFriendListSlot.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIFriendListSlot)

void UIFriendListSlot::UpdateSlot(const std::shared_ptr<FriendUserData>&, bool, bool) {
  NOT_BUILT;
}
void UIFriendListSlot::OnClick_AddBtn() {
  NOT_BUILT;
}
void UIFriendListSlot::AddFriendAsk() {
  NOT_BUILT;
}
void UIFriendListSlot::DelFriendAsk() {
  NOT_BUILT;
}
void UIFriendListSlot::OnAckFriendAsk(int, const PktMsgType*) {
  NOT_BUILT;
}
void UIFriendListSlot::OnAckFriendAskDel(int, const PktMsgType*) {
  NOT_BUILT;
}
