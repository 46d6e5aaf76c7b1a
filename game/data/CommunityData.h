#pragma once
#include <cstdint>
#include <string>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "game/data/RecordList.h"
#include "game/net/records/CommunityRecords.h"

// A friend, or someone who may become one.
struct FriendUserData {
  NESTED_ENUM(eFriendFlag, std::int32_t, TAKE_FP, MY_ROOM_VISIT, FRIEND_ROOM_VISIT, _MAX)

  std::string NickName;
  DateTime LastConnectTime;  // on the display clock
  std::int64_t UUID{};
  int UserMark{};
  std::uint64_t DBID{};
  int Rank{};
  int RoomSlotNum{};
  int ClearArenaTowerID{};
  std::uint32_t FriendTotalFlag{};  // a bit for each eFriendFlag; the next three say the same
  bool FriendPointTakeFlag{};
  bool FriendRoomFlagWithMyRoom{};
  bool FriendRoomFlagWithFriendRoom{};
  bool HasArenaInfo{};

  void SetFriendUserData(const PktInfoFriend::Piece& pkt);
  void SetFriendUserData(const PktInfoComCommuUser::Piece& pkt);  // not a friend yet: clears the flags
  void UpdateBitFlag();
  void UpdateBitFlag(int flag, bool on);
};

struct CommunityData {
  RecordList<FriendUserData> FriendList;
  RecordList<FriendUserData> FriendToAskList;        // asked by this account
  RecordList<FriendUserData> FriendAskFromUserList;  // who asked this account
  RecordList<FriendUserData> FriendSuggestList;
  DateTime FriendSerachTime;  // of the last suggestions

  void SetCommunityData(const PktInfoCommunity& pkt);
  void SetFriendList(const PktInfoFriend& pkt);
  void SetFriendToAskList(const PktInfoFriend& pkt);
  void SetFriendAskFromUserList(const PktInfoFriend& pkt);
  void UpdateFriendToAskList(const PktInfoFriend& pkt);
  void UpdateFriendAskFromUserList(const PktInfoFriend& pkt);
  void RemoveFriendToAskList(const PktInfoUIDList& pkt);
  void SetFriendSuggestList(const PktInfoCommuSuggestAck& pkt);
  bool AddFriendSuggestListCheck(std::int64_t uuid) const;  // neither a friend nor asked nor asking
};
