/*
 * Keeps one set of network objects for the whole program and gives access to it through static
 * functions. The facades start as plain base objects, so requests can be made before a manager
 * exists; a live manager then puts its own in their place through the DoSetPkt functions.
 */
#include "game/net/connection/NETStatic.h"

#include <algorithm>
#include <limits>

#include "engine/base/DateTime.h"
#include "engine/base/Random.h"
#include "game/net/connection/NetMgrRemoteCall.h"

namespace {
struct Current {
  // Not owned, unlike the facades: whoever sets a manager keeps it alive.
  NetMgr* manager = nullptr;
  Id16 creditKey;
  std::shared_ptr<PacketGlobalBase> global = std::make_shared<PacketGlobalBase>();
  std::shared_ptr<PacketLoginBase> login = std::make_shared<PacketLoginBase>();
  std::shared_ptr<PacketLobbyBase> lobby = std::make_shared<PacketLobbyBase>();
  std::shared_ptr<PacketBattleBase> battle = std::make_shared<PacketBattleBase>();
  std::shared_ptr<PacketProductBase> product = std::make_shared<PacketProductBase>();
};
Current& Now() {
  // Built at the first call, so it is ready even for code that runs while other statics are being
  // set up.
  static Current current;
  return current;
}
}  // namespace

NetMgr* NETStatic::Mgr() {
  return Now().manager;
}
void NETStatic::SetNetMgr(NetMgr* manager) {
  Now().manager = manager;
}
void NETStatic::DoInitNetwork(bool activeFlag) {
  // A manager already in place stays, whatever activeFlag asks for.
  if (Mgr()) return;
  static NetMgrDefault inert;
  SetNetMgr(activeFlag ? static_cast<NetMgr*>(&NetMgrRemoteCall::Instance()) : &inert);
  Mgr()->DoInit();
}
void NETStatic::Reset() {
  // Drops this holder's share in the old facades, so a reference got from PktGbl or its like must
  // not be kept across this call.
  Now() = {};
}

PacketGlobalBase& NETStatic::PktGbl() {
  return *Now().global;
}
PacketLoginBase& NETStatic::PktLgn() {
  return *Now().login;
}
PacketLobbyBase& NETStatic::PktLby() {
  return *Now().lobby;
}
PacketBattleBase& NETStatic::PktBtl() {
  return *Now().battle;
}
PacketProductBase& NETStatic::PktProd() {
  return *Now().product;
}
void NETStatic::DoSetPktGlobal(std::shared_ptr<PacketGlobalBase> facade) {
  // Must not be null, here and in the setters below, because the getters dereference without a
  // test.
  Now().global = std::move(facade);
}
void NETStatic::DoSetPktLogin(std::shared_ptr<PacketLoginBase> facade) {
  Now().login = std::move(facade);
}
void NETStatic::DoSetPktLobby(std::shared_ptr<PacketLobbyBase> facade) {
  Now().lobby = std::move(facade);
}
void NETStatic::DoSetPktBattle(std::shared_ptr<PacketBattleBase> facade) {
  Now().battle = std::move(facade);
}
void NETStatic::DoSetPktProduct(std::shared_ptr<PacketProductBase> facade) {
  Now().product = std::move(facade);
}

const Id16& NETStatic::creditKey() {
  return Now().creditKey;
}
void NETStatic::DoSetCreditKey(const Id16& key) {
  Now().creditKey = key;
}

std::uint32_t NETStatic::GetRand(int min, int max) {
  // Random::Whole leaves out its upper bound, hence the 1: GetRand(1, 6) draws from 1 up to but
  // not including 7.
  return static_cast<std::uint32_t>(Random::Whole(min, max + 1));
}
std::uint32_t NETStatic::GetNowTime_ms() {
  constexpr std::int64_t kMost = std::numeric_limits<std::uint32_t>::max();
  return static_cast<std::uint32_t>(std::min(DateTime::Now().ticks / (TimeSpan::kTicksPerSecond / 1'000), kMost));
}
