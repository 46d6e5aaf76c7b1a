/*
 * Decides whether the player may enter the arena and with which team, and works out badge effects
 * and the power of both teams. Both power functions add up the members and pass the sum with the
 * team's badges to TeamPower. SumOfOptions does the badge arithmetic for power and for single
 * effects alike; its callers differ only in what they say one option is worth.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "game/app/Utility.h"
#include "game/data/BadgeData.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

// Texts
constexpr int kThirdSlotEmpty = 3161, kGapInTeam = 3162, kNoArenaGrade = 3217;

// ---- May the team fight?

// Its slots are filled from the last to the first.
bool GameSupport::ArenaTeamCheckFlag() {
  std::vector<Uid> team = GameInfo::Instance().TeamcharList();
  team.resize(3);
  // {0, 0, 9} and {0, 7, 9} pass, {5, 0, 9} has a gap. If both faults apply, only the text about
  // the last slot is shown.
  const bool lastMissing = team[2] == 0, gap = team[0] != 0 && team[1] == 0;
  if (lastMissing || gap) Toast(lastMissing ? kThirdSlotEmpty : kGapInTeam);
  return !lastMissing && !gap;
}

// True means locked. Test mode skips both conditions, and the grade is looked at only once the
// rank is reached.
bool GameSupport::IsLockArena() {
  if (Tables::Config().TestMode) return false;
  if (!IsArenaRankReached()) return true;
  if (GameInfo::Instance().UserBattleData().Now_GradeId != 0) return false;
  Toast(kNoArenaGrade);
  return true;
}

std::vector<eArenaGradeUpFlag> GameSupport::IsArenaGradeUpWinLoseFlags() {
  const ::UserBattleData& record = GameInfo::Instance().UserBattleData();
  const int matches = std::max(0, Tables::Config().ArenaPromotionCnt);
  std::vector<eArenaGradeUpFlag> marks(static_cast<std::size_t>(matches), eArenaGradeUpFlag::NONE);
  // Now_PromotionWinCnt is read as one bit per match, not as a count. With 3 matches, 1 remaining
  // and the value 2, the marks are LOSE, WIN, NONE. The inner min keeps the index inside marks if
  // the remaining count is negative.
  for (int i = 0; i < std::min(matches, matches - record.Now_PromotionRemainCnt); ++i) {
    const bool won = _IsOnBitIdx(static_cast<std::uint32_t>(record.Now_PromotionWinCnt), i);
    marks[i] = won ? eArenaGradeUpFlag::WIN : eArenaGradeUpFlag::LOSE;
  }
  return marks;
}

// ---- Badges

bool GameSupport::IsBadgeMaxLvCntCheck(const BadgeData& badgedata) {
  // True while level-ups remain, although the name sounds like the opposite.
  return badgedata.RemainLvCnt > 0;
}

// Always three entries, where the index is the slot number.
RecordList<BadgeData> GameSupport::GetEquipBadgeList(eContentsPosKind posKind) {
  RecordList<BadgeData> badges;
  for (int slot = 0; slot < 3; ++slot)
    badges.push_back(FirstRecord(GameInfo::Instance().BadgeList(), [=](const BadgeData& badge) {
      return badge.PosSlotNum == slot && badge.PosKind == +posKind;
    }));
  return badges;
}

// Skips null entries and badges that are not placed for the arena, so for a list of another kind
// the count is 0.
int GameSupport::GetMainOptEquipCnt(const RecordList<BadgeData>& badgeList, int mainOptID) {
  return static_cast<int>(std::ranges::count_if(badgeList, [mainOptID](const std::shared_ptr<BadgeData>& badge) {
    return badge && IsArena(static_cast<eContentsPosKind>(badge->PosKind)) && badge->OptID[0] == mainOptID;
  }));
}

// What all options are worth together. Those like the first badge's main option gain by each badge that has it as its
// main option too.
template <class Worth>
static float SumOfOptions(const RecordList<BadgeData>& badges, Worth worth) {
  // Only entry 0 can set the main option. If it is null, the count is 0 even when later badges
  // share an option.
  const BadgeData* first = badges.empty() ? nullptr : badges[0].get();
  const int mainOption = first ? first->OptID[0] : 0;
  const int alike = first ? GameSupport::GetMainOptEquipCnt(badges, mainOption) : 0;
  // The first badge counts itself, so two badges with the same main option read the rate at 2.
  const float bonus = EntryAt(Tables::Config().BadgeSetAddRate, alike);
  float sum = 0;
  for (const std::shared_ptr<BadgeData>& badge : badges) {
    if (!badge) continue;
    for (std::size_t i = 0; i < badge->OptID.size(); ++i) {
      const GameTable::BadgeOpt::Param* option = Tables::Game().FindBadgeOpt(badge->OptID[i]);
      if (!option) continue;
      // The badge's level raises each of its options: a value of 4 on a level 3 badge counts as 7
      // steps.
      const float value = worth(*option, badge->OptVal[i] + badge->Level);
      // The bonus goes to this option wherever it stands in a badge, not just in first place. At a
      // rate of 0.1, a worth of 50 becomes 55.
      sum += badge->OptID[i] == mainOption ? value + value * bonus : value;
    }
  }
  return sum;
}

float GameSupport::GetEquipBadgeTotalValue(const RecordList<BadgeData>& badgeList, eBadgeOptType optType,
                                           eContentsPosKind posKind) {
  // Nulls are dropped here, so the first badge present sets the main option even if slot 0 is
  // empty. The power functions pass their lists on unfiltered.
  RecordList<BadgeData> badges;
  for (const std::shared_ptr<BadgeData>& badge : badgeList)
    if (badge && badge->PosKind == +posKind) badges.push_back(badge);
  const float sum = SumOfOptions(badges, [optType](const GameTable::BadgeOpt::Param& option, int steps) {
    // The effect is named by the part after the first underscore; an EffectType without one never
    // counts.
    const std::vector<std::string> parts = Split(option.EffectType, '_');
    const bool counts = parts.size() > 1 && Utility::GetEnumByString<eBadgeOptType>(parts[1]) == optType;
    return counts ? static_cast<float>(option.IncEffectValue * steps) : 0.0f;
  });
  // Table values are in thousandths: 7 steps of 5 make 35, which is returned as 0.035 before any
  // set bonus.
  return sum / 1'000;
}

// ---- Team power

static int TeamPower(float power, const RecordList<BadgeData>& badges) {
  const BattleConfig& config = Tables::Battle();
  power *= config.TeamPowerCharMag;
  const float sum = SumOfOptions(badges, [](const GameTable::BadgeOpt::Param& option, int steps) {
    return option.BattlePowerRate * static_cast<float>(steps);
  });
  // Badges add a share of the members' power, so without members they are worth nothing. A power
  // of 1000 after the first factor, a sum of 0.25 and a badge factor of 0.5 give 1125. The
  // fraction is cut off only here.
  return static_cast<int>(power + power * sum * config.TeamPowerBadgeMag);
}

int GameSupport::GetArenaTeamPower(eContentsPosKind poskind) {
  if (poskind != eContentsPosKind::ARENA) return 0;
  GameInfo& info = GameInfo::Instance();
  int power = 0;
  for (Uid uid : info.TeamcharList())
    if (const std::shared_ptr<CharData> member = uid != 0 ? info.GetCharData(uid) : nullptr)
      power += GetCombatPower(*member, eWeaponSlot::MAIN, eContentsPosKind::ARENA);
  return TeamPower(static_cast<float>(power), GetEquipBadgeList(eContentsPosKind::ARENA));
}

int GameSupport::GetArenaEnemyTeamPower() {
  GameInfo& info = GameInfo::Instance();
  const TeamData& team = info.MatchTeam();
  int members = 0;
  // TableData is checked as well as the ID, so a member without its table row adds nothing.
  for (const std::shared_ptr<TeamCharData>& member : team.charlist)
    if (member && member->CharData && member->CharData->TableID != 0 && member->CharData->TableData)
      members += GetEnemyCombatPower(*member, eWeaponSlot::MAIN, eContentsPosKind::ARENA);

  // Who wins in a row meets stronger opponents, but not in a promotion series.
  auto power = static_cast<float>(members);
  const ::UserBattleData& record = info.UserBattleData();
  if (record.Now_PromotionRemainCnt <= 0)
    power +=
        power * std::max(Tables::Battle().ArenaWinLoseBuffRate * static_cast<float>(record.Now_WinLoseCnt), -0.99f);
  return TeamPower(power, team.badgelist);
}
