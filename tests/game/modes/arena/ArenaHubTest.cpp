/*
 * Taps through the arena's lobby screens and compares what they show with the state behind them.
 * The tests write that state by hand, into the battle record, the user data, the gold or the
 * clock, and then open or renew a panel so that it is read again. A change of panel needs some
 * simulated seconds before the next look or tap. Seasons follow the clock set by the fixture, so
 * moving it forward is how a season comes to its end here.
 */
#include "engine/base/DateTime.h"
#include "game/data/ServerData.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/ui/equipment/UIBatchListSlotSlot.h"
#include "tests/support/LobbyVisit.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

// A player with two heroines, on a Wednesday.
class ArenaHub : public LobbyVisit {
 protected:
  ArenaHub() {
    SetClock(DateTime::Of(2026, 5, 6, 12), {});
    for (int heroine : {2, 3}) run.server().AddChar(heroine);
  }

  void Go(ePANELTYPE panel) {
    Screens().SetPanelType(panel);
    Seconds(1);
  }
  // Gives the text of the first label of that name below the screen. When none is found the answer
  // is "(hidden)", so a misspelt name looks just like a label that isn't shown. The screen has to
  // be active, since its object is used at once.
  static std::string Shown(const char* screen, const char* label) {
    for (const auto* text : Screens().GetActiveUI(screen)->object().BelowAll<TextLabel>())
      if (text->object().name == label) return text->text;
    return "(hidden)";
  }
  UserBattleData& Record() { return run.info().UserBattleData(); }
};

TEST_F(ArenaHub, TheArenaOpensBehindItsQualifiersAndASeasonIsJoinedOnce) {
  Go(ePANELTYPE::ARENA);
  // 99 and 100 lie on both sides of the limit: one point short brings only a message and leaves
  // the panel where it is.
  run.info().UserData().ArenaPrologueValue = 99;
  Tap("ArenaPanel", "OnClick_BattleArenaBtn");
  EXPECT_EQ(Told(), Says(1456));
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::ARENA);

  run.info().UserData().ArenaPrologueValue = 100;
  Screens().Renewal("ArenaPanel");
  EXPECT_EQ(Shown("ArenaPanel", "kArenaOpenToolTipLb"), "(hidden)");
  Tap("ArenaPanel", "OnClick_BattleArenaBtn");
  Seconds(1);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_TITLE);
  EXPECT_FALSE(Offers("ArenaTitlePanel", "OnClick_ArenaRewardBtn"));
  Tap("ArenaTitlePanel", "OnClick_ArenaTitleBtn");
  Seconds(1);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_MAIN);

  // Going back and in again must skip the title, because the season was joined by the tap on it.
  Screens().BackBtnEvent();
  Seconds(1);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::ARENA);
  Tap("ArenaPanel", "OnClick_BattleArenaBtn");
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_MAIN);

  // Having joined must outlast a new start too, not just the running session.
  Restart();
  Go(ePANELTYPE::ARENA);
  Tap("ArenaPanel", "OnClick_BattleArenaBtn");
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_MAIN);
}

TEST_F(ArenaHub, TheLastSeasonPaysTheFirstPlacesAndElseByGrade) {
  // Both dates lie on the Sunday before the fixture's Wednesday, so a season is over and its
  // reward is due. The one battle below makes her somebody who took part.
  Record().SeasonDay = Record().Now_RewardDate = DateTime::Of(2026, 5, 3, 22);
  Record().SR_TotalCnt = 1;
  Record().Now_GradeId = 12;
  // Places 1 and 3 are paid by rank, with 5 and 4 tickets. Rank 0 is no place at all and 4 is just
  // behind the first ones, so both fall back to the 3 tickets of grade 12.
  for (const auto& [rank, tickets] : {std::pair(0, "3"), {1, "5"}, {3, "4"}, {4, "3"}}) {
    Record().SR_Rank = rank;
    // Leaving for the hub first makes the title panel open afresh with the new rank.
    Go(ePANELTYPE::ARENA);
    Go(ePANELTYPE::ARENA_TITLE);
    // The loop overwrites this, so it ends with the count of the last slot, or stays empty if the
    // panel has no slots.
    std::string offered;
    for (const auto* slot : Screens().GetActiveUI("ArenaTitlePanel")->object().BelowAll<UIItemListSlot>())
      offered = slot->kCountLabel->text;
    EXPECT_EQ(offered, tickets) << rank;
  }
  EXPECT_TRUE(Offers("ArenaTitlePanel", "OnClick_ArenaRewardBtn"));
  // While this state is on, the reward can't be fetched, though nothing in the record has changed.
  run.info().ServerData().ArenaState = 1;
  Screens().Renewal("ArenaTitlePanel");
  EXPECT_FALSE(Offers("ArenaTitlePanel", "OnClick_ArenaRewardBtn"));
  run.info().ServerData().ArenaState = 0;
}

TEST_F(ArenaHub, WhoeverFoughtInASeasonIsPaidByMailOnceItIsOver) {
  run.info().UserData().ArenaPrologueValue = 100;
  const auto enter = [this] {
    Go(ePANELTYPE::ARENA);
    Tap("ArenaPanel", "OnClick_BattleArenaBtn");
    Seconds(1);
  };
  const auto mails = [this] { return run.info().MailList().size(); };
  // Joins the season of the fixture's week without going through the panels, and fights no battle
  // in it.
  run.info().Send_ReqArenaSeasonPlay(run.Answer());
  SetClock(DateTime::Of(2026, 5, 12, 12), {});
  enter();
  ASSERT_TRUE(Offers("ArenaTitlePanel", "OnClick_ArenaTitleBtn")) << "she only looked at it";
  // Counted before the tap, so mails that are already there don't matter. Joining anew after a
  // season without battles must add none.
  const std::size_t before = mails();
  Tap("ArenaTitlePanel", "OnClick_ArenaTitleBtn");
  Seconds(1);
  EXPECT_EQ(mails(), before);

  // One battle and some points in the second season are what make a reward due once the clock
  // passes its end.
  Record().SR_TotalCnt = 1;
  Record().Now_Score = 600;
  const DateTime monday = DateTime::Of(2026, 5, 18, 12);
  run.info().UserData().LoginBonusRecentDate = monday;  // its greeting was seen
  // The record was changed by hand, so it is saved here for the Restart further down.
  run.server().SaveLocalData();
  SetClock(monday, {});
  Seconds(2);
  enter();
  EXPECT_TRUE(Offers("ArenaTitlePanel", "OnClick_ArenaRewardBtn")) << "she played on while the season ended";
  Restart();
  enter();
  ASSERT_TRUE(Offers("ArenaTitlePanel", "OnClick_ArenaRewardBtn"));
  EXPECT_EQ(Shown("ArenaTitlePanel", "kRewardArenaRankingLb"), Says(1448, {6}));
  Tap("ArenaTitlePanel", "OnClick_ArenaRewardBtn");
  Seconds(1);
  EXPECT_EQ(mails(), before + 3);
  Tap("RewardListPopup", "OnClick_CloseBtn");
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_MAIN);
  // Coming in a second time must neither offer the title again nor pay again: the count stays at
  // three more than before.
  enter();
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_MAIN);
  EXPECT_EQ(mails(), before + 3);
}

TEST_F(ArenaHub, ATeamIsChosenByTapsAndFindsItsOpponent) {
  run.info().Send_ReqArenaSeasonPlay(run.Answer());
  Go(ePANELTYPE::ARENA_MAIN);
  const auto* badge = Screens().GetActiveUI("ArenaMainPanel")->object().Below<UIBatchListSlotSlot>();
  ASSERT_EQ(Hand::Tap(badge->object(), "OnClick_Slot"), "");
  EXPECT_EQ(Told(), Says(3240)) << "only a server has badges";
  // No place is filled yet, which has a message of its own. A team with a gap, as after the loop
  // below, gets another.
  Tap("ArenaMainPanel", "OnClick_FindBtn");
  EXPECT_EQ(Told(), Says(3161));
  // Fills the last and the first place and leaves the middle one empty. The cell has the same
  // number as the place, so no heroine is picked twice.
  for (int place : {2, 0}) {
    Tap("ArenaMainPanel", "OnClick_CharChangeBtn", place);
    TapCell("CharSeletePopup", place);
    Tap("CharSeletePopup", "OnClick_ArenaCharSelectBtn");
    Seconds(0.5f);
  }
  Tap("ArenaMainPanel", "OnClick_FindBtn");
  EXPECT_EQ(Told(), Says(3162));
  Tap("ArenaMainPanel", "OnClick_CharChangeBtn", 1);
  TapCell("CharSeletePopup", 1);
  Tap("CharSeletePopup", "OnClick_ArenaCharSelectBtn");
  Seconds(0.5f);

  // A search costs 100, as the fall from 1,000 to 900 below shows, so 99 is the largest sum that
  // must be refused.
  Gold() = 99;
  Tap("ArenaMainPanel", "OnClick_FindBtn");
  EXPECT_NE(Told(), "");
  EXPECT_FALSE(Screens().IsActiveUI("ArenaBattleConfirmPopup"));
  Gold() = 1'000;
  UIValue::Instance().SetValue(UIValue::EParamType::IsFriendPVP, true);  // she looked at her team there, and went home
  Tap("ArenaMainPanel", "OnClick_FindBtn");
  EXPECT_EQ(Gold(), 900);
  EXPECT_TRUE(Screens().IsActiveUI("ArenaBattleConfirmPopup"));
  EXPECT_TRUE(Offers("ArenaBattleConfirmPopup", "OnClick_SearchBtn")) << "it isn't the friends' match of before";
}

TEST_F(ArenaHub, TheSeasonIsToldInNumbers) {
  run.info().Send_ReqArenaSeasonPlay(run.Answer());
  // The sign tells wins from losses: -3 is shown as a streak of 3 in the text for it.
  Record().Now_WinLoseCnt = -3;
  Record().SR_TotalCnt = 3;
  // One win by the first and one by the third heroine make 2 of 3 battles, which is 66.7 percent.
  Record().SR_FirstWinCnt = Record().SR_ThirdWinCnt = 1;
  Go(ePANELTYPE::ARENA_MAIN);
  EXPECT_EQ(Shown("ArenaMainPanel", "kWinLabel"), Says(1446, {3}));
  EXPECT_NE(Shown("ArenaMainPanel", "kTotalBattleCountLb").find("66.7"), std::string::npos);
  EXPECT_EQ(Shown("ArenaMainPanel", "kArenaRankingLabel"), "-");

  // Two fights of the series remain and one is won, so of three marks the first shows a win and
  // the others stay open.
  Record().Now_PromotionRemainCnt = 2;
  Record().Now_PromotionWinCnt = 1;
  Screens().Renewal("ArenaMainPanel");
  std::string fights;
  // Writes one letter for each mark, in the order they are found, so that the whole row can be
  // compared as one string.
  for (const auto* fight : Screens().GetActiveUI("ArenaMainPanel")->object().BelowAll<ArenaGradeUpSpr>())
    fights += fight->winSpr->Live() ? 'w' : fight->loseSpr->Live() ? 'l' : '-';
  EXPECT_EQ(fights, "w--");
  EXPECT_EQ(Shown("ArenaMainPanel", "kArenaRankingLabel"), "(hidden)");
}

}  // namespace
