/*
 * Copies faction contest packets into the game's own records, replacing earlier lists instead of
 * adding to them.
 */
#include "game/data/InfluenceData.h"

void InfluenceData::SetPktData(const PktInfoInfluence& pkt) {
  TotalPoint = pkt.idInRankTbl_;
  Infos.clear();
  for (const PktInfoInfluence::Piece& piece : pkt.infos_)
    Infos.push_back({piece.point_, piece.influID_, piece.userCnt_});
}

void InfluenceRankData::SetPktData(const PktInfoRankInfluence& pkt) {
  // An equal stamp means this list is already held, so nothing is copied, NowRank included. Any
  // different stamp, even an earlier one, replaces everything.
  if (LaseUpdateTime.time_ == pkt.lastUpTM_.time_) return;
  LaseUpdateTime.time_ = pkt.lastUpTM_.time_;
  IdInRankTable = pkt.idInRankTbl_;
  NowRank = pkt.nowRank_;
  Infos.clear();
  for (const PktInfoRankInfluence::Piece& piece : pkt.infos_)
    Infos.push_back({piece.name_.str_, piece.uuid_, piece.mark_, piece.influPT_, piece.rank_, piece.lv_});
}

void InfluenceMissionData::SetPktData(const PktInfoMission::Influ& pkt) {
  GroupID = pkt.groupID_;
  InfluID = pkt.influID_;
  RwdFlag = pkt.rwdFlag_;
  TgtRwdFlag = pkt.tgtRwdFlag_;
  Val = pkt.val_;
}
