/*
 * Walks through the arena as a player of a scripted server that refuses requests, and checks that
 * a refusal can be read and leaves a way on or back to the lobby. TapTwice is used on the way in:
 * the first tap is refused, the second gets a real reply. Refuse and ReadRefusal are used alone
 * where there is no button to try again, namely when the battle's end is reported and when the
 * player comes back from it. Answers stay set on the server, so the second battle uses those that
 * the first one left there.
 */
#include "game/app/Layers.h"
#include "game/battle/player/Player.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserData.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "tests/support/ServedLobby.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
namespace Ask = GlobalC2S::Common;
namespace Reply = GlobalS2C::Common;

// The arena of a player whom a server knows.
class ServedArena : public ServedLobby {
 protected:
  // Prepares packages, layers and the server's records before the test calls Enter. Setting a team
  // is echoed back as its own acknowledgement until TapTwice puts other answers in its place.
  ServedArena() {
    OpenPackages({"ai", "animation_char", "background", "director", "effect", "projectile"});
    SetUpLayerTable();
    server.common.arenaSeasonTime_.endTime_.time_ = kSeasonEnd;
    server.account.stageInfo_.arenaProc_ = 100;
    record.lastRewardTime_.time_ = kSeasonEnd;
    record.nowGradeID_ = 1;
    server.Echo(Ask::ReqSetArenaTeam, Reply::AckSetArenaTeam);
  }

  // Lets up to 600 × 0.05 = 30 seconds pass. The condition is asked once more at the end, also
  // after a success, so it must be repeatable.
  bool WaitFor(const std::function<bool()>& condition) {
    for (int i = 0; i < 600 && !condition(); ++i) Seconds(0.05f);
    return condition();
  }
  void Refuse(std::uint16_t request) {
    server.line.Answer(request, [this](auto&) { server.Send(Reply::NotiCommonErr, std::uint64_t{100'500}); });
  }
  // Looks in the current FManager and not in Screens(), because the refusal may appear in the
  // arena as well as in the lobby. A failed ASSERT leaves only this function, and the test goes
  // on.
  void ReadRefusal() {
    ASSERT_TRUE(WaitFor([] { return FManager::Current()->IsActiveUI("MessagePopup"); }));
    Seconds(0.5f);
    ASSERT_EQ(Hand::Tap(FManager::Current()->GetActiveUI("MessagePopup")->object(), "OnClickOK"), "");
    Seconds(0.5f);
  }
  // The server says no; the player reads why and tries again, with a server that answers.
  template <class Record>
  void TapTwice(std::uint16_t request, std::uint16_t reply, const Record& answer, const char* screen,
                const char* operation, int argument = 0) {
    Refuse(request);
    Tap(screen, operation, argument);
    ReadRefusal();
    // The lambda holds its own copy of the answer, as it runs later, when the request arrives.
    server.line.Answer(request, [this, reply, answer](auto&) { server.Send(reply, answer); });
    Tap(screen, operation, argument);
  }
  // Null in the lobby and while a scene loads, so waits must test it before they use it.
  static WorldPVP* Arena() { return dynamic_cast<WorldPVP*>(World::Current()); }

  static constexpr std::uint64_t kSeasonEnd = 20'990'101'220'000'000;
  PktInfoUserArenaRec record;
};

TEST_F(ServedArena, EachRefusalOnTheWayLeavesAWayOut) {
  Enter();
  Tap("MainPanel", "OnClick_PVPArenaBtn");
  Seconds(1);
  TapTwice(Ask::ReqArenaRankingList, Reply::AckArenaRankingList, PktInfoArenaRankList(), "ArenaPanel",
           "OnClick_BattleArenaBtn");
  Seconds(1);
  TapTwice(Ask::ReqArenaSeasonPlay, Reply::AckArenaSeasonPlay, record, "ArenaTitlePanel", "OnClick_ArenaTitleBtn");
  Seconds(1);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::ARENA_MAIN);

  Tap("ArenaMainPanel", "OnClick_CharChangeBtn", 2);
  Seconds(0.5f);
  PktInfoUserArenaTeam team;
  // Place 2 is the one whose button was tapped above, so the reply agrees with what the player
  // chose.
  team.CUIDs_[2] = static_cast<std::uint64_t>(info.CharList().front()->CUID);
  TapTwice(Ask::ReqSetArenaTeam, Reply::AckSetArenaTeam, team, "CharSeletePopup", "OnClick_ArenaCharSelectBtn");
  Seconds(0.5f);
  info.UserData().Goods[+eGOODSTYPE::GOLD] = 10'000;  // the lobby's other replies know of none
  info.UserData().Goods[+eGOODSTYPE::BP] = 5;
  PktInfoArenaSearchEnemyAck found;
  found.enemyInfo_.userInfo_.uuid_ = 7;
  // The search has cost 100 of the 10'000 gold set above. The start below reports the same sum, so
  // it takes no more.
  found.userGold_ = 9'900;
  TapTwice(Ask::ReqArenaEnemySearch, Reply::AckArenaEnemySearch, found, "ArenaMainPanel", "OnClick_FindBtn");
  Seconds(0.5f);
  PktInfoArenaGameStartAck start;
  start.userGold_ = 9'900;
  TapTwice(Ask::ReqArenaGameStart, Reply::AckArenaGameStart, start, "ArenaBattleConfirmPopup", "OnClick_BattleBtn");

  // What was fought is lost, but nobody stays in an empty place.
  const auto inLobby = [](const char* screen) {
    return LobbyUIManager::Instance() && Screens().IsActiveUI(screen) && !Screens().kBlackScene->Live();
  };
  const auto fight = [this] {
    ASSERT_TRUE(WaitFor([] { return Arena() && Arena()->IsBattleStart; }));
    Arena()->Surrender();
  };
  // Must be set before the fight, since giving up ends the battle and so leads to this request.
  Refuse(Ask::ReqArenaGameEnd);
  fight();
  ASSERT_TRUE(WaitFor([] { return Arena()->IsEndGame; }));
  ReadRefusal();
  ASSERT_TRUE(WaitFor([&] { return inLobby("MainPanel"); }));
  // Gives the login bonus time to appear; it is closed as often as it shows, or it would lie over
  // what comes next.
  Seconds(2);
  while (Screens().IsActiveUI("DailyLoginBonusPopup")) Tap("DailyLoginBonusPopup", "OnClick_BGBtn");

  PktInfoArenaGameEndAck end;
  end.record_ = record;
  // The player gives up this battle too, so the 40 points and 12 coins checked below can come only
  // from this reply and not from a victory.
  end.record_.nowScore_ = 40;
  end.userGoods_.goodsValues_[+eGOODSTYPE::BATTLECOIN] = 12;
  server.line.Answer(Ask::ReqArenaGameEnd, [this, end](auto&) { server.Send(Reply::AckArenaGameEnd, end); });
  // Set now but read only after the second battle, when the way back to the arena asks for the
  // list. The player must then end up at MainPanel.
  Refuse(Ask::ReqArenaRankingList);
  Screens().SetPanelType(ePANELTYPE::ARENA_MAIN);
  Seconds(1);
  info.UserData().Goods[+eGOODSTYPE::GOLD] = 10'000;
  info.UserData().Goods[+eGOODSTYPE::BP] = 5;
  Tap("ArenaMainPanel", "OnClick_FindBtn");
  Seconds(0.5f);
  Tap("ArenaBattleConfirmPopup", "OnClick_BattleBtn");
  fight();
  ASSERT_TRUE(WaitFor([] { return FManager::Current()->IsActiveUI("ArenaResultPopup"); }));
  EXPECT_EQ(Arena()->AddGrade, 40);
  EXPECT_EQ(Arena()->AddCoin, 12);
  Seconds(1);
  ASSERT_EQ(Hand::Tap(FManager::Current()->GetActiveUI("ArenaResultPopup")->object(), "OnBtnClose"), "");
  ASSERT_TRUE(WaitFor([] { return LobbyUIManager::Instance() != nullptr; }));
  ReadRefusal();
  EXPECT_TRUE(WaitFor([&] { return inLobby("MainPanel"); }));
}

}  // namespace
