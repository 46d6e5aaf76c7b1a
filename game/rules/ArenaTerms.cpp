/*
 * Works out the arena's terms from the account's battle record, the tables and the worn badges,
 * and starts the search for an opponent. The grade found here sets the price of a match, and the
 * record's rank or grade picks the reward group.
 */
#include "game/rules/ArenaTerms.h"

#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"

const GameTable::ArenaGrade::Param* OwnArenaGrade() {
  // Grade ids below 1 are raised to 1, so a record with grade 0 finds the first row.
  return Tables::Game().FindArenaGrade(std::max(GameInfo::Instance().UserBattleData().Now_GradeId, 1));
}

int ArenaCoinBuffPrice() {
  const auto price = static_cast<float>(Tables::Config().ArenaCoinBuffPrice);
  const RecordList<BadgeData> badges = GameSupport::GetEquipBadgeList(eContentsPosKind::ARENA);
  // The badge total is a fraction of the price: 0.25 on a price of 1000 leaves 750. The cast drops
  // any remainder.
  const float discount =
      GameSupport::GetEquipBadgeTotalValue(badges, eBadgeOptType::CoinCostdown, eContentsPosKind::ARENA);
  return static_cast<int>(price - discount * price);
}

// The row that the list of rewards marks.
std::vector<const GameTable::Random::Param*> LastArenaReward() {
  using Reward = GameTable::ArenaReward::Param;
  const UserBattleData& record = GameInfo::Instance().UserBattleData();
  const Reward* reward = Tables::Game().FindArenaReward([&record](const Reward& row) {
    // A rank row covers every rank up to its value, so rank 5 fits rows for 10 and for 100, and
    // the lookup decides between them. Rank 0 means unranked and fits none.
    return row.RewardType == +eArenaRewardType::RANK && record.SR_Rank > 0 && row.RewardValue >= record.SR_Rank;
  });
  if (!reward)
    reward = Tables::Game().FindArenaReward([&record](const Reward& row) {
      // Grades must match exactly, with the same floor of 1 as in OwnArenaGrade.
      return row.RewardType == +eArenaRewardType::GRADE && row.RewardValue == std::max(record.Now_GradeId, 1);
    });
  if (!reward) return {};
  return RowsOfGroup(reward->RewardGroupID);
}

// Gold is checked before the team, and the request goes out only when both pass. Otherwise the
// callback is dropped without being called.
void SearchArenaOpponent(OnReceiveCallBack callback) {
  const GameTable::ArenaGrade::Param* grade = OwnArenaGrade();
  if (!grade || !GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, grade->MatchPrice)) return;
  if (GameSupport::ArenaTeamCheckFlag()) GameInfo::Instance().Send_ReqArenaEnemySearch(std::move(callback));
}
