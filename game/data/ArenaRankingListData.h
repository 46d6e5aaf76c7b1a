#pragma once
#include <cstdint>

#include "game/data/RecordList.h"

struct PktInfoArenaRankList;
struct TeamData;

// The arena's ranking list.
struct ArenaRankingListData {
  RecordList<TeamData> RankingSimpleList;
  std::int64_t UpdateTM{};  // the server's stamp of this list

  void SetPktData(const PktInfoArenaRankList& pkt);
  void UpdatePktData() {}
};
