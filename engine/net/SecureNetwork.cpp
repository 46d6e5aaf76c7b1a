#include "engine/net/SecureNetwork.h"

#include "engine/base/Log.h"

struct SecureNetwork::Content {};
SecureNetwork::SecureNetwork() = default;
SecureNetwork::~SecureNetwork() = default;
SecureNetwork& SecureNetwork::Machine() {
  static SecureNetwork network;
  return network;
}
void SecureNetwork::SetCertificates(std::string) {
  NOT_BUILT;
}
std::unique_ptr<CallCarrier> SecureNetwork::Connect(const JoinParams&) {
  NOT_BUILT;
  return nullptr;
}
void SecureNetwork::Work() {}
