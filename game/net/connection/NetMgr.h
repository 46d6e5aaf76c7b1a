#pragma once
#include "engine/base/Enum.h"
#include "engine/object/Routine.h"
#include "game/data/SharedEnums.h"
#include "game/net/connection/PacketBase.h"
#include "game/net/connection/ProtocolData.h"

// Keeps a connection to each kind of server, one of which is active, and pumps it.
class NetMgr {
 public:
  // Why a connection is left; the server is told.
  NESTED_ENUM(eConnectKind, std::uint8_t, CONNECT_ERR, DISCONNECT_ERR = 100, DISCONNECT_LOGOUT = 110,
              DISCONNECT_MOVE_SVR)

  virtual ~NetMgr() = default;
  virtual void DoInit() {}
  virtual Routine DoProcess() { co_yield NextFrame(); }
  virtual void DoRelease(eConnectKind kind) = 0;  // leaves every server
  virtual bool DoSetActiveNet(eServerType type, bool force) = 0;
  virtual void DoSetConnectInfo(eServerType type, const NetConnectInfo& info) = 0;
  virtual bool DoDisConnectByActiveNet(bool canReconnect) = 0;
  virtual bool DoConnectByActiveNet() = 0;
  virtual void DoStartTimer(eServerType type) = 0;  // of its pump; a stopped one goes on where it was
  virtual void DoStopTimer(eServerType type) = 0;
  // Makes that kind of server the active one and connects to it. True when the attempt has started; the join tells how
  // it went.
  virtual bool DoAllInOneConnect(eServerType type, bool force) = 0;  // where it was last
  virtual bool DoAllInOneConnect(eServerType type, const NetConnectInfo& info, bool force) = 0;
  virtual bool DoAllInOneReConnect(eServerType type, bool force) = 0;
  virtual eServerType GetActiveSvrType() const = 0;                             // RANKING when there is none
  virtual bool IsConnectingAboutActiveSvr() const = 0;                          // it is joined and not lost
  virtual void DoRegiRecvInPktGbl(const PacketGlobalBase::Event& handler) = 0;  // visits every connection's facade
};

// Touches no network.
class NetMgrDefault : public NetMgr {
 public:
  void DoRelease(eConnectKind) override {}
  bool DoSetActiveNet(eServerType, bool) override { return true; }
  void DoSetConnectInfo(eServerType, const NetConnectInfo&) override {}
  bool DoDisConnectByActiveNet(bool) override { return false; }
  bool DoConnectByActiveNet() override { return false; }
  void DoStartTimer(eServerType) override {}
  void DoStopTimer(eServerType) override {}
  bool DoAllInOneConnect(eServerType, bool) override { return false; }
  bool DoAllInOneConnect(eServerType, const NetConnectInfo&, bool) override { return false; }
  bool DoAllInOneReConnect(eServerType, bool) override { return false; }
  eServerType GetActiveSvrType() const override { return eServerType::RANKING; }
  bool IsConnectingAboutActiveSvr() const override { return false; }
  void DoRegiRecvInPktGbl(const PacketGlobalBase::Event&) override {}
};
