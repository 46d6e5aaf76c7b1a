#include "game/net/connection/NETStatic.h"

#include "engine/base/Log.h"

namespace {
struct Current {
  NetMgr* manager = nullptr;
  Id16 creditKey;
  std::shared_ptr<PacketGlobalBase> global = std::make_shared<PacketGlobalBase>();
  std::shared_ptr<PacketLoginBase> login = std::make_shared<PacketLoginBase>();
  std::shared_ptr<PacketLobbyBase> lobby = std::make_shared<PacketLobbyBase>();
  std::shared_ptr<PacketBattleBase> battle = std::make_shared<PacketBattleBase>();
  std::shared_ptr<PacketProductBase> product = std::make_shared<PacketProductBase>();
};
Current& Now() {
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
void NETStatic::DoInitNetwork(bool) {
  if (!Mgr()) NOT_BUILT;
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
