/*
 * Tests the queue in which GameInfo keeps its requests to the server. Ask appends a request and
 * sends the head; the facade Sent writes the call into a list, and a reply, an error or
 * ClearProtocolData takes the request away again. A waiting request holds up what is added behind
 * it, so a test clears the queue between two requests that must both go out. The last test does
 * without the fixture and passes its replies through a GameServer, frame by frame.
 */
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/protocols/RequestIds.h"
#include "game/ui/title/IAPManager.h"
#include "tests/support/AccountFixture.h"
#include "tests/support/GameServer.h"

using namespace GlobalC2S::Common;

// A connected account whose requests end in a list.
class RequestQueueTest : public AccountFixture {
 protected:
  // The text is made at the moment of the call, so a list that is changed afterwards doesn't
  // change what was noted.
  struct Sent : PacketGlobalBase {
    std::vector<std::string> calls;
    void ReqReflashLoginBonus() override { calls.push_back("bonus"); }
    void ReqSetTutorialFlag(const std::uint64_t& flag) override { calls.push_back("flag " + std::to_string(flag)); }
    void ReqRewardTakeAchieve(const PktInfoTIDList& ids) override {
      calls.push_back("achieve " + std::to_string(ids.tids_.size()));
    }
  };
  RequestQueueTest() {
    NETStatic::DoSetPktGlobal(sent);
    info.SetConnectValue(true);
    analytics = new KeptAnalytics;
    // Services owns the object from here on. The raw pointer is kept for reading the events and is
    // good as long as nobody resets the service again.
    Services::Current().analytics.reset(analytics);
  }

  void Ask(int id, std::shared_ptr<PktMsgType> record, bool wait = true) {
    info.AddProtocolData(ePacketType::Global, id, std::move(record), callback);
    info.SendProtocolData(wait);
  }
  void Ask(int id, std::int64_t number) {
    info.AddProtocolData(ePacketType::Global, id, number, callback);
    info.SendProtocolData(true);
  }
  // Rounding of the float can add a frame, so the time-out test keeps half a second away from its
  // limit.
  void Seconds(float seconds) {
    for (; seconds > 0; seconds -= 0.1f) engine.Frame(0.1f);
  }

  std::shared_ptr<Sent> sent = std::make_shared<Sent>();
  KeptAnalytics* analytics;
  std::vector<const PktMsgType*> answers;
  OnReceiveCallBack callback = [this](int result, const PktMsgType* reply) {
    EXPECT_EQ(result, 0);
    answers.push_back(reply);
  };
};

TEST_F(RequestQueueTest, AReplyEndsTheHeadWhateverItIs) {
  // A text record answers a request for the login bonus: the queue compares no types and hands on
  // the very pointer that it got.
  PktInfoStr reply;
  info.RecvProtocolData(&reply);  // nobody waits
  Ask(ReqReflashLoginBonus, nullptr);
  info.AddProtocolData(ePacketType::Global, ReqSetTutorialFlag, 3, nullptr);
  EXPECT_EQ(sent->calls, std::vector<std::string>{"bonus"});
  info.RecvProtocolData(&reply);
  EXPECT_EQ(answers, std::vector<const PktMsgType*>{&reply});

  // What comes behind waits for somebody to send it.
  EXPECT_EQ(sent->calls.size(), 1u);
  // A new login sends the waiting head again without removing it. Two logins therefore send flag 3
  // twice, and it still needs its reply.
  info.OnNetReLogin(0, nullptr);
  info.OnNetReLogin(0, nullptr);
  EXPECT_EQ(sent->calls, (std::vector<std::string>{"bonus", "flag 3", "flag 3"}));
  info.RecvProtocolData(7);
  EXPECT_FALSE(info.IsProtocolData());

  Ask(ReqReflashLoginBonus, nullptr, false);  // sent and forgotten
  EXPECT_FALSE(info.IsProtocolData());
  EXPECT_EQ(answers.size(), 1u);
}

TEST_F(RequestQueueTest, RequestsAreCountedAsTheyAreSent) {
  auto groups = std::make_shared<PktInfoTIDList>();
  Ask(ReqRewardTakeAchieve, groups, false);
  // The empty list was sent but counted nothing; this one gives an event for each id, 4 and 5.
  groups->tids_ = {4, 5};
  Ask(ReqRewardTakeAchieve, groups, false);
  // Flag 0 is sent like any other, but no event tells of it.
  Ask(ReqSetTutorialFlag, 0);
  info.ClearProtocolData();
  Ask(ReqSetTutorialFlag, 2);
  info.ClearProtocolData();
  Ask(ReqRewardTakeAchieve, std::make_shared<PktInfoStr>());  // not what the call takes
  EXPECT_EQ(sent->calls, (std::vector<std::string>{"achieve 0", "achieve 2", "flag 0", "flag 2"}));

  std::vector<std::string> told;
  for (auto& [name, values] : analytics->events)
    told.push_back(name + " " + values.at(0).first + " " + std::to_string(std::get<std::int64_t>(values[0].second)));
  EXPECT_EQ(told, (std::vector<std::string>{"RewardTakeAchieve GroupID 4", "RewardTakeAchieve GroupID 5",
                                            "TutorialFlag FlagIndex 2"}));
}

TEST_F(RequestQueueTest, OneTimeOutRunsAtATime) {
  config.NetTimeOutSend = 2;
  int first = 0, second = 0;
  info.StartTimeoutCheckSend([&] { ++first; });
  Seconds(1);
  info.StartTimeoutCheckSend([&] { ++second; });
  Seconds(1.5f);
  // With a limit of 2 seconds, 2.5 have passed since the first start and 1.5 since the second.
  // Silence means that the second start replaced the first.
  EXPECT_EQ(first + second, 0);
  Seconds(1);
  EXPECT_EQ(second, 1);
  info.StartTimeoutCheckSend([&] { ++first; });
  info.StopTimeOut();
  Seconds(3);
  EXPECT_EQ(first, 0);

  Ask(ReqReflashLoginBonus, nullptr);
  Seconds(3);
  EXPECT_TRUE(info.IsProtocolData());  // only a login or an error empties the queue
}

TEST_F(RequestQueueTest, AServerErrorEmptiesTheQueueAndCallsNobody) {
  IAPManager::Instance().IsBuying = true;
  info.UsedAccountTypeInGetLink = eAccountType::APPLE;
  Preferences::SetText("IAPBuyReceipt", "receipt");
  for (std::uint64_t error : {1'002ull, 1'005ull, 1'009ull, 100'008ull, 110'014ull, 110'043ull, 111'432ull, 111'438ull,
                              200'064ull, 150'000ull, 1'003ull, ~0ull}) {
    // Each code gets a fresh waiting request, so each has to empty the queue by itself.
    Ask(ReqReflashLoginBonus, nullptr);
    EXPECT_TRUE(info.RecvNotiCommonErr(error));
    EXPECT_FALSE(info.IsProtocolData()) << error;
  }
  EXPECT_TRUE(answers.empty());
  EXPECT_FALSE(IAPManager::Instance().IsBuying);
  EXPECT_EQ(info.UsedAccountTypeInGetLink, eAccountType::DEFAULT);
  EXPECT_TRUE(Preferences::Has("IAPBuyReceipt"));  // until the player has read it
}

TEST_F(RequestQueueTest, CallbacksOutsideTheQueueStayUnderTheirNames) {
  info.SetCallBackList("Send_ReqLogin", callback);
  // The second argument says whether the entry is taken out: false leaves it, the first true
  // removes it, and the next finds an empty function.
  info.GetCallBackList("Send_ReqLogin", false)(0, nullptr);
  EXPECT_TRUE(info.ContainsCallBackListKey("Send_ReqLogin"));
  EXPECT_TRUE(info.GetCallBackList("Send_ReqLogin", true));
  EXPECT_FALSE(info.GetCallBackList("Send_ReqLogin", true));
  EXPECT_EQ(answers.size(), 1u);
}

TEST(RequestRoadTest, TenThousandWaitingRepliesAreAppliedInOnePumpInOrder) {
  Engine engine;
  GameServer server;
  GameInfo& info = GameInfo::Instance();
  AppMgr::Instance().ServerAddr = GameServer::kLoginAddress;
  AppMgr::Instance().ServerPort = GameServer::kLoginPort;
  info.DoInitGame(true);
  info.SvrConnect_Login(true, nullptr);
  for (int i = 0; i < 20; ++i) engine.Frame(0.05f);

  std::vector<std::int64_t> gold;
  OnReceiveCallBack note = [&](int, const PktMsgType*) {
    gold.push_back(info.UserData().Goods[0]);
    info.SetCallBackList("Send_ReqReConnectUserInfo", note);  // which is called once
  };
  info.SetCallBackList("Send_ReqReConnectUserInfo", note);
  constexpr std::int64_t kReplies = 10'000;
  server.line.holdsBack = true;
  for (std::int64_t i = 0; i < kReplies; ++i) {
    PktInfoReconnectUserInfoAck reply;
    reply.nowGoods_.goodsValues_[0] = static_cast<std::uint64_t>(i);
    server.Send(30'238, reply);
  }
  server.line.holdsBack = false;
  // The loop stops after the first frame that applied a reply, so all 10,000 must have come in
  // that one frame.
  for (int i = 0; i < 3 && gold.empty(); ++i) engine.Frame(0.05f);
  ASSERT_EQ(gold.size(), static_cast<std::size_t>(kReplies));
  // Reply number i carries the value i, so a sorted list means that the order was kept.
  EXPECT_TRUE(std::is_sorted(gold.begin(), gold.end()));
  Preferences::EraseAll();
}
