/*
 * Carries calls over TLS connections without threads or waiting. Connect starts a Connection,
 * whose steps follow one another as callbacks: resolve, connect, shake hands, send Join, then read
 * frame after frame. These callbacks run only while Work polls, which the carrier does itself when
 * it sends, leaves or takes, and an engine part does for the machine's network. Arrived frames
 * gather as items until the carrier takes them. SecureCarrier is the client's handle, while the
 * callbacks keep the Connection alive beyond it until its last step is done.
 */
#include "engine/net/SecureNetwork.h"

#include <zlib.h>

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <cstring>
#include <deque>

#include "engine/base/Log.h"
#include "engine/scene/Engine.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using Error = boost::system::error_code;
using Bytes = std::vector<std::uint8_t>;

namespace {

// A frame on the line: the length of its body, its kind, its flags, the body. A packed body begins with its length
// unpacked. The client begins with Join and its protocol version; the server says Joined and a CallErrorType.
enum class FrameKind : std::uint8_t { Join, Joined, Call, Leave };
// Bits that can be combined: 3 is both. kSecret changes nothing in how the body is written, as the
// whole line is encrypted; it only tells the receiver what the sender asked for.
constexpr std::uint8_t kPacked = 1, kSecret = 2;

struct FrameHead {
  std::uint32_t length = 0;
  std::uint8_t kind = 0, flags = 0;
};
// Four bytes of length, one of kind, one of flags. The struct itself may be larger because of
// padding, so it is never copied to or from the line as a whole.
constexpr std::size_t kHeadSize = 6;

// A Call with a body of 3 bytes and no flags becomes 9 bytes: 03 00 00 00, 02, 00, then the body.
Bytes MakeFrame(FrameKind kind, std::uint8_t flags, const Bytes& body) {
  Bytes frame(kHeadSize + body.size());
  auto length = static_cast<std::uint32_t>(body.size());
  std::memcpy(frame.data(), &length, sizeof length);
  frame[4] = static_cast<std::uint8_t>(kind);
  frame[5] = flags;
  std::copy(body.begin(), body.end(), frame.begin() + kHeadSize);
  return frame;
}

Bytes Pack(const Bytes& body) {
  // The most that compressing can need; compress then sets size to what it used, and the rest is
  // cut off.
  uLongf size = compressBound(body.size());
  Bytes packed(sizeof(std::uint32_t) + size);
  auto length = static_cast<std::uint32_t>(body.size());
  std::memcpy(packed.data(), &length, sizeof length);
  compress(packed.data() + sizeof length, &size, body.data(), body.size());
  packed.resize(sizeof length + size);
  return packed;
}

bool Unpack(Bytes& body) {
  std::uint32_t length = 0;
  if (body.size() < sizeof length) return false;
  std::memcpy(&length, body.data(), sizeof length);
  // Checked before the buffer is made, so that a wrong length can't claim any amount of memory.
  if (length > SecureNetwork::kLongestMessage) return false;
  Bytes unpacked(length);
  uLongf size = length;
  if (uncompress(unpacked.data(), &size, body.data() + sizeof length, body.size() - sizeof length) != Z_OK)
    return false;
  // Fewer bytes than announced count as a broken message too. The body is replaced only after all
  // checks.
  if (size != length) return false;
  body = std::move(unpacked);
  return true;
}

// Whether the certificate itself stands among the trusted ones.
bool IsPinned(X509_STORE_CTX* check) {
  // These calls lend their pointers, so nothing here is freed.
  X509* certificate = X509_STORE_CTX_get0_cert(check);
  STACK_OF(X509_OBJECT)* trusted = X509_STORE_get0_objects(X509_STORE_CTX_get0_store(check));
  for (int i = 0; i < sk_X509_OBJECT_num(trusted); ++i) {
    X509* one = X509_OBJECT_get0_X509(sk_X509_OBJECT_value(trusted, i));
    // A store can also hold revocation lists, which give null here.
    if (one && X509_cmp(one, certificate) == 0) return true;
  }
  return false;
}

// Lives as long as anything on the line is under way. Its steps run inside Work alone.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(asio::io_context& io, asio::ssl::context trust, const JoinParams& params)
      : params_(params), trust_(std::move(trust)), resolver_(io), stream_(io, trust_), timer_(io) {}

  void Start() {
    stream_.set_verify_mode(asio::ssl::verify_peer);
    // Takes a plain this because the stream belongs to this object; a shared pointer kept in there
    // would hold the connection forever.
    stream_.set_verify_callback([this](bool fine, asio::ssl::verify_context& check) {
      // Depth 0 is the server's own certificate, higher ones are its issuers. For those, and for
      // whatever has failed already, the library's verdict stands; the server's own must also be
      // pinned or bear the name of the address.
      if (!fine || X509_STORE_CTX_get_error_depth(check.native_handle()) > 0) return fine;
      return IsPinned(check.native_handle()) || asio::ssl::host_name_verification(params_.address)(fine, check);
    });
    // Tells the server during the handshake which host is meant, in case it serves several.
    SSL_set_tlsext_host_name(stream_.native_handle(), params_.address.c_str());
    resolver_.async_resolve(params_.address, std::to_string(params_.port),
                            [self = shared_from_this()](Error error, const tcp::resolver::results_type& found) {
                              if (error) return self->End(CallErrorType::Unreachable, error.message());
                              self->Reach(found);
                            });
  }

  bool Write(FrameKind kind, std::uint8_t flags, const Bytes& body) {
    if (body.size() > SecureNetwork::kLongestMessage) return false;
    leaving_.push_back(MakeFrame(kind, flags, body));
    // Only one write may run on the stream at a time. With others before it, the frame waits until
    // WriteNext gets to it.
    if (leaving_.size() == 1) WriteNext();
    return true;
  }

  // What is under way still goes out, but nobody waits for it.
  void Leave(const Bytes& comment) {
    if (ended_) return;
    // Before the server's Joined there is nobody to take the comment.
    if (!joined_) return Close();
    // Set before writing, so that WriteNext shuts the sending side once the queue is empty, and
    // Receive drops whatever still comes.
    left_ = true;
    Write(FrameKind::Leave, 0, comment);
    // Throws away what arrived and, if reading rests, starts it again; otherwise the server's
    // closing would go unnoticed until the timer runs out.
    Take();
    timer_.expires_after(std::chrono::seconds(5));
    timer_.async_wait([self = shared_from_this()](Error) { self->Close(); });
  }

  void Close() {
    // Must come first: the operations cancelled below report errors later, and End ignores them
    // because of this flag.
    ended_ = true;
    Error ignored;
    resolver_.cancel();
    timer_.cancel();
    stream_.lowest_layer().close(ignored);
  }

  std::vector<CallItem> Take() {
    std::vector<CallItem> items = std::exchange(arrived_, {});
    waitingBytes_ = 0;
    if (std::exchange(readingRests_, false)) ReadHead();
    return items;
  }
  bool alive() const { return !ended_ && !left_; }

 private:
  // The limit is tested before a frame is read, so the sum can exceed it by the frame that
  // follows.
  static constexpr std::size_t kMostWaiting = 4 * SecureNetwork::kLongestMessage;

  void Reach(const tcp::resolver::results_type& found) {
    asio::async_connect(stream_.lowest_layer(), found, [self = shared_from_this()](Error error, const tcp::endpoint&) {
      if (error) return self->End(CallErrorType::Unreachable, error.message());
      Error ignored;
      // Small calls go out at once instead of being gathered. Both options are mere wishes: if
      // setting one fails, the connection goes on.
      self->stream_.lowest_layer().set_option(tcp::no_delay(true), ignored);
      self->stream_.lowest_layer().set_option(asio::socket_base::keep_alive(self->params_.closeSilent), ignored);
      self->ShakeHands();
    });
  }

  void ShakeHands() {
    stream_.async_handshake(asio::ssl::stream_base::client, [self = shared_from_this()](Error error) {
      if (error) return self->End(CallErrorType::Distrusted, error.message());
      const auto& version = self->params_.version.bytes;
      // Join has to be the first frame. From here on a single chain of reads runs, ReadHead and
      // ReadBody in turn, so head_ and body_ are never filled twice at once.
      self->Write(FrameKind::Join, 0, Bytes(version.begin(), version.end()));
      self->ReadHead();
    });
  }

  void WriteNext() {
    asio::async_write(stream_, asio::buffer(leaving_.front()), [self = shared_from_this()](Error error, std::size_t) {
      if (error) return self->End(CallErrorType::Lost, error.message());
      // Not earlier: the write used the bytes of this frame until now.
      self->leaving_.pop_front();
      if (!self->leaving_.empty()) return self->WriteNext();
      // Closed with something unread, the line might lose the comment: the server closes it, or the timer.
      Error ignored;
      if (self->left_) self->stream_.lowest_layer().shutdown(tcp::socket::shutdown_send, ignored);
    });
  }

  void ReadHead() {
    if (ended_) return;
    if (waitingBytes_ > kMostWaiting) {  // nobody pumps; the server has to wait too
      readingRests_ = true;
      return;
    }
    asio::async_read(stream_, asio::buffer(head_), [self = shared_from_this()](Error error, std::size_t) {
      if (error) return self->End(CallErrorType::Lost, error.message());
      FrameHead head;
      std::memcpy(&head.length, self->head_.data(), sizeof head.length);
      head.kind = self->head_[4];
      head.flags = self->head_[5];
      // Tested before ReadBody makes room for that many bytes.
      if (head.length > SecureNetwork::kLongestMessage) return self->End(CallErrorType::Broken, "a message too long");
      self->ReadBody(head);
    });
  }

  void ReadBody(FrameHead head) {
    body_.resize(head.length);
    asio::async_read(stream_, asio::buffer(body_), [self = shared_from_this(), head](Error error, std::size_t) {
      if (error) return self->End(CallErrorType::Lost, error.message());
      if (!self->Receive(head)) return self->End(CallErrorType::Broken, "a message that makes no sense");
      self->ReadHead();
    });
  }

  bool Receive(FrameHead head) {
    // True, though nothing is kept: after a leave, reading goes on until the server closes.
    if (left_ || ended_) return true;
    if (head.flags & kPacked && !Unpack(body_)) return false;
    // Counts the unpacked size, which is what takes up memory; the head is added so that empty
    // calls count as well.
    waitingBytes_ += body_.size() + kHeadSize;
    // The first frame must be the answer to Join, and after it only calls are accepted.
    if (!joined_) return head.kind == static_cast<std::uint8_t>(FrameKind::Joined) && ReceiveJoined();
    if (head.kind != static_cast<std::uint8_t>(FrameKind::Call)) return false;
    CallItem item;
    item.call.encryption = head.flags & kSecret ? CallEncryption::Strong : CallEncryption::None;
    item.call.compression = head.flags & kPacked ? CallCompression::Zip : CallCompression::None;
    item.call.message = CallMessage(std::exchange(body_, {}));
    arrived_.push_back(std::move(item));
    return true;
  }

  bool ReceiveJoined() {
    if (body_.empty()) return false;
    auto type = static_cast<CallErrorType>(body_[0]);
    Bytes reply(body_.begin() + 1, body_.end());
    if (type != CallErrorType::None) {
      End(type, "the server refused the client");
      // The item that End has just added. It surely did, since Receive lets nothing through after
      // an end or a leave.
      arrived_.back().reply = std::move(reply);
      return true;
    }
    joined_ = true;
    CallItem item;
    item.kind = CallItem::Kind::Joined;
    item.reply = std::move(reply);
    arrived_.push_back(std::move(item));
    return true;
  }

  // The first reason wins, and later errors of the same connection are dropped. After a leave no
  // item is made, because the client ended it itself. An end before Joined counts as Refused, one
  // after it as Lost.
  void End(CallErrorType type, std::string why) {
    if (ended_) return;
    Close();
    if (left_) return;
    CallItem item;
    item.kind = joined_ ? CallItem::Kind::Lost : CallItem::Kind::Refused;
    item.error = {type, std::move(why)};
    arrived_.push_back(std::move(item));
  }

  JoinParams params_;
  // Has to stand before stream_, which is built from it.
  asio::ssl::context trust_;
  tcp::resolver resolver_;
  asio::ssl::stream<tcp::socket> stream_;
  asio::steady_timer timer_;
  std::array<std::uint8_t, kHeadSize> head_{};
  Bytes body_;
  std::deque<Bytes> leaving_;
  std::vector<CallItem> arrived_;
  std::size_t waitingBytes_ = 0;
  bool joined_ = false, left_ = false, ended_ = false, readingRests_ = false;
};

class SecureCarrier : public CallCarrier {
 public:
  SecureCarrier(SecureNetwork& network, std::shared_ptr<Connection> connection)
      : network_(network), connection_(std::move(connection)) {}
  // After a Leave the connection is no longer alive and is left to itself, so that its comment can
  // still go out; its callbacks hold it until then.
  ~SecureCarrier() override {
    if (connection_->alive()) connection_->Close();
  }

  bool Send(const SendContext& context, const CallMessage& message) override {
    bool packs = context.compression == CallCompression::Zip;
    auto flags =
        static_cast<std::uint8_t>((packs ? kPacked : 0) | (context.encryption == CallEncryption::Strong ? kSecret : 0));
    // The plain size is tested here because Unpack applies the limit to it; Write tests the packed
    // one.
    if (message.bytes().size() > SecureNetwork::kLongestMessage) return false;
    if (!connection_->Write(FrameKind::Call, flags, packs ? Pack(message.bytes()) : message.bytes())) return false;
    // Gets the message going now instead of at the next ReadInput. It can also bring to light that
    // the line is gone, hence the second look at alive.
    network_.Work();
    return connection_->alive();
  }
  void Leave(const LeaveParams& params) override {
    connection_->Leave(params.comment);
    network_.Work();
  }
  std::vector<CallItem> Take() override {
    // Fetches what has come in up to this moment before handing it over.
    network_.Work();
    return connection_->Take();
  }
  bool Alive() const override { return connection_->alive(); }

 private:
  SecureNetwork& network_;
  std::shared_ptr<Connection> connection_;
};

SecureNetwork* machine = nullptr;

// Keeps connections moving even when no client pumps or sends. Without a machine network there is
// nothing to do, and none is made for it.
struct NetworkTraffic : EnginePart {
  void ReadInput() override {
    if (machine) machine->Work();
  }
};

}  // namespace
REGISTER_ENGINE_PART(NetworkTraffic, Network)

struct SecureNetwork::Content {
  asio::io_context io;
  std::string certificates;
};

SecureNetwork::SecureNetwork() : content_(std::make_unique<Content>()) {}
// Stands here because deleting content_ needs the full Content.
SecureNetwork::~SecureNetwork() = default;

SecureNetwork& SecureNetwork::Machine() {
  if (!machine) machine = new SecureNetwork;  // never freed: clients may leave at the very end
  return *machine;
}

void SecureNetwork::SetCertificates(std::string file) {
  // Counts for later connections only; each one has a trust context of its own, filled when it
  // starts.
  content_->certificates = std::move(file);
}

std::unique_ptr<CallCarrier> SecureNetwork::Connect(const JoinParams& params) {
  asio::ssl::context trust(asio::ssl::context::tls_client);
  SSL_CTX_set_min_proto_version(trust.native_handle(), TLS1_2_VERSION);
  // Lets a chain end at any trusted certificate, not just at a self-signed root. So a server's own
  // certificate in the file is enough, and IsPinned then recognises it.
  X509_STORE_set_flags(SSL_CTX_get_cert_store(trust.native_handle()), X509_V_FLAG_PARTIAL_CHAIN);
  Error error;
  if (content_->certificates.empty())
    trust.set_default_verify_paths(error);
  else
    trust.load_verify_file(content_->certificates, error);
  if (error) {
    LogError("can't read the servers' certificates in " + content_->certificates + ": " + error.message());
    return nullptr;
  }
  // Start takes a shared pointer to the connection itself, so it must already be owned by one and
  // can't do this in its constructor.
  auto connection = std::make_shared<Connection>(content_->io, std::move(trust), params);
  connection->Start();
  return std::make_unique<SecureCarrier>(*this, std::move(connection));
}

void SecureNetwork::Work() {
  // poll runs what is ready, without waiting, on the caller's thread; that is why Connection has
  // no locks and wants to be used from one thread. Once it runs out of work the context counts as
  // stopped, and without restart the next poll would do nothing.
  content_->io.restart();
  content_->io.poll();
}
