/*
 * Plays the arena from start to end: the qualifying stages, the choice of a team, battles won,
 * lost or given up, and the way back to the lobby. Helpers tap the real screens and wait until the
 * next one is there, and the tests then compare points, coins, tickets and battle counts. A team
 * has to be chosen before the first fight, and the arena's panel must be open again before the
 * next. The account and the game's state live as long as the run, so counts add up over the fights
 * of one test.
 */
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/battle/player/Player.h"
#include "game/data/ItemData.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FList.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "tests/support/GameRun.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

// From the lobby into the arena and back, by taps alone; only the fighting is decided by force.
class ArenaWay : public testing::Test {
 protected:
  // Two more heroines make a full team of three possible. The login bonus counts as seen today, so
  // its greeting doesn't cover the lobby, and the 5 BP are enough for five battles.
  ArenaWay() {
    for (int heroine : {2, 3}) run.account.server().AddChar(heroine);
    Info().UserData().LoginBonusRecentDate = GameSupport::GetCurrentServerTime();
    OfflineAccount::Goods(eGOODSTYPE::GOLD) = 10'000;
    OfflineAccount::Goods(eGOODSTYPE::AP) = 50;
    OfflineAccount::Goods(eGOODSTYPE::BP) = 5;
  }

  static GameInfo& Info() { return GameInfo::Instance(); }
  // A failed assertion leaves only this helper, not the test that called it, so the message names
  // the screen and the operation.
  void Tap(const char* screen, const char* operation, int argument = 0) {
    ASSERT_EQ(run.Tap(screen, operation, argument), "") << screen << " " << operation;
  }
  void GoToLobby() {
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("MainPanel"); }));
  }
  // Needs the arena's main panel to be open. The place is also the number of the cell, so three
  // different heroines are chosen, and each popup must be gone before the next tap.
  void ChooseTeam() {
    for (int place : {0, 1, 2}) {
      Tap("ArenaMainPanel", "OnClick_CharChangeBtn", place);
      ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("CharSeletePopup"); }));
      run.Seconds(0.5f);
      const auto* list = LobbyUIManager::Instance()->GetActiveUI("CharSeletePopup")->object().Below<FList>();
      ASSERT_EQ(Hand::Tap(list->ListItem()[place].mGameObject->Own<PushButton>()), "");
      Tap("CharSeletePopup", "OnClick_ArenaCharSelectBtn");
      ASSERT_TRUE(run.WaitFor([this] { return !run.ScreenIsOpen("CharSeletePopup"); }));
    }
  }
  // Comes back as soon as the arena's world exists. The first bout may not have begun by then, so
  // whoever needs a fighter has to wait for IsBattleStart.
  void Fight() {
    Tap("ArenaMainPanel", "OnClick_FindBtn");
    Tap("ArenaBattleConfirmPopup", "OnClick_BattleBtn");
    ASSERT_TRUE(run.WaitFor([] { return Arena() != nullptr; }));
  }
  // Null in the lobby and in any other kind of battle, which is how the waits tell that the arena
  // has been loaded.
  static WorldPVP* Arena() { return dynamic_cast<WorldPVP*>(GameRun::world()); }
  // Ends a battle by letting one side lose bout after bout. The side is given as a getter, not as
  // a fighter, because the next bout may bring another one. The loop stops when the battle has
  // ended or no bout starts in time.
  void LoseAllBouts(Player* (WorldPVP::*loser)() const) {
    while (run.WaitFor([] { return Arena()->IsBattleStart || Arena()->IsEndGame; }) && !Arena()->IsEndGame) {
      Player* fighter = (Arena()->*loser)();
      fighter->SetHp(0);
      fighter->CommandAction(eActionCommand::Die, nullptr);
      // Waits until this bout is over; otherwise the loop would find it still running and strike
      // the same fighter again.
      ASSERT_TRUE(run.WaitFor([] { return !Arena()->IsBattleStart; }));
    }
  }
  static std::size_t CountObjects() {
    std::size_t count = 0;
    Scenes::VisitRoots([&](SceneObject& root) {
      // The count is above zero after the increase, so this is always true and the visit goes on
      // through the whole branch.
      root.VisitBranch([&](SceneObject&) { return ++count > 0; });
      return true;
    });
    return count;
  }
  void ReturnToArena() {
    Tap("ArenaResultPopup", "OnBtnClose");
    ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("ArenaMainPanel"); }));
  }

  GameRun run;
};

TEST_F(ArenaWay, ThreeQualifiersOpenIt) {
  // The value is the share reached so far, not what a stage adds: playing the first one twice
  // leaves it at 30.
  for (const auto& [stage, share] : {std::pair(92001, 30), {92001, 30}, {92002, 60}, {92003, 100}}) {
    run.StartStage(stage);
    run.KillAllEnemies();
    EXPECT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("GameResultPanel"); }));
    EXPECT_EQ(Info().UserData().ArenaPrologueValue, share);
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    ASSERT_TRUE(run.WaitFor([] { return LobbyUIManager::Instance() != nullptr; }));
  }
}

TEST_F(ArenaWay, FromTheLobbyThroughAWonALostAndAGivenUpBattle) {
  Info().UserData().ArenaPrologueValue = 100;
  GoToLobby();
  Tap("MainPanel", "OnClick_PVPArenaBtn");
  Tap("ArenaPanel", "OnClick_BattleArenaBtn");
  Tap("ArenaTitlePanel", "OnClick_ArenaTitleBtn");
  ChooseTeam();

  const auto& record = Info().UserBattleData();
  // A reference, like the record above, so later checks read the present amount, while points and
  // won keep the numbers after the first battle.
  const std::int64_t& coins = OfflineAccount::Goods(eGOODSTYPE::BATTLECOIN);
  Fight();
  EXPECT_EQ(OfflineAccount::Goods(eGOODSTYPE::BP), 4);
  LoseAllBouts(&WorldPVP::GetCurrentOpponentTeamCharOrNull);
  const int points = record.Now_Score;
  const std::int64_t won = coins;
  EXPECT_GT(points, 0);
  EXPECT_GT(won, 0);
  ReturnToArena();
  EXPECT_FALSE(run.ScreenIsOpen("ArenaLosePopup"));

  Fight();
  LoseAllBouts(&WorldPVP::GetCurrentPlayerTeamCharOrNull);
  // A lost battle takes points away but no coins: the coins are still the same after all three.
  EXPECT_LT(record.Now_Score, points);
  ReturnToArena();
  Tap("ArenaLosePopup", "OnClick_CloseBtn");

  Fight();
  ASSERT_TRUE(run.WaitFor([] { return Arena()->IsBattleStart; }));
  Tap("ArenaPlayPanel", "OnBtnSurrender");
  Tap("MessagePopup", "OnClickYes");
  ReturnToArena();
  // The win is followed by a loss and a surrender, which counts as one too: the streak turns to -1
  // and then to -2. Each battle cost one BP, so 2 of 5 are left.
  EXPECT_EQ(record.SR_TotalCnt, 3);
  EXPECT_EQ(record.Now_WinLoseCnt, -2);
  EXPECT_EQ(coins, won);
  EXPECT_EQ(OfflineAccount::Goods(eGOODSTYPE::BP), 2);
  Tap("ArenaLosePopup", "OnClick_StrongerBtn");
  EXPECT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("HowToBeStrongPopup"); }));
}

TEST_F(ArenaWay, ABattleThatWasBrokenOffIsLostAndTheLobbySaysSo) {
  // Saved as if the game had ended in the middle of a battle. The next login finds the mark and
  // counts that battle, and the lobby then shows a message.
  Info().UserBattleData().Fights = true;
  run.account.server().SaveLocalData();
  run.account.server().Proc_Login(run.account.Answer());
  EXPECT_EQ(Info().UserBattleData().SR_TotalCnt, 1);
  GoToLobby();
  EXPECT_TRUE(run.ScreenIsOpen("MessagePopup"));
}

// Only a server knows friends, and which grade a series brings: both are set here.
TEST_F(ArenaWay, FriendsFightForNothingAndANewGradeIsShownOverItsResult) {
  Info().UserData().ArenaPrologueValue = 100;
  Info().Send_ReqArenaSeasonPlay(run.account.Answer());
  GoToLobby();
  LobbyUIManager::Instance()->SetPanelType(ePANELTYPE::ARENA_MAIN);
  run.Seconds(1);
  ChooseTeam();
  Fight();
  // Set while the battle runs, before its last bout, so that they are there when the result is
  // worked out.
  Arena()->PromoteState = WorldPVP::ePromoteState::Testing;
  Arena()->CurrentGrade = 0;
  LoseAllBouts(&WorldPVP::GetCurrentOpponentTeamCharOrNull);
  ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("ArenaGradeUpPopup"); }));
  run.Seconds(1);
  // The result lies beneath the new grade's popup, so a tap on its button must fail until that
  // popup is closed. A tap anywhere on the screen does that.
  EXPECT_NE(run.Tap("ArenaResultPopup", "OnBtnClose"), "");
  Hand::TapAt({100, 100});
  run.Seconds(1);
  EXPECT_FALSE(run.ScreenIsOpen("ArenaGradeUpPopup"));
  ReturnToArena();

  LobbyUIManager::Instance()->SetPanelType(ePANELTYPE::MAIN);
  run.Seconds(1);
  UIValue::Instance().SetValue(UIValue::EParamType::IsFriendPVP, true);
  constexpr int kAttackTonic = 1063;
  // She owns a tonic and its switch is still on, so only the kind of match can keep the buff away.
  run.account.server().AddItem(kAttackTonic, 1);
  Info().ArenaATK_Buff_Flag = true;  // it was on in an earlier battle
  LobbyUIManager::Instance()->ShowUI("ArenaBattleConfirmPopup", true);
  run.Seconds(1);
  Tap("ArenaBattleConfirmPopup", "OnClick_BattleBtn");
  ASSERT_TRUE(run.WaitFor([] { return Arena() && Arena()->IsBattleStart; }));
  EXPECT_TRUE(Info().ArenaATK_Buff_Flag);
  EXPECT_FALSE(Arena()->UIPVP->SprAtkBuff->Live()) << "it has no effect here";
  LoseAllBouts(&WorldPVP::GetCurrentPlayerTeamCharOrNull);
  Tap("ArenaResultPopup", "OnBtnClose");
  // A match between friends leads back to the lobby's main panel, not to the arena, and losing it
  // brings no advice.
  ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("MainPanel"); }));
  EXPECT_FALSE(run.ScreenIsOpen("ArenaLosePopup"));
  // Both numbers are still those of the first battle: one counted, and one BP of 5 spent.
  EXPECT_EQ(Info().UserBattleData().SR_TotalCnt, 1);
  EXPECT_EQ(OfflineAccount::Goods(eGOODSTYPE::BP), 4);
}

TEST_F(ArenaWay, PointsAloneBringANewGradeWithoutAServer) {
  Info().Send_ReqArenaSeasonPlay(run.account.Answer());
  // Close enough to the next grade that the points of one win are sufficient.
  Info().UserBattleData().Now_Score = 2'990;
  Info().UserBattleData().Now_GradeId = 3;
  GoToLobby();
  LobbyUIManager::Instance()->SetPanelType(ePANELTYPE::ARENA_MAIN);
  run.Seconds(1);
  ChooseTeam();
  Fight();
  LoseAllBouts(&WorldPVP::GetCurrentOpponentTeamCharOrNull);
  ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("ArenaGradeUpPopup"); }));
  run.Seconds(1);
  Hand::TapAt({100, 100});
  run.Seconds(1);
  ReturnToArena();

  Fight();
  LoseAllBouts(&WorldPVP::GetCurrentOpponentTeamCharOrNull);
  // Long enough for the popup to appear if it were coming: a second win within the new grade must
  // not announce it again.
  run.Seconds(5);
  EXPECT_FALSE(run.ScreenIsOpen("ArenaGradeUpPopup"));
}

TEST_F(ArenaWay, FightsLeaveNothingBehind) {
  Info().UserData().ArenaPrologueValue = 100;
  // Six battles need more than the 5 BP given at the start.
  OfflineAccount::Goods(eGOODSTYPE::BP) = 20;
  Info().Send_ReqArenaSeasonPlay(run.account.Answer());
  GoToLobby();
  LobbyUIManager::Instance()->SetPanelType(ePANELTYPE::ARENA_MAIN);
  run.Seconds(1);
  ChooseTeam();
  std::vector<std::size_t> objects;
  for (int fight = 0; fight < 6; ++fight) {
    Fight();
    LoseAllBouts(&WorldPVP::GetCurrentOpponentTeamCharOrNull);
    ReturnToArena();
    run.Seconds(2);
    // Counted in the same place each time, two seconds after the return, when the result's objects
    // have had time to go.
    objects.push_back(CountObjects());
  }
  // The first fights may create things that are kept for later, so the third is compared with the
  // sixth: from there on the number must not grow.
  EXPECT_EQ(objects[2], objects[5]);
}

}  // namespace
