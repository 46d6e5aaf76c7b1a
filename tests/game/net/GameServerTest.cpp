/*
 * Checks the test server GameServer from the outside, with a bare CallClient in place of the
 * game's own connection manager. A Player joins an address, sends a request with Ask and gets back
 * the raw messages that came in reply, which the test reads field by field. The one test follows a
 * session from the login into the lobby and through a reconnect, and takes the lobby's address and
 * key from the server's own reply.
 */
#include <gtest/gtest.h>

#include "engine/net/CallClient.h"
#include "engine/scene/Engine.h"
#include "game/net/connection/NetMgrRemoteCall.h"
#include "tests/support/GameServer.h"

namespace {

// A client that keeps what it hears, as bytes.
struct Player {
  struct Ears : CallStub {
    std::span<const std::uint16_t> GetRmiIDList() const override { return {}; }
    bool ProcessReceivedMessage(ReceivedCall& received, const void*) override {
      heard.push_back(received.message);
      return true;
    }
    std::vector<CallMessage> heard;
  };
  Engine engine;
  GameServer server;
  CallClient client;
  Ears ears;

  Player() { client.Attach(ears); }
  // The version sent depends on the port: entry 2 of the array for the login, entry 3 for any
  // other. A frame and a pump must pass before the client knows its server.
  void Join(const std::string& address, std::uint16_t port) {
    bool login = port == GameServer::kLoginPort;
    client.Connect({NetMgrRemoteCall::RC_PKT_VER_ARR[login ? 2 : 3], address, port});
    engine.Frame(0.05f);
    client.Pump();
    EXPECT_TRUE(client.HasServer());
  }
  // Old messages are dropped before sending, so the result holds just what arrived after this
  // request. The arguments are written left to right behind the number.
  template <class... Arguments>
  std::vector<CallMessage> Ask(std::uint16_t id, const Arguments&... arguments) {
    CallMessage message;
    message.Write(id);
    (RC_MarshalerEx::Write(message, arguments), ...);
    ears.heard.clear();
    EXPECT_TRUE(client.Send({kServerHost}, SendContext::Reliable(), message));
    engine.Frame(0.05f);
    client.Pump();
    return ears.heard;
  }
};

// Reading moves the message on, so this has to come once and first; the fields behind the number
// are read next.
std::uint16_t IdOf(CallMessage& message) {
  std::uint16_t id = 0;
  message.Read(id);
  return id;
}

TEST(GameServerTest, TheRoadFromTheLoginIntoTheLobbyAndBack) {
  Player player;
  player.Join(GameServer::kLoginAddress, GameServer::kLoginPort);
  auto replies = player.Ask(20'101, PktInfoAuthLogin{});
  ASSERT_EQ(replies.size(), 2u);
  EXPECT_EQ(IdOf(replies[0]), 20'154);
  PktInfoLoginCommon common;
  PktInfoDetailUser account;
  EXPECT_TRUE(RC_MarshalerEx::Read(replies[0], common) && RC_MarshalerEx::Read(replies[0], account));
  EXPECT_EQ(replies[0].left(), 0u);
  EXPECT_EQ(account.charInfo_.at(0).cuid_, account.userInfo_.mainCuid_);
  EXPECT_EQ(IdOf(replies[1]), 20'152);

  replies = player.Ask(20'102);
  ASSERT_EQ(replies.size(), 1u);
  EXPECT_EQ(IdOf(replies[0]), 30'206);
  std::uint64_t error = 1;
  Id16 key;
  PktInfoSimpleSvr lobby;
  RC_MarshalerEx::Read(replies[0], error);
  RC_MarshalerEx::Read(replies[0], key);
  RC_MarshalerEx::Read(replies[0], lobby);
  EXPECT_EQ(error, 0u);
  player.client.Disconnect({0, 0, {111}});
  player.Join(lobby.addr_, lobby.startPort_);
  for (const Id16& tried : {key, Id16{}}) {
    replies = player.Ask(30'002, tried);
    EXPECT_EQ(IdOf(replies.at(0)), 30'232);
    RC_MarshalerEx::Read(replies[0], error);
    EXPECT_EQ(error == 0, tried == key);
  }
  replies = player.Ask(20'208, std::string("abc"));
  // 20'256 is 0x4F20, sent low byte first; 6 is the length in bytes of three two-byte characters.
  EXPECT_EQ(replies.at(0).bytes(), (LoopbackServer::Bytes{0x20, 0x4F, 6, 'a', 0, 'b', 0, 'c', 0}));

  player.server.line.Drop();
  player.client.Disconnect({0, 0, {100}});
  player.Join(lobby.addr_, lobby.startPort_);
  replies = player.Ask(30'008, PktInfoReconnectUserInfoReq{});
  EXPECT_EQ(IdOf(replies.at(0)), 30'238);
  // Both come from the loop above: the reconnect asks for no key.
  EXPECT_EQ(player.server.Count(30'002), 2);
  EXPECT_EQ(player.server.line.disconnects, (std::vector<LoopbackServer::Bytes>{{111}, {100}}));
}

}  // namespace
