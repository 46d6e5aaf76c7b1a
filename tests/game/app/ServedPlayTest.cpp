/*
 * Taps through the lobby at random while the server side behaves just as randomly. Answer may hold
 * back, refuse or repeat a reply, and Surprise, called before each tap, sends unasked news and
 * lets held replies go. Until entered is set after Enter, Answer sends one plain reply to each
 * request, so entering isn't disturbed. SEED feeds the whims, the game's own Random and the hand.
 */
#include "engine/base/Random.h"
#include "game/data/CommunityData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "tests/support/Asked.h"
#include "tests/support/RandomHand.h"
#include "tests/support/ServedLobby.h"

namespace {

// The lobby in the hands of somebody who taps at random, while its server does what it likes: it refuses, answers twice
// or late, and sends news that nobody has asked for.
//   TAPS=400 SEED=7 build/development/tests --gtest_filter=ServedPlay.*
class ServedPlay : public ServedLobby {
 protected:
  ServedPlay() {
    server.account.userInfo_.expLv_.lv_ = 40;
    for (std::uint32_t id = 1; id <= 12; ++id) {
      PktInfoMission::Pass::Piece& mission = server.account.mission_.pass_.infos_.emplace_back();
      mission.missionID_ = id, mission.value_ = id <= 5 ? 0 : 3;
    }
    // Each list gets one user with an id from 10 to 109, drawn anew at every request, so a user
    // may appear in two lists at once.
    server.line.Answer(LobbyC2S::Common::ReqCommunityInfoGet, [this](auto&) {
      PktInfoCommunity community;
      for (auto* users : {&community.friends_, &community.friAskFromUser_, &community.friToAsk_})
        users->infos_.emplace_back().info_.uuid_ = 10 + random() % 100;
      server.Send(LobbyS2C::Common::AckCommunityInfoGet, community);
    });
    server.line.AnswerOthers([this](const LoopbackServer::Request& request) {
      if (const std::uint16_t reply = GameServer::ReplyTo(request.id)) Answer(reply);
    });
  }

  void Answer(std::uint16_t reply) {
    constexpr std::uint64_t kRefusals[] = {1, 100'500, 111'404, 111'433, 200'064};
    // 97 to 99 hold the reply back, 70 to 96 send a refusal in its place, 60 to 69 send it twice
    // and the rest once. Before entering the whim is 0.
    const auto whim = entered ? random() % 100 : 0;
    if (whim >= 97) return late.push_back(reply);
    if (whim >= 70) return server.Send(GlobalS2C::Common::NotiCommonErr, kRefusals[random() % std::size(kRefusals)]);
    server.SendEmpty(reply);
    if (whim >= 60) server.SendEmpty(reply);
  }

  void Surprise() {
    using namespace GlobalS2C::Common;
    constexpr std::uint16_t kNews[] = {NotiSvrReloadTableInfo, NotiUpdateWeekMission, NotiUserInfluMissionChange,
                                       NotiUpdateGllaMission,  NotiUserPassChange,    NotiUserEventChange,
                                       NotiFriendFromAdd,      NotiFriendFromDel};
    if (random() % 8 == 0) server.SendEmpty(kNews[random() % std::size(kNews)]);
    if (late.empty() || random() % 4 != 0) return;
    // The newest held reply goes first, so replies can also arrive out of order.
    server.SendEmpty(late.back());
    late.pop_back();
  }

  // Seeded before Enter, because the community answer draws from it whatever entered says.
  std::mt19937_64 random;
  std::vector<std::uint16_t> late;
  bool entered = false;
};

TEST_F(ServedPlay, AServerThatDoesWhatItLikesLeavesAWayHome) {
  const int seed = Asked("SEED", 1), taps = Asked("TAPS", 400);
  random.seed(static_cast<std::uint64_t>(seed));
  Random::Seed(static_cast<std::uint64_t>(seed));
  Enter();
  for (std::int64_t& goods : info.UserData().Goods) goods = 5'000;
  entered = true;
  RandomHand hand(static_cast<std::uint64_t>(seed), DateTime::UtcNow());
  for (int tap = 0; tap < taps && !engine.runEnded(); ++tap) {
    if (AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) break;  // no answer came, or a stage began
    Surprise();
    hand.Act();
    // 400 taps give ten checks, after taps 40, 80 and so on.
    if (tap % 40 != 39) continue;
    ASSERT_EQ(hand.GoHome(), "");
  }
}

}  // namespace
