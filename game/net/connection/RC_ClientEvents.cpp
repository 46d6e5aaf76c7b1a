/*
 * Wires one connection's callbacks to the account model in GameInfo and to virtual hooks. DoInit
 * does the wiring, and the callbacks then run whenever the client raises them. Joins and leaves
 * reach the model's base method whatever their result, and then, only when the error type is None,
 * the hook of the derived class, which passes them to the method for its own kind of server.
 */
#include "game/net/connection/RC_ClientEvents.h"

#include "engine/base/Log.h"
#include "engine/net/CallClient.h"
#include "game/state/GameInfo.h"

// The handlers keep this pointer, so the object must outlive the last callback of the client. A
// second call for the same client replaces them.
void RC_ClientEventBase::DoInit(eServerType type, CallClient& client) {
  m_SvrType = type;
  m_Client = &client;
  client.onJoinServerComplete = [this](auto&... what) { OnJoinServerComplete(what...); };
  client.onLeaveServer = [this](auto& error) { OnLeaveServer(error); };
  client.onServerOnline = [](auto&) {};
  client.onServerOffline = [](auto& what) { GameInfo::Instance().DoOnServerOffline(what); };
  client.onP2PMemberJoin = [this](auto... what) { _DoOnP2PMemberJoin(what...); };
  client.onP2PMemberLeave = [this](auto... what) { _DoOnP2PMemberLeave(what...); };
  client.onError = [this](auto& error) {
    GameInfo::Instance().OnError_Base(error);
    _DoOnError(error);
  };
  client.onWarning = [this](auto& warning) {
    GameInfo::Instance().OnWarning_Base(warning);
    _DoOnWarning(warning);
  };
  client.onException = [this](HostId sender, auto& what) {
    LogError("a call was dropped: " + what);
    _DoOnException(sender, what);
  };
  client.onInformation = [this](auto& information) { _DoOnInformation(information); };
  client.onNoRmiProcessed = [this](std::uint16_t id) { _DoOnNoRmiProcessed(id); };
  client.onChangeServerUdp = [this](CallErrorType reason) { _DoOnChangeServerUdp(reason); };
  client.onReceiveUserMessage = [this](HostId sender, auto&... what) { _DoOnReceiveUserMessage(sender, what...); };
}

void RC_ClientEventBase::OnJoinServerComplete(const CallError& error, const Bytes& reply) {
  GameInfo::Instance().DoOnJoinServerComplete_Base(error, reply);
  // A failed join stops here, so no derived class sees one: its error reaches
  // DoOnJoinServerComplete_Base alone.
  if (error.type == CallErrorType::None) _DoOnJoinServerComplete(error, reply);
}

void RC_ClientEventBase::OnLeaveServer(const CallError& error) {
  GameInfo::Instance().DoOnLeaveServer_Base(error);
  // A connection lost with an error ends at the base method; DoOnLeaveServer_Login and its like
  // run for a clean leave only.
  if (error.type == CallErrorType::None) _DoOnLeaveServer(error);
}

void RC_ClientEventLogin::_DoOnJoinServerComplete(const CallError& error, const Bytes& reply) {
  GameInfo::Instance().DoOnJoinServerComplete_Login(error, reply);
}
void RC_ClientEventLogin::_DoOnLeaveServer(const CallError& error) {
  GameInfo::Instance().DoOnLeaveServer_Login(error);
}

void RC_ClientEventLobby::_DoOnJoinServerComplete(const CallError& error, const Bytes& reply) {
  GameInfo::Instance().DoOnJoinServerComplete_Lobby(error, reply);
}
void RC_ClientEventLobby::_DoOnLeaveServer(const CallError& error) {
  GameInfo::Instance().DoOnLeaveServer_Lobby(error);
}

void RC_ClientEventBattle::_DoOnJoinServerComplete(const CallError& error, const Bytes& reply) {
  GameInfo::Instance().DoOnJoinServerComplete_Battle(error, reply);
}
void RC_ClientEventBattle::_DoOnLeaveServer(const CallError& error) {
  GameInfo::Instance().DoOnLeaveServer_Battle(error);
}
