#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

struct FriendUserData;
struct PktMsgType;

// Who somebody is, on all rows of friends: mark, rank, name, id and when they were last here.
struct FriendLabels {
  TextureView& mark;
  TextLabel &rank, &name, &id;
  void Show(const FriendUserData& user, const char* idFormat = "ID : {0}\n{1}") const;
};

// Somebody who can be asked to be a friend, or was asked.
class UIFriendListSlot : public FSlot {
  CLASS(UIFriendListSlot, FSlot)
 public:
  Part<AtlasSprite> kbgSpr;
  Part<TextureView> kUserTex;
  Part<TextLabel> kRankLabel, kNameLabel, kIDLabel;
  Part<PushButton> kAddBtn;
  Part<AtlasSprite> kAddBtnSpr;  // a cross; turned, it is a plus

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
  std::int64_t _asked = 0;  // whose question is taken back: the row may show another one by now
};
DESCRIBE(UIFriendListSlot, kbgSpr, kUserTex, kRankLabel, kNameLabel, kIDLabel, kAddBtn, kAddBtnSpr)
OPERATIONS(UIFriendListSlot, OnClick_AddBtn)

void RenewFriends();  // the marks, and the popup of the friends if it is open
bool IsFriend(std::int64_t uuid);
