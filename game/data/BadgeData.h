#pragma once
#include <array>
#include <cstdint>

#include "game/net/records/ArenaRecords.h"
#include "game/net/records/CardRecords.h"

// One badge of the account, or of another player's arena team.
struct BadgeData {
  std::int64_t BadgeUID{};
  std::array<int, 3> OptID{};
  std::array<int, 3> OptVal{};
  int Level{};
  int RemainLvCnt{};  // attempts to upgrade it that are left
  bool Lock{};
  std::int64_t PosValue{};
  int PosKind{};  // an eContentsPosKind, 0 when the badge is free
  int PosSlotNum{};
  bool New{};
  bool RedDot{};
  inline static bool SortUp = true;

  void SetPktData(const PktInfoBadge::Piece& pkt);
  void SetPktData(const PktInfoArenaUserBadge& pkt);
  void UpdatePktData() {}

  static int CompareFuncOptID(const BadgeData& a, const BadgeData& b);
};
