/*
 * Plays the game's account model against a GameServer through logins, lost lines and silence, and
 * checks that requests end and that the client stays usable. RoadTest clears the preferences and
 * sets the server's address; LogIn, EnterLobby and Refresh start requests, and Seconds moves the
 * game's time so that replies, time-outs and pings can happen. The counters logins and refreshed
 * rise in the callbacks, and just for results of 0, so a test sees both missing and doubled
 * answers in them.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "tests/support/GameServer.h"
#include "tests/support/ScreenStage.h"

namespace {

constexpr std::uint16_t kLogin = 20'101, kMove = 20'102, kKey = 30'002, kPing = 30'001, kReconnect = 30'008,
                        kRefresh = 30'007, kSoldCard = 31'054;

// The whole client against its servers, from the title's touch on.
class RoadTest : public testing::Test {
 protected:
  RoadTest() {
    // What an earlier test saved must not steer the login here, so the preferences are erased
    // before and after.
    Preferences::EraseAll();
    AppMgr::Instance().ServerAddr = GameServer::kLoginAddress;
    AppMgr::Instance().ServerPort = GameServer::kLoginPort;
  }
  ~RoadTest() override { Preferences::EraseAll(); }

  void Seconds(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) engine.Frame(0.05f);
  }
  void LogIn() {
    account.DoInitGame(true);
    account.SvrConnect_Login(true, [this](int result, const PktMsgType*) { logins += result == 0; });
  }
  void EnterLobby() {
    LogIn();
    Seconds(1);
    EXPECT_TRUE(InLobby());
  }
  void Refresh() {
    account.Send_ReqRefrashUserInfo([this](int result, const PktMsgType* reply) { refreshed += result == 0 && reply; });
  }
  // All three are needed: the active type stays set after a connection has ended, so alone it
  // would not show a live lobby.
  bool InLobby() const {
    return account.IsConnect() && NETStatic::Mgr()->GetActiveSvrType() == eServerType::LOBBY &&
           NETStatic::Mgr()->IsConnectingAboutActiveSvr();
  }

  Engine engine;
  GameServer server;
  GameInfo& account = GameInfo::Instance();
  int logins = 0, refreshed = 0;
};

TEST_F(RoadTest, IntoTheLobbyAndBackAfterALoss) {
  EnterLobby();
  EXPECT_EQ(logins, 1);
  EXPECT_EQ(account.UserData().UUID, 7'001);
  EXPECT_EQ(server.Farewells(), std::vector<int>{111});

  Refresh();
  Refresh();  // not while another request waits
  Seconds(0.2f);
  EXPECT_EQ(refreshed, 1);
  EXPECT_EQ(server.Count(kRefresh), 1);
  Seconds(61);
  EXPECT_EQ(server.Count(kPing), 1);

  server.line.Drop();
  Seconds(0.2f);
  EXPECT_FALSE(account.IsConnect());
  // The request made on the lost line is kept: it is not sent yet, but it succeeds after the
  // reconnect, which is why refreshed is 2 at the end.
  Refresh();
  EXPECT_EQ(server.Count(kRefresh), 1);
  Seconds(1);
  EXPECT_TRUE(InLobby());
  EXPECT_EQ(server.Farewells(), (std::vector<int>{111, 100}));
  EXPECT_EQ(server.Count(kReconnect), 1);
  EXPECT_EQ(server.Count(kKey), 1);
  EXPECT_EQ(refreshed, 2);
}

// The title's popups talk to the login server, and connect to it again after a loss.
TEST_F(RoadTest, ALossBeforeTheLoginLeavesTheLoginWhole) {
  account.DoInitGame(true);
  // False connects without logging in; the login itself follows below with Send_ReqLogin.
  account.SvrConnect_Login(false, nullptr);
  Seconds(0.2f);
  server.line.Drop();
  Seconds(0.2f);
  int counted = 0;
  account.Send_ReqGetTotalRelocateCntToNotComplete([&](int result, const PktMsgType*) { counted += result == 0; });
  Seconds(0.5f);
  EXPECT_EQ(counted, 1);

  account.Send_ReqLogin([this](int result, const PktMsgType*) { logins += result == 0; });
  Seconds(1);
  EXPECT_TRUE(InLobby());
  EXPECT_EQ(logins, 1);
  EXPECT_EQ(server.Count(kKey), 1);
  EXPECT_EQ(server.Count(kReconnect), 0);
}

// Wherever the line is lost or the server falls silent: the next touch on the title leads into the lobby.
TEST_F(RoadTest, ALostLineAnywhereLeavesTheClientUsable) {
  // SilentJoin: the server answers no join from the start. SilentMove: it stops answering joins
  // once the move was asked for, so the lobby cannot be entered. Drop: the line is cut at the
  // request with the given number.
  enum Loss { SilentJoin, SilentMove, Drop };
  const std::pair<Loss, std::uint16_t> losses[] = {{SilentJoin, 0}, {Drop, kLogin},    {Drop, kMove},
                                                   {SilentMove, 0}, {Drop, kKey},      {Drop, kRefresh},
                                                   {Drop, kPing},   {Drop, kReconnect}};
  for (auto [loss, at] : losses) {
    SCOPED_TRACE(std::to_string(loss) + " " + std::to_string(at));
    server.line.requests.clear();
    server.losesLineAt = at;
    server.line.answersJoins = loss != SilentJoin;
    LogIn();
    // Runs frame by frame until the move request has reached the server, then silences joins in
    // time for the lobby's.
    while (loss == SilentMove && server.line.answersJoins) {
      engine.Frame(0.05f);
      server.line.answersJoins = server.Count(kMove) == 0;
    }
    Seconds(1);
    // The client sends the reconnect request after a loss in the lobby, so one has to be caused
    // here for the second loss to happen.
    if (at == kReconnect) {
      EXPECT_TRUE(InLobby());
      server.line.Drop();
      Seconds(0.2f);
    }
    Refresh();
    Seconds(80);  // all time-outs run out, and a ping is due

    server.losesLineAt = 0;
    server.line.answersJoins = true;
    // From here the server answers as usual again. Zeroed counters make the 1s below stand for
    // this login and this refresh, not for remains of the failed ones.
    logins = refreshed = 0;
    EnterLobby();
    EXPECT_EQ(logins, 1);
    Refresh();
    Seconds(0.2f);
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(account.CharList().size(), 1u);
  }
}

TEST_F(RoadTest, OnlyItsOwnReplyEndsARequest) {
  EnterLobby();
  server.answers = 0;
  Refresh();
  Seconds(0.2f);
  server.answers = 1;
  // A reply to something else arrives while the refresh waits; the queue must still hold the
  // request.
  server.SendEmpty(kSoldCard);
  Seconds(0.2f);
  EXPECT_TRUE(account.IsProtocolData());
  server.SendEmpty(GameServer::ReplyTo(kRefresh));
  Seconds(0.2f);
  EXPECT_EQ(refreshed, 1);
}

TEST_F(RoadTest, AServerThatAnswersTwiceOrNeverOrUnaskedDoesNoHarm) {
  server.answers = 2;
  EnterLobby();
  EXPECT_EQ(logins, 1);
  Refresh();
  Seconds(0.2f);
  server.line.Drop();
  Seconds(0.2f);
  Refresh();
  Seconds(1);
  EXPECT_TRUE(InLobby());
  EXPECT_EQ(refreshed, 2);
  EXPECT_EQ(server.Count(kRefresh), 2);

  server.answers = 1;
  // Sends empty replies that nobody asked for. 30'206 is left out because it is the move notice,
  // which would lead the client away from the lobby.
  for (int id = 30'201; id <= 30'282; ++id)
    if (id != 30'206) server.SendEmpty(static_cast<std::uint16_t>(id));
  Seconds(0.2f);
  Refresh();
  Seconds(0.2f);
  EXPECT_EQ(refreshed, 3);
  EXPECT_EQ(account.CharList().size(), 1u);

  server.answers = 0;
  Refresh();
  Seconds(80);
  EXPECT_EQ(refreshed, 3);
  server.answers = 1;
  EnterLobby();
}

// Nobody waits for ever: the player is told, and led back to the title.
TEST_F(ScreenStage, AServerThatFallsSilentInALogInIsNoticed) {
  Preferences::EraseAll();
  manager->GetUI("MessagePopup");
  GameServer server;
  AppMgr::Instance().ServerAddr = GameServer::kLoginAddress;
  AppMgr::Instance().ServerPort = GameServer::kLoginPort;
  GameInfo& account = GameInfo::Instance();
  account.DoInitGame(true);
  account.Send_ReqStageEndFail(1'000, {});  // finds no server at all
  Seconds(20);
  EXPECT_TRUE(MessagePopup::IsActive);
  MessagePopup::ClosePopup();

  server.answers = 0;
  account.SvrConnect_Login(true, nullptr);
  // Nothing is shown after 10 seconds and the popup is there after 20, so the time-out lies
  // between the two.
  Seconds(10);
  EXPECT_FALSE(MessagePopup::IsActive);
  Seconds(10);
  EXPECT_TRUE(MessagePopup::IsActive);
  MessagePopup::ClosePopup();

  server.answers = 1;
  account.SvrConnect_Login(true, nullptr);
  Seconds(20);
  server.line.Drop();
  server.answers = 0;
  Seconds(0.2f);
  account.Send_ReqRefrashUserInfo({});
  Seconds(10);
  // Joins are still answered, just requests are not, so the client counts as connected while its
  // request runs out of time.
  EXPECT_TRUE(account.IsConnect());
  EXPECT_FALSE(MessagePopup::IsActive);
  Seconds(10);
  EXPECT_TRUE(MessagePopup::IsActive);
  MessagePopup::ClosePopup();

  account.Send_ReqAddCharacter(1, {});
  Seconds(20);
  EXPECT_TRUE(MessagePopup::IsActive);
  MessagePopup::ClosePopup();
  server.answers = 1;
  account.Send_ReqAddCharacter(1, {});
  Seconds(20);
  EXPECT_FALSE(MessagePopup::IsActive);

  server.answers = 0;
  account.Send_ReqRefrashUserInfo({});
  Seconds(0.2f);
  server.line.Drop();
  Seconds(0.2f);
  EXPECT_TRUE(MessagePopup::IsActive);  // at once: nobody will answer
  Preferences::EraseAll();
}

// Every request that the account model queues, with empty records both ways, ends when its reply has come. Such a reply
// means the things numbered 0.
TEST_F(RoadTest, EveryQueuedRequestEndsWithItsReply) {
  // Sent past the queue, or never; 30006 waits for the next login.
  const std::set<int> others = {30'001, 30'002, 30'003, 30'006, 30'008, 30'013, 30'017, 30'028, 30'050,
                                30'051, 30'052, 31'010, 31'024, 31'027, 31'028, 20'207, 20'225, 20'230};
  // The replies are empty and so speak of things numbered 0. The account gets a default-made
  // record of several kinds for them to refer to, and gets it before the login, because that is
  // when the client receives the account.
  PktInfoDetailUser& owned = server.account;
  owned.charInfo_.emplace_back();
  owned.weapons_.infos_.emplace_back();
  owned.gems_.infos_.emplace_back();
  owned.cards_.infos_.emplace_back();
  owned.items_.infos_.emplace_back();
  owned.badges_.infos_.emplace_back();
  EnterLobby();
  // The empty Type tags carry the argument's type, none or one, into the lambda. A record is sent
  // as a shared pointer; anything else, also no argument at all, goes in as the plain number 1.
  auto ask = [&]<class... Argument>(ePacketType type, int id, const char* name, Type<Argument>...) {
    if (others.contains(id) || !GameServer::ReplyTo(static_cast<std::uint16_t>(id))) return;
    SCOPED_TRACE(name);
    int ended = 0;
    auto callback = [&](int result, const PktMsgType*) { ended += result == 0; };
    if constexpr ((std::derived_from<Argument, PktMsgType> || ...))
      account.AddProtocolData(type, id, (std::make_shared<Argument>(), ...), callback);
    else
      account.AddProtocolData(type, id, 1, callback);
    account.SendProtocolData(true);
    Seconds(0.1f);
    EXPECT_EQ(server.Last().id, id);
    EXPECT_EQ(ended, 1);
    account.ClearProtocolData();
  };
#define ASK_GLOBAL(id, Name, Context, ...) ask(ePacketType::Global, id, #Name __VA_OPT__(, Type<__VA_ARGS__>{}));
#define ASK_PRODUCT(id, Name, Context, ...) ask(ePacketType::Product, id, #Name __VA_OPT__(, Type<__VA_ARGS__>{}));
#define ASK_LOBBY(id, Name, Context, ...) ask(ePacketType::Lobby, id, #Name __VA_OPT__(, Type<__VA_ARGS__>{}));
  GLOBAL_C2S(ASK_GLOBAL)
  PRODUCT_C2S(ASK_PRODUCT)
  LOBBY_C2S(ASK_LOBBY)
}

}  // namespace
