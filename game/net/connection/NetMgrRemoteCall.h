#pragma once
#include <array>
#include <memory>

#include "game/app/Singletons.h"
#include "game/net/connection/NetMgr.h"

class CallClient;
class RC_ClientEventBase;

// The connections of a run. The active one is pumped every 0.05 seconds of game time; there all its events and calls
// arrive, and their handlers may change to another server.
class NetMgrRemoteCall : public MonoSingleton<NetMgrRemoteCall>, public NetMgr {
  CLASS(NetMgrRemoteCall, MonoSingleton<NetMgrRemoteCall>)

  NetMgrRemoteCall();
  ~NetMgrRemoteCall() override;
  void OnCreated() override { KeepAcrossScenes(); }

  // Which build of its protocol each kind of server must speak.
  static const std::array<Id16, 10> RC_PKT_VER_ARR;

  void DoRelease(eConnectKind kind) override;
  bool DoSetActiveNet(eServerType type, bool force) override;
  void DoSetConnectInfo(eServerType type, const NetConnectInfo& info) override;
  bool DoDisConnectByActiveNet(bool canReconnect) override;
  bool DoConnectByActiveNet() override;
  void DoStartTimer(eServerType type) override;
  void DoStopTimer(eServerType type) override;
  bool DoAllInOneConnect(eServerType type, bool force) override;
  bool DoAllInOneConnect(eServerType type, const NetConnectInfo& info, bool force) override;
  bool DoAllInOneReConnect(eServerType type, bool force) override;
  eServerType GetActiveSvrType() const override { return m_ActiveSvrTP; }
  bool IsConnectingAboutActiveSvr() const override;
  void DoRegiRecvInPktGbl(const PacketGlobalBase::Event& handler) override;

 private:
  struct Server;

  CallClient& AddNetObjects(eServerType type, std::unique_ptr<RC_ClientEventBase> events);
  Server* Find(eServerType type) const;  // none for kinds that have no connection
  Server* Active() const { return Find(m_ActiveSvrTP); }
  Routine Pump(Server* server);

  std::array<std::unique_ptr<Server>, 7> servers_;  // by eServerType, LOGIN to CHAT
  eServerType m_ActiveSvrTP = eServerType::RANKING;
};
