#include "game/rules/ArenaTerms.h"

#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"

const GameTable::ArenaGrade::Param* OwnArenaGrade() {
  return Tables::Game().FindArenaGrade(std::max(GameInfo::Instance().UserBattleData().Now_GradeId, 1));
}

int ArenaCoinBuffPrice() {
  const auto price = static_cast<float>(Tables::Config().ArenaCoinBuffPrice);
  const RecordList<BadgeData> badges = GameSupport::GetEquipBadgeList(eContentsPosKind::ARENA);
  const float discount =
      GameSupport::GetEquipBadgeTotalValue(badges, eBadgeOptType::CoinCostdown, eContentsPosKind::ARENA);
  return static_cast<int>(price - discount * price);
}

void SearchArenaOpponent(OnReceiveCallBack callback) {
  const GameTable::ArenaGrade::Param* grade = OwnArenaGrade();
  if (!grade || !GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, grade->MatchPrice)) return;
  if (GameSupport::ArenaTeamCheckFlag()) GameInfo::Instance().Send_ReqArenaEnemySearch(std::move(callback));
}
