// Connections over a real socket of this machine, at real pace.
#include <gtest/gtest.h>

#include <chrono>
#include <optional>

#include "engine/net/CallClient.h"
#include "engine/net/SecureNetwork.h"
#include "engine/scene/Engine.h"
#include "tests/support/SecureServer.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Handles a received call by keeping a copy of it and reporting success, so tests can look at the
// calls in the order they came.
class AllCalls : public CallStub {
 public:
  std::span<const std::uint16_t> GetRmiIDList() const override { return {}; }
  bool ProcessReceivedMessage(ReceivedCall& received, const void*) override {
    calls.push_back(received);
    return true;
  }
  std::vector<ReceivedCall> calls;
};

class SecureNetworkTest : public testing::Test {
 protected:
  // The handlers only note the error type. An entry in joins or leaves therefore means that the
  // event has happened, whether it went well or not, and that is what the waiting loops look for.
  SecureNetworkTest() {
    client.Attach(stub);
    client.onJoinServerComplete = [this](const CallError& error, auto&) { joins.push_back(error.type); };
    client.onLeaveServer = [this](const CallError& error) { leaves.push_back(error.type); };
  }
  // The certificates belong to the shared Machine() network and outlive this fixture, so whatever
  // a test has set is replaced here.
  ~SecureNetworkTest() override { SecureNetwork::Machine().SetCertificates(""); }

  // SetCertificates takes a path, so the identity goes through a file. Each call writes to the
  // same path, and the network is then told to load it again.
  void Trust(const Identity& identity) {
    const std::string file = folder.path + "/trusted.pem";
    identity.Write(file);
    SecureNetwork::Machine().SetCertificates(file);
  }

  // A busy machine may need long for a handshake; waiting costs nothing where it doesn't.
  template <class F>
  void PumpUntil(F condition) {
    // A steady clock keeps the limit right even when the time of day is changed meanwhile.
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
    while (!condition() && std::chrono::steady_clock::now() < end) {
      engine.Frame(0.001f);
      client.Pump();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // The condition is asked once more to tell success from a timeout, so it must be repeatable
    // without side effects. A timeout marks the test as failed but lets it run on.
    EXPECT_TRUE(condition());
  }
  // Returns as soon as joins holds something, even an error. Who joins a second time must clear
  // joins first, or the old entry ends the wait at once.
  void Join(std::uint16_t port) {
    JoinParams params;
    params.version = {{1, 2, 3}};
    params.address = "127.0.0.1";
    params.port = port;
    // True only means that the attempt has begun. Even a port where nobody listens gives true here
    // and reports its failure through joins.
    EXPECT_TRUE(client.Connect(params));
    PumpUntil([&] { return !joins.empty(); });
  }

  Engine engine;
  CallClient client;
  AllCalls stub;
  std::vector<CallErrorType> joins, leaves;
  Identity self{"server"};
  TemporaryFolder folder;
};

TEST_F(SecureNetworkTest, CallsGoThereAndBackPackedOrNot) {
  std::vector<Bytes> got;
  std::optional<SecureServer> server;
  // The server's side of the talk: take the greeting, accept, send two frames back unchanged, then
  // wait for the goodbye. The client has to send in just this order, as each read waits for its
  // frame.
  server.emplace(self, [&](Stream& stream) {
    got.push_back(ReadFrame(stream));
    Write(stream, Frame(1, {0, 9}));
    for (int i = 0; i < 2; ++i) {
      got.push_back(ReadFrame(stream));
      Write(stream, got.back());
    }
    got.push_back(ReadFrame(stream));
  });
  Trust(self);
  Join(server->port());
  EXPECT_EQ(joins, std::vector{CallErrorType::None});
  // Equal bytes pack very well, so the size of the frame shows whether packing took place.
  CallMessage message(Bytes(100'000, 7));
  SendContext packed = SendContext::Secure();
  packed.compression = CallCompression::Zip;
  EXPECT_TRUE(client.Send({kServerHost}, packed, message));
  EXPECT_TRUE(client.Send({kServerHost}, SendContext::Reliable(), message));
  PumpUntil([&] { return stub.calls.size() == 2; });
  // HasServer turns false at once, while onLeaveServer is only told during later pumping.
  client.Disconnect({0, 0, {110}});
  EXPECT_FALSE(client.HasServer());
  PumpUntil([&] { return !leaves.empty(); });
  EXPECT_EQ(leaves, std::vector{CallErrorType::None});
  // The server's script writes to got, so the server is ended before got is read.
  server.reset();
  ASSERT_EQ(got.size(), 4u);

  // The frames came back as they were sent, so these checks cover both directions: content, order,
  // and the marks for packing and encryption.
  EXPECT_EQ(stub.calls[0].message.bytes(), message.bytes());
  EXPECT_EQ(stub.calls[0].compression, CallCompression::Zip);
  EXPECT_EQ(stub.calls[0].encryption, CallEncryption::Strong);
  EXPECT_EQ(stub.calls[1].message.bytes(), message.bytes());
  EXPECT_EQ(stub.calls[1].encryption, CallEncryption::None);
  EXPECT_EQ(got[0].size(), 6u + 16);  // the protocol's version
  EXPECT_LT(got[1].size(), 1'000u);
  EXPECT_EQ(got[3], Frame(3, {110}));
}

TEST_F(SecureNetworkTest, OnlyTrustedCertificatesAreTaken) {
  // A certificate counts if it is trusted itself or signed by a trusted authority. Only in the
  // second case must its name fit the address joined: wrongName fails through authority, yet
  // passes when it is trusted directly.
  Identity authority("authority"), stranger("stranger");
  Identity rightName("IP:127.0.0.1", &authority), wrongName("DNS:elsewhere.example", &authority);
  struct {
    const Identity& server;
    const Identity& trusted;
    CallErrorType expected;
  } cases[] = {{self, self, CallErrorType::None},
               {self, stranger, CallErrorType::Distrusted},
               {rightName, authority, CallErrorType::None},
               {rightName, stranger, CallErrorType::Distrusted},
               {wrongName, authority, CallErrorType::Distrusted},
               {wrongName, wrongName, CallErrorType::None}};
  for (auto& [identity, trusted, expected] : cases) {
    SCOPED_TRACE(&identity - &self);
    joins.clear();
    SecureServer server(identity, [](Stream& stream) {
      ReadFrame(stream);
      Write(stream, Frame(1, {0}));
    });
    Trust(trusted);
    Join(server.port());
    EXPECT_EQ(joins, std::vector{expected});
  }
  // This failure shows in what Connect returns, so there is nothing to wait for.
  SecureNetwork::Machine().SetCertificates("/no/such/file");
  EXPECT_FALSE(client.Connect({}));
}

TEST_F(SecureNetworkTest, BrokenFramesAndAServerThatGoesEndTheConnection) {
  Trust(self);
  // Lost stands for a connection that ends, here after nothing more or amid a frame; Broken stands
  // for bytes that can't be taken as a frame.
  struct {
    Bytes sent;
    CallErrorType expected;
  } cases[] = {{{}, CallErrorType::Lost},
               {Frame(10, 2, 0, {1, 2, 3}), CallErrorType::Lost},
               {Frame(0xFFFFFFFF, 2, 0, {}), CallErrorType::Broken},
               {Frame(6, 2, 1, {0xFF, 0xFF, 0xFF, 0x7F, 1, 2}), CallErrorType::Broken},
               {Frame(9, {}), CallErrorType::Broken}};
  for (auto& [sent, expected] : cases) {
    joins.clear();
    leaves.clear();
    SecureServer server(self, [&, bytes = sent](Stream& stream) {
      ReadFrame(stream);
      Write(stream, Frame(1, {0}));
      // A good call goes ahead of the bad bytes, to show that it still arrives before the
      // connection ends.
      Write(stream, Frame(2, {1, 2, 3}));
      Write(stream, bytes);
    });
    Join(server.port());
    PumpUntil([&] { return !leaves.empty(); });
    EXPECT_EQ(leaves, std::vector{expected});
    EXPECT_FALSE(client.HasServer());
  }
  // One good call for each case, and none made out of the bad bytes.
  EXPECT_EQ(stub.calls.size(), std::size(cases));
  joins.clear();
  Join(1);  // nobody is there
  EXPECT_EQ(joins, std::vector{CallErrorType::Unreachable});
}

}  // namespace
