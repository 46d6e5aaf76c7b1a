/*
 * Serves one TLS client on a loopback port, under a certificate that is made in memory. An
 * Identity fills in and signs its certificate while it is constructed, and the server takes key
 * and certificate from it. The server's own thread accepts the client, shakes hands and runs the
 * test's function on the stream. That function can exchange packets through ReadFrame, Frame and
 * Write: four bytes of length, one of kind, one of flags, then the body.
 */
#pragma once
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <vector>

// Servers behind a real socket of this machine, with a certificate of their own.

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
    // Versions count from 0, so 2 means X.509 v3, the first that may carry the extensions added
    // below.
    X509_set_version(made, 2);
    // An authority and what it signs bear the same issuer name, so their serial numbers must
    // differ.
    ASN1_INTEGER_set(X509_get_serialNumber(made), authority ? 2 : 1);
    X509_gmtime_adj(X509_getm_notBefore(made), -3600);
    X509_gmtime_adj(X509_getm_notAfter(made), 3600);
    X509_set_pubkey(made, key.get());
    X509_NAME_add_entry_by_txt(X509_get_subject_name(made), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
    X509_set_issuer_name(made, X509_get_subject_name(authority ? authority->certificate.get() : made));
    Extend(NID_basic_constraints, authority ? "CA:FALSE" : "CA:TRUE");
    // OpenSSL reads this value as a typed name, so with an authority the name needs a form such as
    // DNS:localhost.
    if (authority) Extend(NID_subject_alt_name, name.c_str());
    // The signature covers all fields set above, so it has to come last.
    X509_sign(made, authority ? authority->key.get() : key.get(), EVP_sha256());
  }
  void Extend(int kind, const char* value) {
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
    // The certificate takes a copy, which is why the extension is freed here.
    X509_add_ext(certificate.get(), extension, -1);
    X509_EXTENSION_free(extension);
  }
  void Write(const std::string& path) const {
    FILE* file = std::fopen(path.c_str(), "w");
    PEM_write_X509(file, certificate.get());
    std::fclose(file);
  }
};

// The length is written as given, in this machine's byte order, and may differ from the body's.
// The other Frame counts the body alone: 3 bytes of body make a frame of 9 that begins with 3.
inline Bytes Frame(std::uint32_t length, std::uint8_t kind, std::uint8_t flags, const Bytes& body) {
  Bytes frame(4);
  std::memcpy(frame.data(), &length, 4);
  frame.push_back(kind);
  frame.push_back(flags);
  frame.insert(frame.end(), body.begin(), body.end());
  return frame;
}
inline Bytes Frame(std::uint8_t kind, const Bytes& body) {
  return Frame(static_cast<std::uint32_t>(body.size()), kind, 0, body);
}

// Takes one client and does with it what the test says.
class SecureServer {
 public:
  SecureServer(const Identity& identity, std::function<void(Stream&)> serve) : trust_(asio::ssl::context::tls_server) {
    // The context holds references of its own to certificate and key, so the identity may go
    // before the server does.
    SSL_CTX_use_certificate(trust_.native_handle(), identity.certificate.get());
    SSL_CTX_use_PrivateKey(trust_.native_handle(), identity.key.get());
    // The acceptor already listens here, so a client may connect as soon as the constructor is
    // done.
    thread_ = std::thread([this, serve = std::move(serve)] {
      Stream stream(io_, trust_);
      boost::system::error_code error;
      acceptor_.accept(stream.lowest_layer(), error);
      if (!error) stream.handshake(asio::ssl::stream_base::server, error);
      if (!error) serve(stream);
    });
  }
  ~SecureServer() {
    // Waits until the client was served. The accept has no time limit, so a client must have
    // connected by then.
    if (thread_.joinable()) thread_.join();
  }
  std::uint16_t port() const { return acceptor_.local_endpoint().port(); }

 private:
  asio::io_context io_;
  asio::ssl::context trust_;
  // Port 0 lets the system pick a free one, which port() tells.
  tcp::acceptor acceptor_{io_, {asio::ip::address_v4::loopback(), 0}};
  std::thread thread_;
};

// Gives the frame with its head of 6 bytes still in front, or nothing if the head doesn't arrive.
inline Bytes ReadFrame(Stream& stream) {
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
inline void Write(Stream& stream, const Bytes& bytes) {
  boost::system::error_code error;
  asio::write(stream, asio::buffer(bytes), error);
}
