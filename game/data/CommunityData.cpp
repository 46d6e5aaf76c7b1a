/*
 * Turns the server's community records into lists of friends, people asked, people asking and
 * suggestions, told apart by uuid. The Set functions replace a list, while the Update functions
 * add only those who are missing. Suggestions leave out everyone in the other three lists, so
 * those have to be filled before SetFriendSuggestList runs. Each user's friend flags live in one
 * word, from which three bools are derived.
 */
#include "game/data/CommunityData.h"

#include "game/rules/GameSupport.h"

// Fills what both kinds of record share. The flags are left to the callers, since only a friend
// record brings them.
static void SetUser(FriendUserData& user, const PktInfoComCommuUser::Piece& pkt) {
  user.NickName = pkt.nickName_;
  user.LastConnectTime = GameSupport::GetLocalTimeByServerTime(pkt.lastConnTM_);
  user.UUID = pkt.uuid_;
  user.UserMark = pkt.mark_;
  user.DBID = pkt.dbID_;
  user.Rank = pkt.rank_;
  user.RoomSlotNum = pkt.roomSlotNum_;
  user.ClearArenaTowerID = pkt.arenaTWID_;
}

void FriendUserData::SetFriendUserData(const PktInfoFriend::Piece& pkt) {
  SetUser(*this, pkt.info_);
  FriendTotalFlag = pkt.flag_;
  HasArenaInfo = pkt.arena_;
  UpdateBitFlag();
}

void FriendUserData::SetFriendUserData(const PktInfoComCommuUser::Piece& pkt) {
  SetUser(*this, pkt);
  // Cleared before the refresh, so that the three bools turn false as well.
  FriendTotalFlag = 0;
  UpdateBitFlag();
}

// The word is the source and the bools are copies: a bool changed by hand is overwritten at the
// next refresh.
void FriendUserData::UpdateBitFlag() {
  FriendPointTakeFlag = GameSupport::_IsOnBitIdx(FriendTotalFlag, +eFriendFlag::TAKE_FP);
  FriendRoomFlagWithMyRoom = GameSupport::_IsOnBitIdx(FriendTotalFlag, +eFriendFlag::MY_ROOM_VISIT);
  FriendRoomFlagWithFriendRoom = GameSupport::_IsOnBitIdx(FriendTotalFlag, +eFriendFlag::FRIEND_ROOM_VISIT);
}

// The flag is a bit index from eFriendFlag. The word changes first, then the bools follow it.
void FriendUserData::UpdateBitFlag(int flag, bool on) {
  GameSupport::_DoOnOffBitIdx(FriendTotalFlag, flag, on);
  UpdateBitFlag();
}

static bool Holds(const RecordList<FriendUserData>& list, std::int64_t uuid) {
  return FirstRecord(list, [uuid](const FriendUserData& user) { return user.UUID == uuid; }) != nullptr;
}

// Takes out one entry at most; an unknown uuid leaves the list as it is.
static void RemoveFirst(RecordList<FriendUserData>& list, std::int64_t uuid) {
  auto user = std::find_if(list.begin(), list.end(), [uuid](const auto& entry) { return entry->UUID == uuid; });
  if (user != list.end()) list.erase(user);
}

// Appends without looking for duplicates, so the callers empty the list first.
static void Add(RecordList<FriendUserData>& list, const PktInfoFriend& pkt) {
  for (const PktInfoFriend::Piece& piece : pkt.infos_)
    list.emplace_back(std::make_shared<FriendUserData>())->SetFriendUserData(piece);
}

void CommunityData::SetCommunityData(const PktInfoCommunity& pkt) {
  SetFriendList(pkt.friends_);
  SetFriendToAskList(pkt.friToAsk_);
  SetFriendAskFromUserList(pkt.friAskFromUser_);
}

void CommunityData::SetFriendList(const PktInfoFriend& pkt) {
  FriendList.clear();
  Add(FriendList, pkt);
}

void CommunityData::SetFriendToAskList(const PktInfoFriend& pkt) {
  FriendToAskList.clear();
  Add(FriendToAskList, pkt);
}

void CommunityData::SetFriendAskFromUserList(const PktInfoFriend& pkt) {
  FriendAskFromUserList.clear();
  Add(FriendAskFromUserList, pkt);
}

void CommunityData::UpdateFriendToAskList(const PktInfoFriend& pkt) {
  for (const PktInfoFriend::Piece& piece : pkt.infos_) {
    // Records carry the uuid unsigned and the lists keep it signed; the same cast on both sides
    // lets them compare equal.
    auto uuid = static_cast<std::int64_t>(piece.info_.uuid_);
    // Someone already in the list keeps the old entry, which is not refreshed from the record.
    if (Holds(FriendToAskList, uuid)) continue;
    FriendToAskList.emplace_back(std::make_shared<FriendUserData>())->SetFriendUserData(piece);
    // Once asked, a person may no longer be suggested.
    RemoveFirst(FriendSuggestList, uuid);
  }
}

// The list is searched anew for each record, so a uuid that comes twice in one packet is added
// once.
void CommunityData::UpdateFriendAskFromUserList(const PktInfoFriend& pkt) {
  for (const PktInfoFriend::Piece& piece : pkt.infos_)
    if (!Holds(FriendAskFromUserList, static_cast<std::int64_t>(piece.info_.uuid_)))
      FriendAskFromUserList.emplace_back(std::make_shared<FriendUserData>())->SetFriendUserData(piece);
}

void CommunityData::RemoveFriendToAskList(const PktInfoUIDList& pkt) {
  for (std::uint64_t uuid : pkt.uids_) RemoveFirst(FriendToAskList, static_cast<std::int64_t>(uuid));
}

void CommunityData::SetFriendSuggestList(const PktInfoCommuSuggestAck& pkt) {
  FriendSuggestList.clear();
  for (const PktInfoComCommuUser::Piece& piece : pkt.suggest_.infos_)
    if (AddFriendSuggestListCheck(static_cast<std::int64_t>(piece.uuid_)))
      FriendSuggestList.emplace_back(std::make_shared<FriendUserData>())->SetFriendUserData(piece);
}

bool CommunityData::AddFriendSuggestListCheck(std::int64_t uuid) const {
  return !Holds(FriendList, uuid) && !Holds(FriendToAskList, uuid) && !Holds(FriendAskFromUserList, uuid);
}
