/*
 * Runs a client for each kind of server, with at most one of them active. The constructor
 * registers the manager with NETStatic, makes the clients and hands out the facades attached to
 * them. To connect, DoSetActiveNet first leaves the old server and notes the new type, then
 * DoConnectByActiveNet opens the client, starts its pump and makes its global facade the current
 * one. The type RANKING stands for no active server.
 */
#include "game/net/connection/NetMgrRemoteCall.h"

#include <optional>

#include "engine/assets/DataFiles.h"
#include "engine/net/CallClient.h"
#include "engine/net/SecureNetwork.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/PacketFacades.h"
#include "game/net/connection/RC_ClientEvents.h"

REGISTER_CLASS(NetMgrRemoteCall)

struct NetMgrRemoteCall::Server {
  // Declared first and so destroyed last, after the events and the pump that work with it.
  CallClient client;
  std::unique_ptr<RC_ClientEventBase> events;
  std::shared_ptr<PacketGlobal> global = std::make_shared<PacketGlobal>();
  NetConnectInfo info;  // where it was last
  // Made once by AddNetObjects and kept here, so that a halted pump can be resumed where it was.
  std::optional<Routine> pump;
  RoutineHandle pumping;

  void Disconnect(eConnectKind kind) { client.Disconnect({0, 0, {+kind}}); }
};

// Indexed by the server type when connecting, so the order has to follow eServerType.
const std::array<Id16, 10> NetMgrRemoteCall::RC_PKT_VER_ARR = {
    Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b00"), Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b01"),
    Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b02"), Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b03"),
    Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b04"), Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b05"),
    Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b06"), Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b07"),
    Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b08"), Id16::Parse("3b1f0a52-7d0e-4c39-9f61-5a1c8e0d2b09")};

// Whom to trust: a file beside the packages, or any by its full path.
static void SetCertificates() {
  // With no app or no file configured, the certificate settings stay as they are.
  if (!AppMgr::HasInstance()) return;
  const std::string& file = AppMgr::Configuration().m_ServerCertificates;
  if (file.empty()) return;
  SecureNetwork::Machine().SetCertificates(file.starts_with('/') ? file : PackageFolder() + "/" + file);
}

NetMgrRemoteCall::NetMgrRemoteCall() {
  NETStatic::SetNetMgr(this);
  SetCertificates();
  auto login = std::make_shared<PacketLogin>();
  auto lobby = std::make_shared<PacketLobby>();
  auto battle = std::make_shared<PacketBattle>();
  auto product = std::make_shared<PacketProduct>();

  login->DoAttach(AddNetObjects(eServerType::LOGIN, std::make_unique<RC_ClientEventLogin>()));
  // Lobby and product requests share this one client, so both go over the lobby's connection.
  CallClient& lobbyClient = AddNetObjects(eServerType::LOBBY, std::make_unique<RC_ClientEventLobby>());
  lobby->DoAttach(lobbyClient);
  product->DoAttach(lobbyClient);
  battle->DoAttach(AddNetObjects(eServerType::BATTLE, std::make_unique<RC_ClientEventBattle>()));
  // These two get only the global facade, and DoSetActiveNet refuses to make them active.
  AddNetObjects(eServerType::COMMUNITY, std::make_unique<RC_ClientEventBase>());
  AddNetObjects(eServerType::CHAT, std::make_unique<RC_ClientEventBase>());

  // Handed over last, because the move leaves the local pointers empty and nothing could be
  // attached through them any more.
  NETStatic::DoSetPktLogin(std::move(login));
  NETStatic::DoSetPktLobby(std::move(lobby));
  NETStatic::DoSetPktBattle(std::move(battle));
  NETStatic::DoSetPktProduct(std::move(product));
}

NetMgrRemoteCall::~NetMgrRemoteCall() {
  // If another manager has taken over since, its facades must stay.
  if (NETStatic::Mgr() == this) NETStatic::Reset();
}

CallClient& NetMgrRemoteCall::AddNetObjects(eServerType type, std::unique_ptr<RC_ClientEventBase> events) {
  // Each server has its own place on the heap, so the client reference returned here and the
  // pointer in the pump stay good while the server exists.
  auto& server = servers_[+type] = std::make_unique<Server>();
  server->events = std::move(events);
  server->events->DoInit(type, server->client);
  server->global->DoAttach(server->client);
  server->pump = Pump(server.get());
  return server->client;
}

NetMgrRemoteCall::Server* NetMgrRemoteCall::Find(eServerType type) const {
  return +type < servers_.size() ? servers_[+type].get() : nullptr;
}

Routine NetMgrRemoteCall::Pump(Server* server) {
  constexpr float kSeconds = 0.05f;
  co_yield Seconds(kSeconds);
  // Never ends by itself; DoStopTimer halts it. The client is pumped about 20 times a second.
  while (true) {
    server->client.Pump();
    co_yield Seconds(kSeconds);
  }
}

void NetMgrRemoteCall::DoStartTimer(eServerType type) {
  Server* server = Find(type);
  // The test for a running pump keeps a second start from resuming the same routine twice.
  if (Active() && server && !Running(server->pumping)) server->pumping = Resume(*server->pump);
}

void NetMgrRemoteCall::DoStopTimer(eServerType type) {
  Server* server = Find(type);
  if (Active() && server) Halt(server->pumping);
}

void NetMgrRemoteCall::DoRelease(eConnectKind kind) {
  for (auto& server : servers_)
    if (server) server->Disconnect(kind);
}

bool NetMgrRemoteCall::DoSetActiveNet(eServerType type, bool force) {
  // Choosing the active type again changes nothing unless forced; a forced choice leaves the
  // server first, as a change does.
  if (!force && type == m_ActiveSvrTP) return false;
  bool leaves = type == eServerType::RANKING;
  bool canBeActive = type == eServerType::LOGIN || type == eServerType::LOBBY || type == eServerType::BATTLE;
  if (!leaves && !canBeActive) return false;

  // The old server is told and its pump halted while m_ActiveSvrTP still names it, since both
  // steps go by that type.
  if (Server* active = Active()) {
    active->Disconnect(leaves ? eConnectKind::DISCONNECT_LOGOUT : eConnectKind::DISCONNECT_MOVE_SVR);
    DoStopTimer(m_ActiveSvrTP);
  }
  m_ActiveSvrTP = type;
  // Leaving for RANKING is carried out but gives false, so that no caller goes on to connect.
  return !leaves;
}

void NetMgrRemoteCall::DoSetConnectInfo(eServerType type, const NetConnectInfo& info) {
  if (Server* server = Find(type)) server->info = info;
}

bool NetMgrRemoteCall::DoDisConnectByActiveNet(bool canReconnect) {
  Server* active = Active();
  if (!active) return false;
  // The active type stays, so DoConnectByActiveNet can go back to the same server.
  active->Disconnect(canReconnect ? eConnectKind::DISCONNECT_ERR : eConnectKind::DISCONNECT_LOGOUT);
  DoStopTimer(m_ActiveSvrTP);
  return true;
}

bool NetMgrRemoteCall::DoConnectByActiveNet() {
  Server* active = Active();
  if (!active) return false;
  bool started =
      active->client.Connect({RC_PKT_VER_ARR[+m_ActiveSvrTP], active->info.ipAddr_, active->info.port_, false, true});
  DoStartTimer(m_ActiveSvrTP);
  // From here on PktGbl gives the facade of this server, not that of the one before.
  NETStatic::DoSetPktGlobal(active->global);
  return started;
}

bool NetMgrRemoteCall::DoAllInOneConnect(eServerType type, const NetConnectInfo& info, bool force) {
  if (!DoSetActiveNet(type, force)) return false;
  // Stored only after the change was accepted, so a refused call leaves the old address alone.
  DoSetConnectInfo(type, info);
  return DoConnectByActiveNet();
}

bool NetMgrRemoteCall::DoAllInOneConnect(eServerType type, bool force) {
  // The first test must come first: RANKING passed on to DoSetActiveNet would log out of the
  // active server.
  return +type < +eServerType::RANKING && DoSetActiveNet(type, force) && DoConnectByActiveNet();
}

// Always the active server, where it was last.
bool NetMgrRemoteCall::DoAllInOneReConnect(eServerType, bool) {
  // Both arguments are ignored. With no active server each step gives false and nothing happens.
  DoDisConnectByActiveNet(true);
  return DoConnectByActiveNet();
}

bool NetMgrRemoteCall::IsConnectingAboutActiveSvr() const {
  Server* active = Active();
  return active && active->client.HasServer();
}

void NetMgrRemoteCall::DoRegiRecvInPktGbl(const PacketGlobalBase::Event& handler) {
  // Each server has its own global facade and PktGbl reaches only the current one, so a handler
  // set there alone would miss the others.
  for (auto& server : servers_)
    if (server) handler(*server->global);
}
