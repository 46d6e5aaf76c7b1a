/*
 * Fills badges from two kinds of packet and orders them by their first option.
 */
#include "game/data/BadgeData.h"

#include "game/data/CompareGradeLevel.h"

static void SetOptions(BadgeData& badge, const std::array<PktInfoBadge::Option, 3>& options) {
  for (std::size_t i = 0; i < options.size(); ++i) {
    badge.OptID[i] = options[i].optID_;
    badge.OptVal[i] = options[i].value_;
  }
}

void BadgeData::SetPktData(const PktInfoBadge::Piece& pkt) {
  BadgeUID = pkt.badgeUID_;
  SetOptions(*this, pkt.opt_);
  Level = pkt.lv_;
  RemainLvCnt = pkt.remainLvCnt_;
  Lock = pkt.lock_;
  PosValue = pkt.posValue_;
  PosKind = +pkt.posKind_;
  PosSlotNum = pkt.posSlotNum_;
}

// Leaves BadgeUID, Lock and the position as they were, since only options and level are read.
void BadgeData::SetPktData(const PktInfoArenaUserBadge& pkt) {
  SetOptions(*this, pkt.opt_);
  Level = pkt.lv_;
}

int BadgeData::CompareFuncOptID(const BadgeData& a, const BadgeData& b) {
  int order = Compare(a.OptID[0], b.OptID[0]);
  // The arguments are swapped, so Level runs opposite to the option id.
  if (order == 0) order = Compare(b.Level, a.Level);
  return SortUp ? order : -order;
}
