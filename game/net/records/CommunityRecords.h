/*
 * Describes what is exchanged about friends. PktInfoComCommuUser::Piece is the public view of a
 * user; PktInfoFriend::Piece wraps it with what holds between two accounts, and PktInfoCommunity
 * gathers three such lists for one account. Most requests name their targets by a PktInfoUIDList,
 * so one request can cover several users. Records ending in Ack answer a request, while those
 * ending in Noti report a change by the ids and values concerned instead of resending the lists.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "game/net/records/ArenaRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/PktMsgType.h"

// Friends: lists, requests, points and visits. Requests leave reqUuid_ at 0 unless it says otherwise.

struct PktInfoComCommuUser : PktMsgType {
  struct Piece : PktMsgType {
    std::string nickName_;
    // Stays 0 until it is set, which PktInfoTime::GetTime turns into a zero DateTime.
    PktInfoTime lastConnTM_;
    std::uint64_t uuid_{};
    std::uint32_t mark_{};
    std::uint32_t arenaTWID_{};
    std::uint16_t dbID_{};
    std::uint8_t rank_{};
    // One byte here, while PktInfoUser keeps its roomSlotNum_ in 32 bits; a value above 255 would
    // be cut when copied over.
    std::uint8_t roomSlotNum_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoComCommuUser::Piece, nickName_, lastConnTM_, uuid_, mark_, arenaTWID_, dbID_, rank_, roomSlotNum_)
DESCRIBE(PktInfoComCommuUser, infos_)

struct PktInfoFriend : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoComCommuUser::Piece info_;
    std::uint32_t flag_{};  // bit 0: points to take, 1: may visit my room, 2: I may visit theirs
    std::uint16_t callCnt_{};
    bool arena_{};

    bool IsOnFlag(int flagIdx) const { return IsOnFlagIdx(flag_, flagIdx); }
    void DoOnFlag(int flagIdx) { DoOnFlagIdx(flag_, flagIdx); }
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoFriend::Piece, info_, flag_, callCnt_, arena_)
DESCRIBE(PktInfoFriend, infos_)

struct PktInfoCommunity : PktMsgType {
  // Three lists of the same type, told apart only by the member: friends, those this account has
  // asked, and those who have asked it. A user who moves from one to another has to be taken out
  // of the first, as nothing in the types prevents a double entry.
  PktInfoFriend friends_;
  PktInfoFriend friToAsk_;
  PktInfoFriend friAskFromUser_;
  std::uint64_t uuid_{};
};
DESCRIBE(PktInfoCommunity, friends_, friToAsk_, friAskFromUser_, uuid_)

struct PktInfoCommuUserArenaInfoAck : PktMsgType {
  // The answer to PktInfoCommuUserArenaInfoReq. Its length is its own, so don't take it to equal
  // the number of uids asked for.
  std::vector<PktInfoArenaDetail> infos_;
};
DESCRIBE(PktInfoCommuUserArenaInfoAck, infos_)

struct PktInfoCommuCallCntNoti : PktMsgType {
  struct Piece : PktMsgType {
    // Names the friend whose count follows; the piece carries no other data about the user.
    std::uint64_t uuid_{};
    std::uint16_t callCnt_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoCommuCallCntNoti::Piece, uuid_, callCnt_)
DESCRIBE(PktInfoCommuCallCntNoti, infos_)

struct PktInfoCommuSuggestAck : PktMsgType {
  // Each entry brings three friend lists of its own, so this record can grow large; pass it by
  // reference.
  std::vector<PktInfoCommunity> commuInfos_;
  PktInfoComCommuUser suggest_;
};
DESCRIBE(PktInfoCommuSuggestAck, commuInfos_, suggest_)

struct PktInfoCommuRoomInfoGet : PktMsgType {
  std::uint64_t tgtUuid_{};
  std::uint64_t reqUuid_{};
  // PktInfoComCommuUser::Piece holds it in 16 bits, so copying from there loses nothing, while the
  // way back would need a narrowing cast.
  std::uint64_t dbID_{};  // the friend's, widened
  std::uint8_t roomSlotNum_{};
};
DESCRIBE(PktInfoCommuRoomInfoGet, tgtUuid_, reqUuid_, dbID_, roomSlotNum_)

struct PktInfoFriendAsk : PktMsgType {
  PktInfoFriend addAsk_;
};
DESCRIBE(PktInfoFriendAsk, addAsk_)

struct PktInfoFriendPointGive : PktMsgType {
  PktInfoTime nextFriPTGiveTM_;
  // 64 bits wide, as are the same totals in PktInfoCommuUseCallCntAck and
  // PktInfoFriendPointTakeAck, so one store can take all three.
  std::uint64_t userFriPoint_{};
  std::uint8_t nowFriCnt_{};
};
DESCRIBE(PktInfoFriendPointGive, nextFriPTGiveTM_, userFriPoint_, nowFriCnt_)

struct PktInfoCommuUserArenaInfoReq : PktMsgType {
  PktInfoUIDList uids_;
  std::uint64_t reqUuid_{};  // the account's own id
};
DESCRIBE(PktInfoCommuUserArenaInfoReq, uids_, reqUuid_)

struct PktInfoCommuUseCallCntReq : PktMsgType {
  PktInfoUIDList uids_;
};
DESCRIBE(PktInfoCommuUseCallCntReq, uids_)

struct PktInfoCommuSuggestReq : PktMsgType {
  // An empty list is a valid request with a meaning of its own; don't drop the request because
  // there are no ids.
  PktInfoUIDList sugUids_;  // the user searched for, or empty for suggestions
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoCommuSuggestReq, sugUids_, reqUuid_)

struct PktInfoCommuAskReq : PktMsgType {
  // The same pair of members serves asking, withdrawing, kicking and taking points. Only the
  // record's type tells these actions apart, so the right one must be chosen when sending.
  PktInfoUIDList tgtUids_;
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoCommuAskReq, tgtUids_, reqUuid_)

struct PktInfoCommuAskDel : PktMsgType {
  PktInfoUIDList tgtUids_;  // whose requests are withdrawn
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoCommuAskDel, tgtUids_, reqUuid_)

struct PktInfoCommuKick : PktMsgType {
  PktInfoUIDList tgtUids_;
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoCommuKick, tgtUids_, reqUuid_)

struct PktInfoFriendPointTakeReq : PktMsgType {
  PktInfoUIDList tgtUids_;
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoFriendPointTakeReq, tgtUids_, reqUuid_)

struct PktInfoCommuAnswer : PktMsgType {
  PktInfoUIDList tgtUids_;
  std::uint64_t reqUuid_{};
  // Holds for the whole of tgtUids_. Accepting some users and refusing others takes two records.
  // The default is false, a refusal.
  bool accept_{};
};
DESCRIBE(PktInfoCommuAnswer, tgtUids_, reqUuid_, accept_)

struct PktInfoFriendRoomFlag : PktMsgType {
  PktInfoUIDList tgtUids_;
  std::uint64_t reqUuid_{};
  // One value for all the targets, as in PktInfoCommuAnswer.
  bool accept_{};
};
DESCRIBE(PktInfoFriendRoomFlag, tgtUids_, reqUuid_, accept_)

struct PktInfoCommuUseCallCntAck : PktMsgType {
  std::uint64_t userFriPoint_{};
};
DESCRIBE(PktInfoCommuUseCallCntAck, userFriPoint_)

struct PktInfoCommuArenaTowerIDNoti : PktMsgType {
  std::uint64_t tgtUuid_{};
  std::uint32_t arenaTWID_{};
};
DESCRIBE(PktInfoCommuArenaTowerIDNoti, tgtUuid_, arenaTWID_)

struct PktInfoCommuAnswerNoti : PktMsgType {
  // Lets the asker find the pending request that accept_ settles.
  std::uint64_t uuidInAsk_{};  // who was asked
  bool accept_{};
};
DESCRIBE(PktInfoCommuAnswerNoti, uuidInAsk_, accept_)

struct PktInfoCommuKickNoti : PktMsgType {
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoCommuKickNoti, reqUuid_)

struct PktInfoFriendPointTakeAck : PktMsgType {
  std::uint64_t userFriPoint_{};
};
DESCRIBE(PktInfoFriendPointTakeAck, userFriPoint_)

struct PktInfoFriendFlagUpdateNoti : PktMsgType {
  // Carries one flag's number and its new state instead of a full set of bits, so the other flags
  // keep their values.
  PktInfoFlagUpdate flag_;
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoFriendFlagUpdateNoti, flag_, reqUuid_)
