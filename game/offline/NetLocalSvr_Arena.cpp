/*
 * Runs the weekly arena on the local account: joining the season, finding an opponent, fighting
 * and ranking. UserBattleData holds the shared state: its dates tell whether this week has been
 * joined, Fights whether a paid battle is open, and the score decides grade and rank. A start
 * takes the price and opens the battle; a reported result or a forfeit then goes through
 * EndArenaFight, which settles and closes it. The ranking is kept between requests with only the
 * account's own entry renewed, and details of a ranker are looked up in that list.
 */
#include <algorithm>
#include <limits>

#include "engine/base/Random.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Arena.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GrownStat.h"
#include "game/data/ItemData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/ArenaOpponents.h"
#include "game/rules/ArenaTerms.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"

using Result = PktInfoArenaGameEndReq::eRESULT;

// ---- The week, and who fights in it

// While the record names the week's end, the season is played. Before a new one, the last is paid for.
void NetLocalSvr::Proc_ReqArenaSeasonPlay(OnReceiveCallBack callback) {
  // Has to come first, as it sets both dates compared below: the end of the current week and the
  // one in the record.
  GoOnWithArenaSeason();
  const DateTime end = Account().ServerData().ArenaSeasonEndTime;
  UserBattleData& record = Account().UserBattleData();
  // Equal dates mean the week has been joined already, so a repeated request neither pays again
  // nor clears the counts. A default date means there is no fought season to pay for.
  if (record.Now_RewardDate != end) {
    if (record.Now_RewardDate != DateTime())
      for (const GameTable::Random::Param* reward : LastArenaReward())
        AddMail(eMailType::ArenaReward, "", reward->ProductType, reward->ProductIndex, reward->ProductValue);
    // The mails go out before this point, while the record still describes the old season.
    // Now_Score isn't cleared: an account that enters with 1200 points begins with 1200 as its
    // best.
    record.SeasonDay = end.date();
    record.SR_BestScore = record.Now_Score;
    record.SR_BestWinningStreak = record.SR_TotalCnt = 0;
    record.SR_FirstWinCnt = record.SR_SecondWinCnt = record.SR_ThirdWinCnt = 0;
  }
  // A fresh record may hold grade 0; the lowest one used is 1.
  record.Now_GradeId = std::max(record.Now_GradeId, 1);
  record.Now_RewardDate = end;
  Done(callback);
}

// Whoever has joined this week's season needn't do so again in a later run. An earlier one, if she fought in it, still
// has its reward to give.
void NetLocalSvr::GoOnWithArenaSeason() {
  const DateTime end = GameSupport::GetCurrentWeekArenaEndTime();
  UserBattleData& record = Account().UserBattleData();
  Account().ServerData().ArenaSeasonEndTime = end;
  // SeasonDay, written on joining, tells the cases apart. If it is this week's end, the season
  // goes on. If it is older and battles were fought, it becomes the reward date, which differs
  // from the new end and so makes the next season request pay. Without battles the default date
  // says that nothing is owed.
  if (record.SeasonDay == end.date())
    record.Now_RewardDate = end;
  else
    record.Now_RewardDate = record.SR_TotalCnt > 0 ? record.SeasonDay : DateTime();
}

void NetLocalSvr::Proc_ReqSetArenaTeam(const UidList& teamCharList, OnReceiveCallBack callback) {
  UidList team = teamCharList;
  // A team has three places, and 0 is an empty one. A shorter list is filled up, so 7 alone
  // becomes 7, 0, 0; a longer one is cut before its members are checked.
  team.resize(3);
  const bool known = std::ranges::all_of(team, [](auto uid) { return uid == 0 || Account().GetCharData(uid); });
  if (!known) return Answer(callback, 1);
  Account().TeamcharList() = team;
  Done(callback);
}

// The tables make the opponent, since no player has so low a uid.
void NetLocalSvr::Proc_ReqArenaEnemySearch(OnReceiveCallBack callback) {
  UserData& user = Account().UserData();
  const GameTable::ArenaGrade::Param* grade = OwnArenaGrade();
  if (!grade || !user.IsGoods(eGOODSTYPE::GOLD, grade->MatchPrice)) return Answer(callback, 1);
  user.SubGoods(eGOODSTYPE::GOLD, grade->MatchPrice);
  // The result is handed over as a server's answer would be. Its gold is read after the price was
  // taken, so it must stay below SubGoods.
  PktInfoArenaSearchEnemyAck found;
  found.enemyInfo_.userInfo_.uuid_ = 1;
  found.userGold_ = static_cast<std::uint64_t>(user.Goods[+eGOODSTYPE::GOLD]);
  Account().RecvAckArenaEnemySearch(found);
  Done(callback);
}

// ---- A battle. Its price is paid when it begins.

void NetLocalSvr::Proc_ReqArenaGameStart(const UidList& buffItemUIDList, bool buffBattleCoin,
                                         OnReceiveCallBack callback) {
  // A battle still open is settled as a loss first. This happens even if the new one is then
  // refused.
  GiveUpArenaFight();
  UserData& user = Account().UserData();
  const int points = Tables::Config().ArenaUseBP, gold = buffBattleCoin ? ArenaCoinBuffPrice() : 0;
  // An empty list passes, since the items are optional.
  const bool hasItems = std::ranges::all_of(buffItemUIDList, [](auto uid) {
    const auto item = Account().GetItemData(uid);
    return item && item->Count > 0;
  });
  if (!hasItems || !user.IsGoods(eGOODSTYPE::BP, points) || !user.IsGoods(eGOODSTYPE::GOLD, gold))
    return Answer(callback, 1);
  user.SubGoods(eGOODSTYPE::BP, points);
  user.SubGoods(eGOODSTYPE::GOLD, gold);
  for (std::int64_t item : buffItemUIDList) DelItem(item, 1);
  // Fights lets the end request through, and CoinBuff remembers until then that the higher coin
  // rate has been paid for.
  Account().UserBattleData().Fights = true;
  Account().UserBattleData().CoinBuff = buffBattleCoin;
  Done(callback);
}

void NetLocalSvr::Proc_ReqArenaGameEnd(int result, std::uint32_t, bool isFriendPVP, OnReceiveCallBack callback) {
  // Friendly matches leave the record alone: no score, coins or counts.
  if (isFriendPVP) return Answer(callback, 0);
  // EndArenaFight clears the flag, so a result sent twice is counted once.
  if (!Account().UserBattleData().Fights) return Answer(callback, 1);
  EndArenaFight(result);
  Account().ArenaGameEnd_Flag = true;
  Done(callback);
}

// Tells whether a battle was open. If so, the loss is saved at once, before the caller does
// anything else.
bool NetLocalSvr::GiveUpArenaFight() {
  if (!Account().UserBattleData().Fights) return false;
  EndArenaFight(+Result::LOSE);
  SaveLocalData();
  return true;
}

// A stronger opponent is worth more points.
static int PointsFor(int gradePoints) {
  const GameConfig& config = Tables::Config();
  // Own power is raised to at least 1 because it is the divisor. With 20 grade points, an opponent
  // of 15,000 against 10,000 gives a rate of 1.5 and so 30 points, provided the configured limits
  // allow that rate.
  const auto own = static_cast<float>(std::max(GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA), 1));
  const float rate = static_cast<float>(GameInfo::Instance().MatchTeam().TeamPower) / own;
  return static_cast<int>(static_cast<float>(gradePoints) *
                          std::clamp(rate, config.ArenaMinRateScore, config.ArenaMaxRateScore));
}

// So are wins in a row, in coins.
static int CoinsFor(int gradeCoins, int winsBefore, bool coinBuff) {
  const GameConfig& config = Tables::Config();
  // A row of losses is negative and counts as 0; long rows of wins stop at the configured maximum.
  // Both bonuses are added before multiplying: 100 coins, a rate of 0.125, two earlier wins and a
  // buff of 0.5 give 100 * 1.75 = 175.
  const auto row = static_cast<float>(std::clamp(winsBefore, 0, config.ArenaMatchWinStreakCnt));
  const float buff = coinBuff ? config.ArenaCoinBuffRate : 0;
  return static_cast<int>(static_cast<float>(gradeCoins) * (1 + config.ArenaCoinWinStreakRate * row + buff));
}

void NetLocalSvr::EndArenaFight(int result) {
  const GameConfig& config = Tables::Config();
  UserBattleData& record = Account().UserBattleData();
  const GameTable::ArenaGrade::Param* row = OwnArenaGrade();
  const int grade = row ? row->Grade : 0, points = EntryAt(config.ArenaBaseScore, grade);
  // One number holds both kinds of row: above zero it counts wins, below zero losses. It is a
  // reference, so the record changes with it.
  int& inRow = record.Now_WinLoseCnt;
  if (result == +Result::LOSE) {
    const float lost = static_cast<float>(points) * EntryAt(config.ArenaLoseScoreRate, grade);
    // The score stops at zero: losing 15 with 10 left gives 0.
    record.Now_Score = std::max(record.Now_Score - static_cast<int>(lost), 0);
    // A loss after four wins gives -1, and one after -2 gives -3.
    inRow = std::min(inRow, 0) - 1;
  } else {
    record.Now_Score += PointsFor(points);
    // Must precede the increment, since the bonus counts earlier wins: the first win of a row
    // earns none.
    const int coins = CoinsFor(EntryAt(config.ArenaBaseCoin, grade), inRow, record.CoinBuff);
    Account().UserData().AddGoods(eGOODSTYPE::BATTLECOIN, coins);
    inRow = std::max(inRow, 0) + 1;
    // Any result besides a loss, FIRST_WIN and SECOND_WIN is counted as a third-round win.
    ++(result == +Result::FIRST_WIN    ? record.SR_FirstWinCnt
       : result == +Result::SECOND_WIN ? record.SR_SecondWinCnt
                                       : record.SR_ThirdWinCnt);
  }
  ++record.SR_TotalCnt;
  record.SR_BestScore = std::max(record.SR_BestScore, record.Now_Score);
  record.SR_BestWinningStreak = std::max(record.SR_BestWinningStreak, inRow);
  // The grade follows the new score only now, so this battle was valued by the grade held before
  // it.
  record.Now_GradeId = std::max(GameSupport::GetArenaGradeWithNowPoint(record.Now_Score, eArenaGradeFlag::GRADE_ID), 1);
  record.Fights = record.CoinBuff = false;
}

// ---- The ranking: the tables' computer players, and the account once it has points

static std::shared_ptr<TeamData> ComputerTeam(const GameTable::NPCUserData::Param& player) {
  using Row = GameClientTable::NPCCharRnd::Param;
  const Row* row = Tables::Client().FindNPCCharRnd(
      [&player](const Row& each) { return each.Grade == player.Grade && each.Tier == player.Tier; });
  // A player without a row for both grade and tier is left out of the ranking.
  if (!row) return nullptr;
  auto team = std::make_shared<TeamData>();
  team->UserNickName = Text(player.NickName);
  team->UUID = player.ID;
  team->Score = player.Score;
  team->UserMark = player.MarkID;
  team->UserLv = player.UserRank;
  team->TeamPower = player.TeamPower;
  // Each has the same team in every run.
  const int later = Random::Whole(0, std::numeric_limits<int>::max());
  // The score is the seed, and members are drawn before badges; swapping the two calls would
  // change the teams.
  Random::Seed(static_cast<std::uint64_t>(player.Score));
  team->charlist = RandomMembers(*row);
  team->badgelist = GameSupport::CreateArenaDummyBadgeList(*row);
  // Goes on from the number drawn before the fixed seed, or later random draws would follow from
  // the last player's score.
  Random::Seed(static_cast<std::uint64_t>(later));
  return team;
}

static std::shared_ptr<TeamCharData> OwnMember(std::int64_t uid) {
  const GameInfo& account = GameInfo::Instance();
  const auto character = account.GetCharData(uid);
  // An empty or unknown place gives null, which OwnTeam still adds, so the others keep their
  // positions.
  if (!character) return nullptr;
  auto member = std::make_shared<TeamCharData>();
  member->CharData = character;
  const auto take = [&account](std::int64_t weaponUid, std::shared_ptr<WeaponData>& weapon, RecordList<GemData>& gems) {
    weapon = account.GetWeaponData(weaponUid);
    // One entry is added per gem slot, so an entry's index is its slot. Without a weapon the list
    // stays empty.
    for (std::size_t i = 0; weapon && i < weapon->SlotGemUID.size(); ++i)
      gems.push_back(account.GetGemData(weapon->SlotGemUID[i]));
  };
  take(character->EquipWeaponUID, member->MainWeaponData, member->MainGemList);
  take(character->EquipWeapon2UID, member->SubWeaponData, member->SubGemList);
  for (std::int64_t card : character->EquipCard) member->CardList.push_back(account.GetCardData(card));
  return member;
}

static std::shared_ptr<TeamData> OwnTeam() {
  GameInfo& account = GameInfo::Instance();
  auto team = std::make_shared<TeamData>();
  team->UserNickName = account.UserData().NickName;
  team->UUID = account.UserData().UUID;
  team->Score = account.UserBattleData().Now_Score;
  team->UserMark = account.UserData().UserMarkID;
  team->UserLv = account.UserData().Level;
  team->TeamPower = GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA);
  for (std::int64_t uid : account.TeamcharList()) team->charlist.push_back(OwnMember(uid));
  return team;
}

void NetLocalSvr::Proc_ReqArenaRankingList(OnReceiveCallBack callback) {
  RecordList<TeamData>& ranking = Account().ArenaRankingList().RankingSimpleList;
  const std::int64_t own = Account().UserData().UUID;
  // The old own entry goes before the test for emptiness. Otherwise it could appear twice, or
  // alone keep the computer players from being made.
  std::erase_if(ranking, [own](const auto& team) { return team->UUID == own; });
  if (ranking.empty())
    for (const GameTable::NPCUserData::Param& player : Tables::Game().NPCUserDatas)
      if (auto team = ComputerTeam(player)) ranking.push_back(std::move(team));
  const bool ranked = Account().UserBattleData().Now_Score > 0;
  if (ranked) ranking.push_back(OwnTeam());
  // Equal scores keep their order, and the own team was added last, so it stands behind computer
  // players with the same score.
  std::ranges::stable_sort(ranking, [](const auto& a, const auto& b) { return a->Score > b->Score; });
  for (std::size_t i = 0; i < ranking.size(); ++i) ranking[i]->Rank = static_cast<int>(i) + 1;
  // Nothing is found while the account has no points, and its rank is then 0.
  const auto mine = FirstRecord(ranking, [own](const TeamData& team) { return team.UUID == own; });
  UserBattleData& record = Account().UserBattleData();
  record.Now_Rank = record.SR_Rank = mine ? mine->Rank : 0;  // nobody else fights: a season's last rank stays
  Answer(callback, 0);
}

void NetLocalSvr::Proc_ReqArenaRankerDetail(std::int64_t rankUID, OnReceiveCallBack callback) {
  const auto team = FirstRecord(Account().ArenaRankingList().RankingSimpleList,
                                [rankUID](const TeamData& each) { return each.UUID == rankUID; });
  if (!team) return Answer(callback, 1);
  Account().ArenaRankerDetialData() = *team;
  Answer(callback, 0);
}
