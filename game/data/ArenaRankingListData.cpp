/*
 * Rebuilds the ranking from a packet unless its stamp equals the one already held, leaving out
 * places without a positive score.
 */
#include "game/data/ArenaRankingListData.h"

#include "game/data/TeamData.h"

void ArenaRankingListData::SetPktData(const PktInfoArenaRankList& pkt) {
  auto stamp = static_cast<std::int64_t>(pkt.updateTM_);
  if (stamp == UpdateTM) return;
  UpdateTM = stamp;
  RankingSimpleList.clear();
  for (const PktInfoArenaSimple& place : pkt.infos_)
    if (place.userInfo_.score_ > 0) RankingSimpleList.emplace_back(std::make_shared<TeamData>())->SetPktData(place);
}
