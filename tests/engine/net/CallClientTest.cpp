/*
 * Connects a CallClient to a LoopbackServer in the same process and checks how calls, replies and
 * changes of the connection are delivered. AskProxy sends a number, the server answers with the
 * same number, and TellStub notes it when the client is pumped. What the client tells about
 * joining and leaving is gathered as text in said. Delivery needs a frame and then a pump, and
 * most tests turn on what may or may not have arrived by then.
 */
#include <gtest/gtest.h>

#include <array>

#include "engine/net/CallClient.h"
#include "engine/net/LoopbackServer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Engine.h"

namespace {

constexpr std::uint16_t kAsk = 100, kTell = 200, kOdd = 300;

class AskProxy : public CallProxy {
 public:
  std::span<const std::uint16_t> GetRmiIDList() const override {
    static constexpr std::array ids{kAsk};
    return ids;
  }
  // Writes the id first and then the argument, the order in which the receiving side reads them.
  // Returns false when there is no connection.
  bool Ask(std::uint32_t number, const SendContext& context = SendContext::Reliable()) {
    CallMessage message;
    message.Write(kAsk);
    message.Write(number);
    return Send({kServerHost}, context, message, "", kAsk);
  }
};

class TellStub : public CallStub {
 public:
  std::span<const std::uint16_t> GetRmiIDList() const override {
    static constexpr std::array ids{kTell};
    return ids;
  }
  bool ProcessReceivedMessage(ReceivedCall& received, const void*) override {
    std::uint16_t id = 0;
    // An id that isn't its own is turned down with false, which lets the client report a call that
    // nobody takes.
    if (!received.message.Read(id) || id != kTell) return false;
    std::uint32_t number = 0;
    received.message.Read(number);
    heard.push_back(number);
    // Called after the number is noted, so a handler that disconnects here still finds its own
    // message counted.
    if (whenHeard) whenHeard();
    return true;
  }
  std::vector<std::uint32_t> heard;
  std::function<void()> whenHeard;
};

CallMessage Tell(std::uint32_t number) {
  CallMessage message;
  message.Write(kTell);
  message.Write(number);
  return message;
}

class CallClientTest : public testing::Test {
 protected:
  CallClientTest() {
    server.Listen("here", 1000, version);
    // The second port has an empty version, so joining it with the fixture's version must fail.
    server.Listen("here", 2000, Id16{});
    // Echoes the number asked, so the numbers a test hears show which of its calls were answered
    // and in what order.
    server.Answer(kAsk, [this](const LoopbackServer::Request& request) {
      std::uint32_t number = 0;
      request.Arguments().Read(number);
      server.Send(Tell(number));
    });
    client.Attach(proxy);
    client.Attach(stub);
    // Notes the name of the error; "None" stands for a join that worked.
    client.onJoinServerComplete = [this](const CallError& error, auto&) { said.emplace_back(NameOf(error.type)); };
    client.onLeaveServer = [this](const CallError& error) {
      said.push_back("left " + std::string(NameOf(error.type)));
    };
  }
  // The frame has to come first: what was sent during a frame isn't handed out by a pump in that
  // same frame.
  void Pump() {
    engine.Frame(0.05f);
    client.Pump();
  }
  void Join() {
    EXPECT_TRUE(client.Connect(params));
    Pump();
    EXPECT_TRUE(client.HasServer());
    // Removes the "None" of this join, so a test sees just what happens afterwards.
    said.clear();
  }

  Engine engine;
  // Has to stay before params, which copies it when the members are made.
  Id16 version{{1, 2, 3}};
  JoinParams params{version, "here", 1000};
  LoopbackServer server;
  CallClient client;
  AskProxy proxy;
  TellStub stub;
  std::vector<std::string> said;
};

TEST_F(CallClientTest, NothingArrivesBeforeTheNextFrame) {
  EXPECT_FALSE(proxy.Ask(1));
  client.Connect(params);
  client.Pump();  // as a restarted pump routine does, inside the call that connects
  EXPECT_EQ(said, std::vector<std::string>{});
  Pump();
  EXPECT_EQ(said, std::vector<std::string>{"None"});
  EXPECT_TRUE(proxy.Ask(7, SendContext::Secure()));
  // No frame has passed since the question, so this pump must bring nothing.
  client.Pump();
  EXPECT_TRUE(stub.heard.empty());
  Pump();
  EXPECT_EQ(stub.heard, std::vector<std::uint32_t>{7});
  ASSERT_EQ(server.requests.size(), 1u);
  // Both numbers are sent with the lowest byte first: 100 in two bytes, then 7 in four.
  EXPECT_EQ(server.requests[0].bytes, (LoopbackServer::Bytes{100, 0, 7, 0, 0, 0}));
  EXPECT_EQ(server.requests[0].context, SendContext::Secure());
}

TEST_F(CallClientTest, RefusedJoinsSayWhy) {
  // The first has no server at its address, and the second finds one with another version.
  for (JoinParams wrong : {JoinParams{version, "nowhere", 1000}, JoinParams{version, "here", 2000}}) {
    client.Connect(wrong);
    Pump();
  }
  server.refusesNextJoin = true;
  client.Connect(params);
  Pump();
  EXPECT_EQ(said, (std::vector<std::string>{"Unreachable", "WrongVersion", "Refused"}));
  EXPECT_FALSE(client.HasServer());
  EXPECT_FALSE(proxy.Ask(1));
}

TEST_F(CallClientTest, ThousandsOfWaitingRepliesComeInOnePumpInOrder) {
  Join();
  // Nothing is pumped in between, so all the replies pile up for a single pump.
  for (std::uint32_t i = 0; i < 10'000; ++i) proxy.Ask(i);
  Pump();
  ASSERT_EQ(stub.heard.size(), 10'000u);
  for (std::uint32_t i = 0; i < 10'000; ++i) ASSERT_EQ(stub.heard[i], i);
}

TEST_F(CallClientTest, AHandlerThatLeavesEndsThePump) {
  Join();
  for (std::uint32_t i = 0; i < 3; ++i) proxy.Ask(i);
  // Leaves from inside the handler of the first reply. The two that are waiting must not be handed
  // out any more, although the pump is still running.
  stub.whenHeard = [&] { client.Disconnect({0, 0, {111}}); };
  Pump();
  EXPECT_EQ(stub.heard.size(), 1u);
  EXPECT_FALSE(client.HasServer());
  EXPECT_EQ(said, std::vector<std::string>{});
  // The bytes given to Disconnect reach the server as its parting message.
  EXPECT_EQ(server.disconnects, std::vector<LoopbackServer::Bytes>{{111}});
  // The client's own leave is told in the next pump and not from within the one in which it
  // happened; the pump after that must not repeat it.
  Pump();
  EXPECT_EQ(said, std::vector<std::string>{"left None"});
  Pump();
  EXPECT_EQ(stub.heard.size(), 1u);
  EXPECT_EQ(said.size(), 1u);
}

TEST_F(CallClientTest, AnOldLeaveNeverStrikesANewConnection) {
  Join();
  proxy.Ask(1);
  // Leaves and joins again without a frame between. The reply to 1 and the news of leaving belong
  // to the old connection, so the new one may hear of neither.
  client.Disconnect({});
  client.Connect(params);
  Pump();
  EXPECT_EQ(said, std::vector<std::string>{"None"});
  EXPECT_TRUE(stub.heard.empty());
  EXPECT_TRUE(client.HasServer());
}

TEST_F(CallClientTest, ALostConnectionIsKnownAtOnceAndToldWithAnError) {
  Join();
  server.Drop();
  // Known without a frame or pump, so a call fails at once, while the callback waits for the next
  // pump. "Lost" tells this apart from leaving on purpose, which gives "None".
  EXPECT_FALSE(client.HasServer());
  EXPECT_FALSE(proxy.Ask(1));
  Pump();
  EXPECT_EQ(said, std::vector<std::string>{"left Lost"});
}

TEST_F(CallClientTest, CallsNobodyTakesAndBrokenOnesAreToldAndSkipped) {
  // Lists no ids and still gets to see the messages. It takes the id after kOdd alone and then
  // tries to read a text from it.
  class Reader : public CallStub {
    std::span<const std::uint16_t> GetRmiIDList() const override { return {}; }
    bool ProcessReceivedMessage(ReceivedCall& received, const void*) override {
      std::uint16_t id = 0;
      received.message.Read(id);
      std::string text;
      return id == kOdd + 1 && received.message.Read(text);
    }
  } reader;
  client.Attach(reader);
  std::vector<int> unknown;
  int exceptions = 0;
  client.onNoRmiProcessed = [&](std::uint16_t id) { unknown.push_back(id); };
  client.onException = [&](HostId, const std::string&) { ++exceptions; };
  Join();
  CallMessage odd, broken;
  odd.Write(kOdd);
  broken.Write(static_cast<std::uint16_t>(kOdd + 1));
  // No text can have this length, so reading it fails inside the stub. That must be reported once
  // as an exception and not as an unknown call.
  broken.WriteScalar(-5);  // the length of a text
  server.Send(odd);
  server.Send(broken);
  // Sent last, to show that the two bad messages don't keep a good one from arriving.
  server.Send(Tell(3));
  Pump();
  EXPECT_EQ(unknown, std::vector<int>{kOdd});
  EXPECT_EQ(exceptions, 1);
  EXPECT_EQ(stub.heard, std::vector<std::uint32_t>{3});
}

TEST_F(CallClientTest, HeldRepliesComeLater) {
  Join();
  // The question is received, but its reply stays with the server until this is cleared; it must
  // be late and not lost.
  server.holdsBack = true;
  proxy.Ask(1);
  Pump();
  EXPECT_TRUE(stub.heard.empty());
  server.holdsBack = false;
  Pump();
  EXPECT_EQ(stub.heard.size(), 1u);
}

}  // namespace
