#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

struct FriendUserData;
struct PktMsgType;

// A friend, and all that can be done with one; or somebody who asks to be one.
class UIFriendDetailListSlot : public FSlot {
  CLASS(UIFriendDetailListSlot, FSlot)
 public:
  NESTED_ENUM(eFriendRoomVisit, std::int32_t, FRIEND_ROOM_ON, FRIEND_ROOM_OFF, _MAX_)

  Part<AtlasSprite> kbgSpr;
  Part<TextureView> kUserTex;
  Part<TextLabel> kRankLabel, kNameLabel, kIDLabel;
  Part<PushButton> kDeleteBtn, kAddBtn;  // the answers
  Part<FToggle> kRoomToggle;             // whether the friend may visit the player's room
  Part<PushButton> kUseFriendDelteBtn, kUseFriendGotoRoom, kUseFriendReciveBtn;
  Part<AtlasSprite> kUseFriendReciveIconSpr;
  Part<PushButton> BtnPVP;
  Part<AtlasSprite> SprDisablePVP;

  void UpdateSlot(const std::shared_ptr<FriendUserData>& friendUserData, bool useFriend);
  void OnCreated() override;

  void OnClick_AddBtn();
  void OnClick_DeleteBtn() { Answer(false); }
  void OnClick_UseFriendDeleteBtn();
  void OnClick_UseFriendGotoRoom();
  void OnClick_UseFriendReciveBtn();
  void OnBtnPVP();

 private:
  void Answer(bool accept);
  bool OnRoomToggle(int nSelect, SelectEvent type);
  void OnAckFriendAsk(int result, const PktMsgType* reply);
  void OnAckFriendRoomInfoGet(int result, const PktMsgType* reply);
  void OnAckFriendPointTake(int result, const PktMsgType* reply);
  void OnAckFriendRoomVisitFlag(int result, const PktMsgType* reply);
  void OnFriendPVP(int result, const PktMsgType* reply);

  std::shared_ptr<FriendUserData> _friendUserData;
  std::shared_ptr<FriendUserData> _asked;  // whom the last request is about: the row may show another one by now
};
DESCRIBE(UIFriendDetailListSlot, kbgSpr, kUserTex, kRankLabel, kNameLabel, kIDLabel, kDeleteBtn, kAddBtn, kRoomToggle,
         kUseFriendDelteBtn, kUseFriendGotoRoom, kUseFriendReciveBtn, kUseFriendReciveIconSpr, BtnPVP, SprDisablePVP)
OPERATIONS(UIFriendDetailListSlot, OnClick_AddBtn, OnClick_DeleteBtn, OnClick_UseFriendDeleteBtn,
           OnClick_UseFriendGotoRoom, OnClick_UseFriendReciveBtn, OnBtnPVP)
