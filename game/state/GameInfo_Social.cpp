#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqMailList(std::uint64_t, std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqMailTakeProductList(const std::vector<std::uint64_t>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqCommunityInfoGet(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqCommunityUserArenaInfoGet(eCommunityUserInfoGetType, const std::vector<std::uint64_t>&,
                                                 OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendSuggestList(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendAsk(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendAskDel(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendAnswer(std::int64_t, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendKick(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendPointGive(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendPointTake(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendRoomVisitFlag(const UidList&, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFriendRoomInfoGet(const FriendUserData&, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckMailList(const PktInfoMail&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckMailTakeProductList(const PktInfoMailProductTake&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckCommunityInfoGet(const PktInfoCommunity&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckCommunityUserArenaInfoGet(const PktInfoCommuUserArenaInfoAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckCommunityUserUseCallCnt(const PktInfoCommuUseCallCntAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendSuggestList(const PktInfoCommuSuggestAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendAsk(const PktInfoFriendAsk&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendAskDel() {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendAnswer(const PktInfoCommuAnswer&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendKick(const PktInfoCommuKick&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendPointGive(const PktInfoFriendPointGive&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendPointTake(const PktInfoFriendPointTakeAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendRoomVisitFlag(const PktInfoFriendRoomFlag&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFriendRoomInfoGet(const PktInfoRoomThemeSlotDetail&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiFriendFromAdd(const PktInfoFriend&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiFriendFromDel(const PktInfoUIDList&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiFriendAnswer(const PktInfoCommuAnswerNoti&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiFriendKick(const PktInfoCommuKickNoti&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiFriendFlagUpdate(const PktInfoFriendFlagUpdateNoti&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiCommunityUserArenaOn(std::uint64_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiCommunityUserCallCnt(const PktInfoCommuCallCntNoti&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiCommunitySetArenaTowerID(const PktInfoCommuArenaTowerIDNoti&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiAddMail(const PktInfoMail&) {
  NOT_BUILT;
  return {};
}
