#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

struct FriendUserData;
struct PktMsgType;

// Somebody who can be asked to be a friend, or was asked.
class UIFriendListSlot : public FSlot {
  CLASS(UIFriendListSlot, FSlot)
 public:
  Part<AtlasSprite> kbgSpr;
  Part<TextureView> kUserTex;
  Part<TextLabel> kRankLabel, kNameLabel, kIDLabel;
  Part<PushButton> kAddBtn;
  Part<AtlasSprite> kAddBtnSpr;

  // Its button asks (addFlag) or takes the question back; delFlag: there is none.
  void UpdateSlot(const std::shared_ptr<FriendUserData>& friendUserData, bool addFlag, bool delFlag);
  void OnClick_AddBtn();

 private:
  void AddFriendAsk();
  void DelFriendAsk();
  void OnAckFriendAsk(int result, const PktMsgType* pktmsg);
  void OnAckFriendAskDel(int result, const PktMsgType* pktmsg);

  std::shared_ptr<FriendUserData> _friendUserData;
  bool _friendAddFlag = false;
};
DESCRIBE(UIFriendListSlot, kbgSpr, kUserTex, kRankLabel, kNameLabel, kIDLabel, kAddBtn, kAddBtnSpr)
OPERATIONS(UIFriendListSlot, OnClick_AddBtn)
