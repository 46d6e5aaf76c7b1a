#pragma once
#include <memory>
#include <string>

#include "engine/net/CallCarrier.h"

// Connections over TCP and TLS. A message is a length, a kind, its flags and its bytes; nothing longer than
// kLongestMessage is taken, packed or not.
class SecureNetwork : public CallNetwork {
 public:
  static constexpr std::size_t kLongestMessage = 16 << 20;

  SecureNetwork();
  ~SecureNetwork() override;
  static SecureNetwork& Machine();

  // Whom to trust: a PEM file with authorities, or with the very certificates of the servers. Empty: the system's
  // authorities.
  void SetCertificates(std::string file);
  std::unique_ptr<CallCarrier> Connect(const JoinParams& params) override;
  void Work();  // moves what waits on the sockets; every frame does so

  struct Content;

 private:
  std::unique_ptr<Content> content_;
};
