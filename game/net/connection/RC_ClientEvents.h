#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/net/CallTypes.h"
#include "game/data/SharedEnums.h"

class CallClient;

// Hears what happens to one connection and tells the account model of its joins, its losses and its end. Derived
// classes know what a successful join and a clean leave mean on their server.
class RC_ClientEventBase {
 public:
  using Bytes = std::vector<std::uint8_t>;

  virtual ~RC_ClientEventBase() = default;
  void DoInit(eServerType type, CallClient& client);

 protected:
  virtual void _DoOnJoinServerComplete(const CallError&, const Bytes& /*reply*/) {}
  virtual void _DoOnLeaveServer(const CallError&) {}
  virtual void _DoOnP2PMemberJoin(HostId /*member*/, HostId /*group*/, int /*members*/, const Bytes&) {}
  virtual void _DoOnP2PMemberLeave(HostId /*member*/, HostId /*group*/, int /*members*/) {}
  virtual void _DoOnError(const CallError&) {}
  virtual void _DoOnWarning(const CallError&) {}
  virtual void _DoOnException(HostId, const std::string& /*what*/) {}
  virtual void _DoOnInformation(const CallError&) {}
  virtual void _DoOnNoRmiProcessed(std::uint16_t /*id*/) {}
  virtual void _DoOnChangeServerUdp(CallErrorType) {}
  virtual void _DoOnReceiveUserMessage(HostId, const CallContext&, const Bytes&) {}

 private:
  void OnJoinServerComplete(const CallError& error, const Bytes& reply);
  void OnLeaveServer(const CallError& error);

  CallClient* m_Client = nullptr;
  eServerType m_SvrType = eServerType::RANKING;
};

class RC_ClientEventLogin : public RC_ClientEventBase {
  void _DoOnJoinServerComplete(const CallError& error, const Bytes& reply) override;
  void _DoOnLeaveServer(const CallError& error) override;
};

class RC_ClientEventLobby : public RC_ClientEventBase {
  void _DoOnJoinServerComplete(const CallError& error, const Bytes& reply) override;
  void _DoOnLeaveServer(const CallError& error) override;
};

class RC_ClientEventBattle : public RC_ClientEventBase {
  void _DoOnJoinServerComplete(const CallError& error, const Bytes& reply) override;
  void _DoOnLeaveServer(const CallError& error) override;
};
