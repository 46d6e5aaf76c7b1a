/*
 * Plays arena fights, the ranking list and two items of the special mode through the game's own
 * requests, on an account kept in a temporary folder. The fixture sets the clock and gives the
 * account a character, three arena points and gold. Start puts a new account object over the same
 * folder, so checks made after it show what was stored. A fight needs Enter first, then Begin,
 * then End.
 */
#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/base/Random.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Result = PktInfoArenaGameEndReq::eRESULT;

class OfflineArena : public testing::Test {
 protected:
  OfflineArena() {
    SetClock(DateTime::Of(2026, 5, 6, 12), {});  // a Wednesday
    Start();
    heroine = run->server().AddChar(1);
    Points() = 3;
    run->Goods(eGOODSTYPE::GOLD) = 100'000;
  }

  // The program ends without a word, and begins anew.
  void Start() {
    // The old account goes first: assignment alone would build the new one while the old still
    // used the same folder.
    run.reset();
    run = std::make_unique<OfflineAccount>(folder.path);
  }
  // These look the account up at each call, since a reference kept from before Start would point
  // into a destroyed one.
  GameInfo& Info() { return run->info(); }
  UserBattleData& Record() { return Info().UserBattleData(); }
  std::int64_t& Points() { return run->Goods(eGOODSTYPE::BP); }
  template <class Request, class... Arguments>
  int Ask(Request request, const Arguments&... arguments) {
    (Info().*request)(arguments..., run->Answer());
    return run->result;
  }
  void Enter() {
    EXPECT_EQ(Ask(&GameInfo::Send_ReqArenaSeasonPlay), 0);
    EXPECT_EQ(Ask(&GameInfo::Send_ReqSetArenaTeam, GameInfo::UidList{0, 0, heroine}, 0u), 0);
    EXPECT_EQ(Ask(&GameInfo::Send_ReqArenaEnemySearch), 0);
  }
  int Begin(const GameInfo::UidList& items = {}) { return Ask(&GameInfo::Send_ReqArenaGameStart, items, false); }
  int End(Result result) { return Ask(&GameInfo::Send_ReqArenaGameEnd, std::uint8_t(+result), 60'000u, false); }

  // Declared before run and so destroyed after it: the account closes before its folder goes.
  TemporaryFolder folder;
  std::unique_ptr<OfflineAccount> run;
  std::int64_t heroine = 0;
};

TEST_F(OfflineArena, AWinBringsPointsAndCoinsThatOutliveARestart) {
  EXPECT_EQ(GameSupport::ArenaPlayFlag(), eArenaState::REWARD);
  Enter();
  EXPECT_EQ(GameSupport::ArenaPlayFlag(), eArenaState::PLAYING);
  EXPECT_EQ(run->Goods(eGOODSTYPE::GOLD), 99'900);
  EXPECT_EQ(Info().MatchTeam().charlist.size(), 3u);
  EXPECT_GT(Info().MatchTeam().TeamPower, 0);

  const std::int64_t tonic = run->server().AddItem(1063, 1);
  EXPECT_EQ(Begin({tonic}), 0);
  EXPECT_EQ(Points(), 2);
  EXPECT_EQ(Info().GetItemIDCount(1063), 0);
  EXPECT_EQ(End(Result::THIRD_WIN), 0);
  EXPECT_NE(End(Result::THIRD_WIN), 0);  // it is paid once
  // Copied as a number, since the record itself goes with the restart below.
  const int score = Record().Now_Score;
  EXPECT_GE(score, 25);
  EXPECT_LE(score, 200);
  EXPECT_EQ(run->Goods(eGOODSTYPE::BATTLECOIN), 10);

  Start();
  EXPECT_EQ(Record().Now_Score, score);
  EXPECT_EQ(Record().SR_ThirdWinCnt, 1);
  EXPECT_EQ(Info().TeamcharList(), (GameInfo::UidList{0, 0, heroine}));
  EXPECT_EQ(Ask(&GameInfo::Send_ReqArenaRankingList, std::int64_t{0}), 0);
  const auto& ranking = Info().ArenaRankingList().RankingSimpleList;
  // The player joins the opponents from the table and, with one fight won, stands last.
  EXPECT_EQ(ranking.size(), Tables::Game().NPCUserDatas.size() + 1);
  EXPECT_EQ(Record().Now_Rank, static_cast<int>(ranking.size()));

  // A new week counts its own fights; the points stay.
  SetClock(DateTime::Of(2026, 5, 12, 12), {});
  // The 12th is six days after the first fight but lies in the next calendar week, so the weekly
  // count is back at 0 before a new fight.
  Enter();
  EXPECT_EQ(Record().SR_TotalCnt, 0);
  EXPECT_EQ(Record().Now_Score, score);
}

TEST_F(OfflineArena, TheRankedKeepTheirTeams) {
  const auto members = [this](std::uint64_t luck) {
    Start();
    // Seeded after the restart, so each list is asked for with other random numbers; the teams
    // match only if they don't depend on them.
    Random::Seed(luck);
    EXPECT_EQ(Ask(&GameInfo::Send_ReqArenaRankingList, std::int64_t{0}), 0);
    std::vector<std::pair<int, int>> found;  // who, and her level
    for (const auto& team : Info().ArenaRankingList().RankingSimpleList)
      for (const auto& member : team->charlist)
        if (member) found.emplace_back(member->CharData->TableID, member->CharData->Level);
    return found;
  };
  EXPECT_EQ(members(1), members(2));
}

TEST_F(OfflineArena, AFightThatEndsWithTheProgramIsLostOnce) {
  Enter();
  Record().Now_Score = 1'010;
  // No End follows, so the next start settles the fight as a defeat: 1,010 - 25 = 985, and the
  // point paid stays spent, 3 - 1 = 2.
  EXPECT_EQ(Begin(), 0);
  // The second pass shows that the defeat is not taken again, which would give 960 and -2.
  for (int restarts = 0; restarts < 2; ++restarts) {
    Start();
    EXPECT_EQ(Record().Now_Score, 985);
    EXPECT_EQ(Record().Now_WinLoseCnt, -1);
    EXPECT_EQ(Record().Now_GradeId, 1);
    EXPECT_EQ(Points(), 2);
  }
  Points() = 0;
  EXPECT_NE(Begin(), 0);
}

TEST_F(OfflineArena, ItemsReopenTheSpecialModeAndChooseItsStage) {
  const std::int64_t change = run->server().AddItem(1065, 2), reset = run->server().AddItem(1066, 1);
  UserData& user = Info().UserData();
  user.LastPlaySpecialModeTime = DateTime::UtcNow().AddDays(1);
  EXPECT_EQ(Ask(&GameInfo::Send_ReqUseItem, reset, 1, 0), 0);
  EXPECT_LE(GameSupport::GetRemainTime(user.LastPlaySpecialModeTime).TotalSeconds(), 0);
  EXPECT_NE(Ask(&GameInfo::Send_ReqUseItem, change, 0, 20'002), 0);
  EXPECT_EQ(Ask(&GameInfo::Send_ReqUseItem, change, 1, 20'002), 0);
  EXPECT_EQ(user.NextPlaySpecialModeTableID, 20'002);
  EXPECT_NE(Ask(&GameInfo::Send_ReqUseItem, change, 1, 101), 0);  // a stage of the story
  // Two less the one accepted use: neither refusal took an item.
  EXPECT_EQ(Info().GetItemIDCount(1065), 1);
}

}  // namespace
