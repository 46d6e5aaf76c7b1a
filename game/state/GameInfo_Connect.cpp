#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::DoInitGame(bool) {
  NOT_BUILT;
}
void GameInfo::SvrConnect_LoginToLobby() {
  NOT_BUILT;
}
void GameInfo::SvrConnect_TitleToLobby(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::SvrConnect_BattleToLobby() {
  NOT_BUILT;
}
void GameInfo::SvrConnect_LobbyToBattle() {
  NOT_BUILT;
}
bool GameInfo::ReSvrConnect() {
  NOT_BUILT;
  return {};
}
bool GameInfo::CheckConnect() {
  NOT_BUILT;
  return {};
}
void GameInfo::SetConnectValue(bool) {
  NOT_BUILT;
}
void GameInfo::DoOnJoinServerComplete_Base(const CallError&, const std::vector<std::uint8_t>&) {
  NOT_BUILT;
}
void GameInfo::DoOnJoinServerComplete_Login(const CallError&, const std::vector<std::uint8_t>&) {
  NOT_BUILT;
}
void GameInfo::DoOnJoinServerComplete_Lobby(const CallError&, const std::vector<std::uint8_t>&) {
  NOT_BUILT;
}
void GameInfo::DoOnJoinServerComplete_Battle(const CallError&, const std::vector<std::uint8_t>&) {
  NOT_BUILT;
}
void GameInfo::DoOnLeaveServer_Base(const CallError&) {
  NOT_BUILT;
}
void GameInfo::DoOnLeaveServer_Login(const CallError&) {
  NOT_BUILT;
}
void GameInfo::DoOnLeaveServer_Lobby(const CallError&) {
  NOT_BUILT;
}
void GameInfo::DoOnLeaveServer_Battle(const CallError&) {
  NOT_BUILT;
}
void GameInfo::DoOnServerOffline(const std::string&) {
  NOT_BUILT;
}
void GameInfo::OnTimePing() {
  NOT_BUILT;
}
void GameInfo::Send_ReqPing() {
  NOT_BUILT;
}
bool GameInfo::RecvAckPing(const PktInfoTime&) {
  NOT_BUILT;
  return {};
}
