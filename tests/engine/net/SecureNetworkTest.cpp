// Connections over a real socket of this machine, at real pace.
#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <optional>
#include <thread>

#include "engine/net/CallClient.h"
#include "engine/net/SecureNetwork.h"
#include "engine/scene/Engine.h"
#include "tests/support/TemporaryFolder.h"

namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using Bytes = std::vector<std::uint8_t>;
using Stream = asio::ssl::stream<tcp::socket>;

// A certificate with its key, signed by itself or by an authority.
struct Identity {
  std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
  std::unique_ptr<X509, decltype(&X509_free)> certificate{X509_new(), X509_free};

  explicit Identity(const std::string& name, const Identity* authority = nullptr) {
    X509* made = certificate.get();
    X509_set_version(made, 2);
    ASN1_INTEGER_set(X509_get_serialNumber(made), authority ? 2 : 1);
    X509_gmtime_adj(X509_getm_notBefore(made), -3600);
    X509_gmtime_adj(X509_getm_notAfter(made), 3600);
    X509_set_pubkey(made, key.get());
    X509_NAME_add_entry_by_txt(X509_get_subject_name(made), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
    X509_set_issuer_name(made, X509_get_subject_name(authority ? authority->certificate.get() : made));
    Extend(NID_basic_constraints, authority ? "CA:FALSE" : "CA:TRUE");
    if (authority) Extend(NID_subject_alt_name, name.c_str());
    X509_sign(made, authority ? authority->key.get() : key.get(), EVP_sha256());
  }
  void Extend(int kind, const char* value) {
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
    X509_add_ext(certificate.get(), extension, -1);
    X509_EXTENSION_free(extension);
  }
  void Write(const std::string& path) const {
    FILE* file = std::fopen(path.c_str(), "w");
    PEM_write_X509(file, certificate.get());
    std::fclose(file);
  }
};

Bytes Frame(std::uint32_t length, std::uint8_t kind, std::uint8_t flags, const Bytes& body) {
  Bytes frame(4);
  std::memcpy(frame.data(), &length, 4);
  frame.push_back(kind);
  frame.push_back(flags);
  frame.insert(frame.end(), body.begin(), body.end());
  return frame;
}
Bytes Frame(std::uint8_t kind, const Bytes& body) {
  return Frame(static_cast<std::uint32_t>(body.size()), kind, 0, body);
}

// Takes one client and does with it what the test says.
class Server {
 public:
  Server(const Identity& identity, std::function<void(Stream&)> serve) : trust_(asio::ssl::context::tls_server) {
    SSL_CTX_use_certificate(trust_.native_handle(), identity.certificate.get());
    SSL_CTX_use_PrivateKey(trust_.native_handle(), identity.key.get());
    thread_ = std::thread([this, serve = std::move(serve)] {
      Stream stream(io_, trust_);
      boost::system::error_code error;
      acceptor_.accept(stream.lowest_layer(), error);
      if (!error) stream.handshake(asio::ssl::stream_base::server, error);
      if (!error) serve(stream);
    });
  }
  ~Server() {
    if (thread_.joinable()) thread_.join();
  }
  std::uint16_t port() const { return acceptor_.local_endpoint().port(); }

 private:
  asio::io_context io_;
  asio::ssl::context trust_;
  tcp::acceptor acceptor_{io_, {asio::ip::address_v4::loopback(), 0}};
  std::thread thread_;
};

Bytes ReadFrame(Stream& stream) {
  boost::system::error_code error;
  Bytes head(6);
  asio::read(stream, asio::buffer(head), error);
  if (error) return {};
  std::uint32_t length = 0;
  std::memcpy(&length, head.data(), 4);
  Bytes body(length);
  asio::read(stream, asio::buffer(body), error);
  head.insert(head.end(), body.begin(), body.end());
  return head;
}
void Write(Stream& stream, const Bytes& bytes) {
  boost::system::error_code error;
  asio::write(stream, asio::buffer(bytes), error);
}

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
  SecureNetworkTest() {
    client.Attach(stub);
    client.onJoinServerComplete = [this](const CallError& error, auto&) { joins.push_back(error.type); };
    client.onLeaveServer = [this](const CallError& error) { leaves.push_back(error.type); };
  }
  ~SecureNetworkTest() override { SecureNetwork::Machine().SetCertificates(""); }

  void Trust(const Identity& identity) {
    const std::string file = folder.path + "/trusted.pem";
    identity.Write(file);
    SecureNetwork::Machine().SetCertificates(file);
  }

  // A busy machine may need long for a handshake; waiting costs nothing where it doesn't.
  template <class F>
  void PumpUntil(F condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
    while (!condition() && std::chrono::steady_clock::now() < end) {
      engine.Frame(0.001f);
      client.Pump();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(condition());
  }
  void Join(std::uint16_t port) {
    JoinParams params;
    params.version = {{1, 2, 3}};
    params.address = "127.0.0.1";
    params.port = port;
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
  std::optional<Server> server;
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
  CallMessage message(Bytes(100'000, 7));
  SendContext packed = SendContext::Secure();
  packed.compression = CallCompression::Zip;
  EXPECT_TRUE(client.Send({kServerHost}, packed, message));
  EXPECT_TRUE(client.Send({kServerHost}, SendContext::Reliable(), message));
  PumpUntil([&] { return stub.calls.size() == 2; });
  client.Disconnect({0, 0, {110}});
  EXPECT_FALSE(client.HasServer());
  PumpUntil([&] { return !leaves.empty(); });
  EXPECT_EQ(leaves, std::vector{CallErrorType::None});
  server.reset();
  ASSERT_EQ(got.size(), 4u);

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
    Server server(identity, [](Stream& stream) {
      ReadFrame(stream);
      Write(stream, Frame(1, {0}));
    });
    Trust(trusted);
    Join(server.port());
    EXPECT_EQ(joins, std::vector{expected});
  }
  SecureNetwork::Machine().SetCertificates("/no/such/file");
  EXPECT_FALSE(client.Connect({}));
}

TEST_F(SecureNetworkTest, BrokenFramesAndAServerThatGoesEndTheConnection) {
  Trust(self);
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
    Server server(self, [&, bytes = sent](Stream& stream) {
      ReadFrame(stream);
      Write(stream, Frame(1, {0}));
      Write(stream, Frame(2, {1, 2, 3}));
      Write(stream, bytes);
    });
    Join(server.port());
    PumpUntil([&] { return !leaves.empty(); });
    EXPECT_EQ(leaves, std::vector{expected});
    EXPECT_FALSE(client.HasServer());
  }
  EXPECT_EQ(stub.calls.size(), std::size(cases));
  joins.clear();
  Join(1);  // nobody is there
  EXPECT_EQ(joins, std::vector{CallErrorType::Unreachable});
}

}  // namespace
