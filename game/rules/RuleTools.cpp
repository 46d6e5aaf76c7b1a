/*
 * Answers questions that several rules ask of the account: what is cleared, what is open, and what
 * can be paid. The answers come from the records in GameInfo matched with rows of the tables.
 * Nothing here changes the account; a rank that is too low brings a toast.
 */
#include "game/rules/RuleTools.h"

#include <algorithm>

#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GrownStat.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

bool IsStageCleared(int stage) {
  GameInfo& info = GameInfo::Instance();
  return FirstRecord(info.StageClearList(),
                     [stage](const StageClearData& cleared) { return cleared.TableID == stage; }) ||
         info.GetTimeAttackClearData(stage);  // trials have records of their own
}

// Once all of its missions are done.
bool TakesSeveralTickets(const GameTable::Stage::Param& stage) {
  if (stage.TicketMultiple != 1) return false;
  const auto cleared = FirstRecord(GameInfo::Instance().StageClearList(),
                                   [&stage](const StageClearData& each) { return each.TableID == stage.ID; });
  // A stage without missions needs no clear record. Otherwise the record must exist and have them
  // all done.
  return GameSupport::GetStageMissionCount(stage) == 0 || (cleared && cleared->IsClearAll());
}

bool IsArenaRankReached() {
  const int rank = Tables::Config().ArenaOpenRank;
  if (GameInfo::Instance().UserData().Level >= rank) return true;
  Toast(+eTEXTID::LOCKMSG, {rank});
  return false;
}

RecordList<CardData> CardsOf(std::span<const std::int64_t> uids) {
  RecordList<CardData> cards;
  // An empty or unknown uid still takes its place as a null entry, so the result keeps the order
  // and length of the input. Test entries before use.
  for (std::int64_t uid : uids) cards.push_back(uid != 0 ? GameInfo::Instance().GetCardData(uid) : nullptr);
  return cards;
}

std::span<const std::int64_t> OpenSockets(const WeaponData& weapon) {
  const int open = GameSupport::GetWeaponGradeSlotCount(GradeOf(weapon), weapon.Wake);
  const int all = static_cast<int>(weapon.SlotGemUID.size());
  // The clamp keeps the count within the array whatever the grade rule gives: -1 becomes 0. The
  // span points into the weapon, which must outlive it.
  return std::span(weapon.SlotGemUID).first(static_cast<std::size_t>(std::clamp(open, 0, all)));
}

const GameTable::ItemReqList::Param* CostAt(int group, int level) {
  return Tables::Game().FindItemReqList(
      [=](const GameTable::ItemReqList::Param& row) { return row.Group == group && row.Level == level; });
}

// Without a cost row there is no further step, so the answer is no rather than free.
bool CanPay(int group, int level) {
  const GameTable::ItemReqList::Param* cost = CostAt(group, level);
  return cost && GameSupport::IsItemReqList(*cost);
}
