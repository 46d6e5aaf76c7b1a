/*
 * Takes the account model through a login, the move to a lobby and one request over real sockets
 * on the local machine. Two SecureServers play prepared replies in a fixed order: the login server
 * names the lobby's port in its move notice, and the lobby answers the key and the refresh. The
 * client accepts them through a certificate file written for the test. Frames run in real time
 * here, so waiting is bounded by a clock and not by a frame count.
 */
#include <gtest/gtest.h>

#include "engine/net/SecureNetwork.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/state/GameInfo.h"
#include "tests/support/GameServer.h"
#include "tests/support/SecureServer.h"
#include "tests/support/TemporaryFolder.h"

namespace {

template <class... Arguments>
Bytes Call(std::uint16_t id, const Arguments&... arguments) {
  constexpr std::uint8_t kCall = 2;
  CallMessage message;
  message.Write(id);
  (RC_MarshalerEx::Write(message, arguments), ...);
  return Frame(kCall, message.bytes());
}

// Takes the join, then gives each request its replies.
std::function<void(Stream&)> Answers(std::vector<std::vector<Bytes>> replies) {
  // The replies go by position, not by request number: the second entry answers whatever comes
  // second. They are moved into the function, which outlives this call.
  return [replies = std::move(replies)](Stream& stream) {
    constexpr std::uint8_t kJoined = 1;
    ReadFrame(stream);
    Write(stream, Frame(kJoined, {0}));
    for (const std::vector<Bytes>& each : replies) {
      ReadFrame(stream);
      for (const Bytes& reply : each) Write(stream, reply);
    }
    ReadFrame(stream);  // until it leaves
  };
}

// Over real sockets, at real pace: the log-in, the move to the lobby, and an ordinary request.
TEST(SecureRoadTest, IntoTheLobbyOverRealSockets) {
  Preferences::EraseAll();
  GameServer records;
  CallNetwork::Use(nullptr);  // the machine's network, not the one inside the test
  const Identity identity("server");
  const TemporaryFolder folder;
  // The server's identity goes into the file of accepted certificates, which has to be set before
  // the client connects.
  identity.Write(folder.path + "/trusted.pem");
  SecureNetwork::Machine().SetCertificates(folder.path + "/trusted.pem");

  PktInfoRefreahUserInfo refreshed;
  refreshed.nowGoods_.goodsValues_[0] = 77;
  // The lobby is made first, since the login server's reply needs its port.
  SecureServer lobby(identity, Answers({{Call(GlobalS2C::Common::AckLogOnCreditKey, std::uint64_t{0})},
                                        {Call(GlobalS2C::Common::AckRefrashUserInfo, refreshed)}}));
  PktInfoSimpleSvr place;
  place.startPort_ = place.endPort_ = lobby.port();
  place.svrTP_ = 3;
  place.addr_ = "127.0.0.1";
  SecureServer login(
      identity,
      Answers({{Call(LoginS2C::Common::AckLoginAndUserInfo, records.common, records.account),
                Call(LoginS2C::Common::NotiUserLoginChangeData, records.changes)},
               {Call(GlobalS2C::Common::NotiMoveUserInSvrToSvr, std::uint64_t{0}, records.creditKey, place)}}));

  Engine engine;
  AppMgr::Instance().ServerAddr = "127.0.0.1";
  AppMgr::Instance().ServerPort = login.port();
  GameInfo& account = GameInfo::Instance();
  // Takes the flag by reference because a callback changes it while the frames run. It gives up
  // after a minute.
  auto until = [&](const bool& so) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!so && std::chrono::steady_clock::now() < end) {
      engine.Frame(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return so;
  };
  bool entered = false, answered = false;
  account.DoInitGame(true);
  account.SvrConnect_Login(true, [&](int result, const PktMsgType*) { entered = result == 0; });
  ASSERT_TRUE(until(entered));
  EXPECT_EQ(account.UserData().UUID, 7'001);
  account.Send_ReqRefrashUserInfo([&](int, const PktMsgType* reply) { answered = reply; });
  EXPECT_TRUE(until(answered));
  EXPECT_EQ(account.UserData().Goods[0], 77);
  // Leaving ends the last read on the lobby's side.
  account.ReleaseConnections();
  SecureNetwork::Machine().SetCertificates("");
  Preferences::EraseAll();
}

}  // namespace
