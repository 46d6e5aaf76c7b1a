/*
 * Moves the client between the login, lobby and battle servers and keeps the connection state.
 * Each completed join records the server type; the login and lobby joins also fill the stubs with
 * handlers that lead to the RecvAck methods. _reconnect is the shared flag: ReSvrConnect sets it,
 * the login join clears it, and the lobby join reads it to choose between a fresh entry and a
 * return. Callbacks wait under a name until the join that runs them.
 */
#include "engine/base/Log.h"
#include "game/app/AppMgr.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FGlobalTimer.h"
#include "game/ui/framework/WaitPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"

// Texts
constexpr int kNoAnswer = 3131;

void GameInfo::DoInitGame(bool network) {
  _netflag = network;
  if (network) NETStatic::DoInitNetwork(true);
  _reconnect = false;
  CharSelete = false;
}

void GameInfo::SvrConnect_LoginToLobby() {
  StartTimeOutConnect();
  NETStatic::PktLgn().ReqMoveToLobby();
}
void GameInfo::SvrConnect_TitleToLobby(OnReceiveCallBack callback) {
  if (!netFlag()) return callback(0, nullptr);  // the account is here already
  // Stored before the request goes out, because the lobby join looks it up under this very name.
  SetCallBackList("Send_TitleToLobby", std::move(callback));
  SvrConnect_LoginToLobby();
}
void GameInfo::SvrConnect_BattleToLobby() {
  NETStatic::PktBtl().ReqMoveToLobby();
}
void GameInfo::SvrConnect_LobbyToBattle() {
  NETStatic::PktLby().ReqMoveToBattle();
}

// True means only that an attempt has begun, not that the connection is back. The flag is set
// after the manager has accepted the attempt, so a refused one leaves no trace.
bool GameInfo::ReSvrConnect() {
  if (IsConnect()) return false;
  NetMgr* manager = NETStatic::Mgr();
  if (!manager || !manager->DoAllInOneReConnect(_servertype, true)) return false;
  WaitPopup::Show(false);
  _reconnect = true;
  StartTimeOutConnect();
  return true;
}

// False tells the caller to give up for now, and a reconnect has been tried by then. Offline play
// counts as connected.
bool GameInfo::CheckConnect() {
  if (!netFlag() || IsConnect()) return true;
  ReSvrConnect();
  return false;
}

void GameInfo::SetConnectValue(bool connected) {
  _bconnect = connected;
  WaitPopup::Hide();
  // The top panel is redrawn only in the lobby scene.
  if (AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return;
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->Renewal("TopPanel");
}

// Makes one of the account model's operations the handler of a call.
template <class... Arguments>
static CallHandler<std::decay_t<Arguments>...> Handler(GameInfo* info, const char* name,
                                                       bool (GameInfo::*receive)(Arguments...)) {
  // The arguments are taken by const reference with decayed types, so one template fits receivers
  // that take values as well as those that take references.
  return Bound(info, [=](HostId, const CallContext&, const std::decay_t<Arguments>&... arguments) {
    return info->TakeCall(name, [&] { return (info->*receive)(arguments...); });
  });
}
// For a Name of AckPing this sets stub.AckPing to a handler that calls RecvAckPing. A listed call
// without a matching Recv method fails to compile.
#define TAKE_CALL(id, Name, ...) stub.Name = Handler(this, #Name, &GameInfo::Recv##Name);

void GameInfo::DoOnJoinServerComplete_Base(const CallError& error, const std::vector<std::uint8_t>&) {
  WaitPopup::Hide();
  StopTimeOut();
  if (error.type != CallErrorType::None) {
    LogError("no connection: " + std::string(NameOf(error.type)) + " " + error.text);
    return ShowWayToTitle(3068, 3069, false);
  }
  // Only the account's share of the global calls is filled here; the rewards follow in the lobby
  // join.
  GlobalS2C::Stub& stub = NETStatic::PktGbl().Recv();
  GLOBAL_S2C_ACCOUNT(TAKE_CALL)
}

void GameInfo::DoOnJoinServerComplete_Login(const CallError& error, const std::vector<std::uint8_t>&) {
  if (error.type != CallErrorType::None) return;
  _servertype = eServerType::LOGIN;
  SetConnectValue(true);
  LoginS2C::Stub& stub = NETStatic::PktLgn().Recv();
  LOGIN_S2C(TAKE_CALL)

  // The lobby join that follows is no longer a reconnect: it has to send the credit key.
  const bool cameBack = std::exchange(_reconnect, false);
  OnReceiveCallBack callback = GetCallBackList("SvrConnect_Login", false);
  // Automatic login passes the callback on to the login request, so it mustn't be run here too.
  if (_bautologin) return Send_ReqLogin(callback);
  if (callback) callback(0, nullptr);
  if (cameBack) SendProtocolData(true);  // what waited for the connection
}

void GameInfo::DoOnJoinServerComplete_Lobby(const CallError&, const std::vector<std::uint8_t>&) {
  WaitPopup::Hide();
  _servertype = eServerType::LOBBY;
  SetConnectValue(true);
  {
    ProductS2C::Stub& stub = NETStatic::PktProd().Recv();
    PRODUCT_S2C(TAKE_CALL)
  }
  {
    LobbyS2C::Stub& stub = NETStatic::PktLby().Recv();
    LOBBY_S2C(TAKE_CALL)
  }
  {
    GlobalS2C::Stub& stub = NETStatic::PktGbl().Recv();
    GLOBAL_S2C_REWARDS(TAKE_CALL)
  }

  // -1 means no timer yet. The old one is removed first, or a second join would leave two pings
  // running.
  if (_timeping != -1) FGlobalTimer::Instance().RemoveTimer(_timeping);
  _timeping = FGlobalTimer::Instance().AddTimer(60, Bound(this, &GameInfo::OnTimePing), false);

  // A return asks for the account's data afresh and skips the credit key and the entry callbacks.
  if (_reconnect) return Send_ReqReConnectUserInfo(Bound(this, &GameInfo::OnNetReLogin));
  NETStatic::PktGbl().ReqLogOnCreditKey(NETStatic::creditKey());
  auto call = [this](const char* key) {
    if (OnReceiveCallBack callback = GetCallBackList(key, false)) callback(0, nullptr);
  };
  // An account without characters came here to pick one.
  bool picksFirst = CharSelete;
  if (picksFirst) call("Send_ReqAddCharacter");
  call(picksFirst ? "Send_TitleToLobby" : "Send_ReqLogin");
}

void GameInfo::DoOnJoinServerComplete_Battle(const CallError&, const std::vector<std::uint8_t>&) {
  WaitPopup::Hide();
  _servertype = eServerType::BATTLE;
  SetConnectValue(true);
  NETStatic::PktGbl().ReqLogOnCreditKey(NETStatic::creditKey());
}

void GameInfo::DoOnLeaveServer_Base(const CallError& error) {
  SetConnectValue(false);
  // The way to the title is needed only if an error cut off a pending request. Otherwise marking
  // the connection as down is enough.
  if (error.type == CallErrorType::None || !IsProtocolData()) return;
  StopTimeOut();  // what was asked won't be answered any more
  ShowWayToTitle(kNoAnswer, kNoAnswer, true);
}
void GameInfo::DoOnLeaveServer_Login(const CallError&) {
  SetConnectValue(false);
}
void GameInfo::DoOnLeaveServer_Lobby(const CallError&) {
  SetConnectValue(false);
}
void GameInfo::DoOnLeaveServer_Battle(const CallError&) {
  SetConnectValue(false);
}
void GameInfo::DoOnServerOffline(const std::string&) {
  SetConnectValue(false);
}

void GameInfo::OnTimePing() {
  Send_ReqPing();
}
void GameInfo::Send_ReqPing() {
  if (netFlag()) NETStatic::PktGbl().ReqPing();
}
// Pings bypass SendRequest, so there is no request to close.
bool GameInfo::RecvAckPing(const PktInfoTime&) {
  return true;
}
