/*
 * Invokes WIRE_RECORD for the friend records: the lists of users and friends, the requests about
 * them, and the answers and notices that come back. The records' members are described in the
 * header, so a new record needs an entry in both places.
 */
#include "game/net/records/CommunityRecords.h"

#include "game/net/records/Wire.h"

bool PktInfoFriend::Piece::IsOnFlag(int flagIdx) const {
  return flagIdx < 32 && _IsOnBitIdx(flag_, flagIdx);
}
void PktInfoFriend::Piece::DoOnFlag(int flagIdx) {
  if (flagIdx < 32) _DoOnBitIdx(flag_, flagIdx);
}

// Pieces come before their lists, and PktInfoFriend before PktInfoCommunity and PktInfoFriendAsk,
// which embed it.
WIRE_RECORD(PktInfoComCommuUser::Piece)
WIRE_RECORD(PktInfoComCommuUser)
WIRE_RECORD(PktInfoFriend::Piece)
WIRE_RECORD(PktInfoFriend)
WIRE_RECORD(PktInfoCommunity)
WIRE_RECORD(PktInfoCommuUserArenaInfoAck)
WIRE_RECORD(PktInfoCommuCallCntNoti::Piece)
WIRE_RECORD(PktInfoCommuCallCntNoti)
WIRE_RECORD(PktInfoCommuSuggestAck)
WIRE_RECORD(PktInfoCommuRoomInfoGet)
WIRE_RECORD(PktInfoFriendAsk)
WIRE_RECORD(PktInfoFriendPointGive)
WIRE_RECORD(PktInfoCommuUserArenaInfoReq)
WIRE_RECORD(PktInfoCommuUseCallCntReq)
WIRE_RECORD(PktInfoCommuSuggestReq)
WIRE_RECORD(PktInfoCommuAskReq)
WIRE_RECORD(PktInfoCommuAskDel)
WIRE_RECORD(PktInfoCommuKick)
WIRE_RECORD(PktInfoFriendPointTakeReq)
WIRE_RECORD(PktInfoCommuAnswer)
WIRE_RECORD(PktInfoFriendRoomFlag)
WIRE_RECORD(PktInfoCommuUseCallCntAck)
WIRE_RECORD(PktInfoCommuArenaTowerIDNoti)
WIRE_RECORD(PktInfoCommuAnswerNoti)
WIRE_RECORD(PktInfoCommuKickNoti)
WIRE_RECORD(PktInfoFriendPointTakeAck)
WIRE_RECORD(PktInfoFriendFlagUpdateNoti)
