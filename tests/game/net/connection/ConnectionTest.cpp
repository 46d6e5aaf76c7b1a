/*
 * Drives NetMgr and the request facades of NETStatic against a GameServer inside the process, and
 * looks at what the server recorded. Connecting and asking merely start something: replies reach
 * the handlers bound on Recv() while frames run, so a test calls Frames between an action and the
 * check of its outcome. JoinLogin and JoinLobby bring the fixture to a known state. The server's
 * list of farewells tells with which reason numbers connections were left.
 */
#include <gtest/gtest.h>

#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgrRemoteCall.h"
#include "tests/support/GameServer.h"

namespace {

using Bytes = LoopbackServer::Bytes;
using Reasons = std::vector<int>;

// The connections without the account model's part: a test binds what it wants to hear.
class ConnectionTest : public testing::Test {
 protected:
  // Runs after the members are built, so the engine already exists when the manager is made; the
  // manager goes away with the engine, as the last test shows.
  ConnectionTest() { NETStatic::DoInitNetwork(true); }

  NetMgr& manager() { return *NETStatic::Mgr(); }
  void Frames(int count = 2) {
    while (count-- > 0) engine.Frame(0.05f);
  }
  void JoinLogin() {
    EXPECT_TRUE(manager().DoAllInOneConnect(eServerType::LOGIN, login, true));
    Frames();
    EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
  }
  void JoinLobby() {  // straight, so without a key
    server.creditKey = {};
    EXPECT_TRUE(manager().DoAllInOneConnect(eServerType::LOBBY, lobby, true));
    Frames();
    EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
    // Forgets what the join itself sent, so that tests can count their own requests from zero.
    server.line.requests.clear();
  }

  Engine engine;
  GameServer server;
  const NetConnectInfo login{GameServer::kLoginAddress, GameServer::kLoginPort};
  const NetConnectInfo lobby{GameServer::kLobbyAddress, GameServer::kLobbyPort};
};

TEST_F(ConnectionTest, OneServerIsActiveAndTheOthersLearnWhyTheyAreLeft) {
  EXPECT_EQ(manager().GetActiveSvrType(), eServerType::RANKING);
  EXPECT_FALSE(manager().DoAllInOneReConnect(eServerType::LOGIN, true));
  EXPECT_FALSE(manager().DoDisConnectByActiveNet(true));
  JoinLogin();
  EXPECT_EQ(server.Farewells(), Reasons{});
  JoinLogin();  // once more
  EXPECT_EQ(server.Farewells(), Reasons{111});

  for (auto type : {eServerType::NONE, static_cast<eServerType>(1), eServerType::COMMUNITY, eServerType::CHAT,
                    eServerType::BRIDGE, static_cast<eServerType>(200)})
    EXPECT_FALSE(manager().DoAllInOneConnect(type, lobby, true));
  EXPECT_FALSE(manager().DoAllInOneConnect(eServerType::LOGIN, lobby, false));  // it stays where it is
  EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());

  EXPECT_TRUE(manager().DoDisConnectByActiveNet(true));
  EXPECT_FALSE(manager().IsConnectingAboutActiveSvr());
  EXPECT_EQ(manager().GetActiveSvrType(), eServerType::LOGIN);
  // Asked for the lobby, the manager goes back to the login's address: that is the server it was
  // last connected to.
  EXPECT_TRUE(manager().DoAllInOneReConnect(eServerType::LOBBY, true));
  EXPECT_EQ(server.line.joins.back(), std::pair(login.ipAddr_, login.port_));
  EXPECT_EQ(server.Farewells(), (Reasons{111, 100, 100}));

  server.line.disconnects.clear();
  // The result is false, and yet the active type changes and the old connection is left with 110.
  EXPECT_FALSE(manager().DoAllInOneConnect(eServerType::RANKING, lobby, false));
  EXPECT_EQ(manager().GetActiveSvrType(), eServerType::RANKING);
  EXPECT_EQ(server.Farewells(), Reasons{110});
  manager().DoRelease(NetMgr::eConnectKind::DISCONNECT_LOGOUT);
  // Round brackets make six entries of 110: the one from above and five added by the release.
  // Braces would make a list of 6 and 110.
  EXPECT_EQ(server.Farewells(), Reasons(6, 110));
}

TEST_F(ConnectionTest, NothingArrivesWhileTheGameStandsStill) {
  manager().DoAllInOneConnect(eServerType::LOGIN, login, true);
  // With the clock at 0, twenty frames do not complete the join; at 1 the usual two are enough, so
  // it was held up and not lost.
  Clock::SetScale(0);
  Frames(20);
  EXPECT_FALSE(manager().IsConnectingAboutActiveSvr());
  Clock::SetScale(1);
  Frames();
  EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
}

// The pump that delivers the call is stopped and started again by its handler.
TEST_F(ConnectionTest, AHandlerMayConnectAgainWhereItWasCalled) {
  JoinLogin();
  int heard = 0;
  // The first reply makes the handler connect anew from within the pump; later ones stop at the
  // comparison and just return true.
  NETStatic::PktGbl().Recv().AckLogOut = [&](HostId, auto&) {
    return ++heard > 1 || manager().DoAllInOneConnect(eServerType::LOGIN, login, true);
  };
  server.answers = 2;  // the second one is for the connection that was left
  // First round: one reply is heard, the handler reconnects, and the second reply belongs to the
  // old connection, so heard is 1. Second round: nothing reconnects, both replies come through,
  // and 1 + 2 gives 3.
  for (int expected : {1, 3}) {
    NETStatic::PktGbl().ReqLogOut();
    Frames(4);
    EXPECT_EQ(heard, expected);
    EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
  }
}

// Every request travels as the lists say, and its reply finds its handler.
TEST_F(ConnectionTest, EveryRequestGoesOutAndItsReplyArrives) {
  JoinLobby();
  std::uint16_t answered = 0;
  // Sends one request, checks its number and port at the server, and then waits for the matching
  // handler to leave the reply's number in answered. The reset to 0 keeps an earlier reply from
  // counting for this one.
  auto check = [&](std::uint16_t id, const char* name, auto& facade, auto send) {
    SCOPED_TRACE(name);
    answered = 0;
    send(facade);
    EXPECT_EQ(server.Last().id, id);
    EXPECT_EQ(server.Last().port, lobby.port_);
    Frames();
    EXPECT_EQ(answered, GameServer::ReplyTo(id));
  };
// The lists call these macros once per entry. HEAR binds a handler that takes arguments of any
// type and notes its number; ASK sends a request with a default-made argument, or with none where
// the list names none.
#define HEAR(id, Name, ...) stub.Name = [&](HostId, const CallContext&, const auto&...) { return answered = id, true; };
#define ASK(id, Name, Context, ...) check(id, #Name, facade, [](auto& to) { to.Name(__VA_OPT__(__VA_ARGS__{})); });
  {
    auto& facade = NETStatic::PktGbl();
    auto& stub = facade.Recv();
    GLOBAL_S2C(HEAR)
    GLOBAL_C2S(ASK)
  }
  {
    auto& facade = NETStatic::PktProd();
    auto& stub = facade.Recv();
    PRODUCT_S2C(HEAR)
    PRODUCT_C2S(ASK)
  }
  {
    auto& facade = NETStatic::PktLby();
    auto& stub = facade.Recv();
    LOBBY_S2C(HEAR)
    LOBBY_C2S(ASK)
  }
  // One request per list entry, 129 in all. A new entry in a list has to be added to its number
  // here.
  EXPECT_EQ(server.line.requests.size(), 52u + 34u + 43u);

  auto travelled = [&](std::uint16_t id) {
    for (const auto& request : server.line.requests)
      if (request.id == id) return std::pair(request.context.encryption, request.context.compression);
    return std::pair(CallEncryption::None, CallCompression::None);
  };
  EXPECT_EQ(travelled(20'221), std::pair(CallEncryption::None, CallCompression::Zip));
  EXPECT_EQ(travelled(20'223), std::pair(CallEncryption::Strong, CallCompression::Zip));
  EXPECT_EQ(travelled(20'224), std::pair(CallEncryption::Strong, CallCompression::None));
  EXPECT_EQ(travelled(30'037), std::pair(CallEncryption::None, CallCompression::None));
  EXPECT_EQ(travelled(30'038), std::pair(CallEncryption::Strong, CallCompression::None));
}

TEST_F(ConnectionTest, RequestsAreTheirNumberAndTheirArgument) {
  NETStatic::PktGbl().ReqPing();  // nobody is connected yet
  EXPECT_TRUE(server.line.requests.empty());
  JoinLobby();
  NETStatic::PktGbl().ReqPing();
  // 30'001 is 0x7531, low byte first. A request without an argument is just these two bytes.
  EXPECT_EQ(server.Last().bytes, (Bytes{0x31, 0x75}));
  NETStatic::PktLby().ReqSetMainRoomTheme(2);
  EXPECT_EQ(server.Last().bytes, (Bytes{0xFA, 0x4E, 2}));
  NETStatic::PktGbl().ReqSetTutorialFlag(5);
  EXPECT_EQ(server.Last().bytes, (Bytes{0x4B, 0x75, 5, 0, 0, 0, 0, 0, 0, 0}));
  NETStatic::PktGbl().ReqLogOnCreditKey({{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}});
  EXPECT_EQ(server.Last().bytes, (Bytes{0x32, 0x75, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}));
}

TEST_F(ConnectionTest, ANoticeHandsThePlayerOverAndAWrongKeyLeadsBack) {
  JoinLogin();
  // An error in the reply leaves the player at the login and without a key.
  server.moveError = 5;
  NETStatic::PktLgn().ReqMoveToLobby();
  Frames();
  EXPECT_EQ(manager().GetActiveSvrType(), eServerType::LOGIN);
  EXPECT_EQ(NETStatic::creditKey(), Id16{});

  server.moveError = 0;
  NETStatic::PktLgn().ReqMoveToLobby();
  NETStatic::PktLgn().ReqMoveToLobby();  // the second answer finds the connection left
  Frames(4);
  EXPECT_EQ(server.Farewells(), Reasons{111});
  EXPECT_EQ(manager().GetActiveSvrType(), eServerType::LOBBY);
  EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
  // The key from the notice is the last thing sent, and the client forgets it once used, as the
  // next line checks.
  EXPECT_EQ(GameServer::Read<Id16>(server.Last()), server.creditKey);
  EXPECT_EQ(NETStatic::creditKey(), Id16{});

  // The lobby refuses this key, whereupon the client joins the login server again by itself.
  NETStatic::PktGbl().ReqLogOnCreditKey(NETStatic::creditKey());
  Frames(4);
  EXPECT_EQ(manager().GetActiveSvrType(), eServerType::LOGIN);
  EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
  EXPECT_EQ(server.line.joins.back(), std::pair(login.ipAddr_, login.port_));
}

TEST_F(ConnectionTest, BrokenAndUnknownCallsAreSkipped) {
  JoinLobby();
  std::vector<std::string> names;
  NETStatic::PktLby().Recv().AckUserSetName = [&](HostId, auto&, const PktInfoStr& name) {
    names.push_back(name.str_);
    return true;
  };
  const Bytes broken[] = {{},
                          {0x20},                                             // half a number
                          {0xFF, 0xFF},                                       // unknown
                          {0x1A, 0x4F},                                       // one before the first
                          {0x20, 0x4F},                                       // without its argument
                          {0x20, 0x4F, 6, 'a', 0},                            // cut off
                          {0x20, 0x4F, 0x41},                                 // a text of length -1
                          {0x20, 0x4F, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x3F}};  // a text without an end
  for (const Bytes& bytes : broken) server.line.Send(CallMessage(bytes));
  // A whole call after the broken ones: its arrival shows that they were dropped one by one and
  // that reading went on.
  server.line.Send(CallMessage({0x20, 0x4F, 2, 'a', 0}));
  Frames();
  EXPECT_EQ(names, std::vector<std::string>{"a"});
  EXPECT_TRUE(manager().IsConnectingAboutActiveSvr());
}

TEST_F(ConnectionTest, TenThousandRepliesArriveInOnePumpAndInOrder) {
  JoinLobby();
  std::vector<std::uint32_t> marks;
  NETStatic::PktLby().Recv().AckUserSetMark = [&](HostId, auto&, std::uint32_t mark) {
    marks.push_back(mark);
    return true;
  };
  constexpr std::uint32_t kReplies = 10'000;
  server.line.holdsBack = true;
  for (std::uint32_t mark = 0; mark < kReplies; ++mark) server.Send(20'252, mark);
  Frames();
  EXPECT_TRUE(marks.empty());
  server.line.holdsBack = false;
  // One frame, not the usual two: the pump must empty the queue in a single go.
  Frames(1);
  EXPECT_EQ(marks.size(), kReplies);
  EXPECT_TRUE(std::is_sorted(marks.begin(), marks.end()));
}

TEST(NETStaticTest, WithoutAManagerRequestsGoNowhere) {
  ASSERT_FALSE(NETStatic::Mgr());
  NETStatic::PktLby().ReqUserMarkList();
  EXPECT_FALSE(NETStatic::PktLby().Recv().AckUserMarkList);
  {
    Engine engine;
    NETStatic::DoInitNetwork(false);
    EXPECT_FALSE(NETStatic::Mgr()->DoAllInOneConnect(eServerType::LOGIN, {}, true));
    NETStatic::Reset();
    NETStatic::DoInitNetwork(true);
    EXPECT_TRUE(NETStatic::Mgr());
  }
  EXPECT_FALSE(NETStatic::Mgr());
  EXPECT_EQ(NETStatic::GetRand(3, 3), 3u);
}

}  // namespace
