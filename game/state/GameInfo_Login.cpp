#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::SvrConnect_Login(bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLogin(OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckLoginAndUserInfo(const PktInfoLoginCommon&, const PktInfoDetailUser&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiFirstLogin(const PktInfoUserDataChange&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUserLoginChangeData(const PktInfoUserDataChange&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckErrLoginUserBlock(const PktInfoTime&) {
  NOT_BUILT;
  return {};
}
void GameInfo::Send_ReqAddCharacter(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqReConnectUserInfo(OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckReConnectUserInfo(const PktInfoReconnectUserInfoAck&) {
  NOT_BUILT;
  return {};
}
void GameInfo::Send_ReqRefrashUserInfo(OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckRefrashUserInfo(const PktInfoRefreahUserInfo&) {
  NOT_BUILT;
  return {};
}
