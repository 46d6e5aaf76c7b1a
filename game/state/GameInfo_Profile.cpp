#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqUserMarkList(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUserSetMark(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUserLobbyThemeList(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUserSetLobbyTheme(std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUserSetName(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUserSetCommentMsg(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUserSetCountryAndLangCode(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetTutorialVal(int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetTutorialFlag(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqPushNotifiTokenSet(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqAccountCode(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqAccountSetPassword(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLinkAccountList(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqAddLinkAccountAuth(eAccountType, const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqGetUserInfoFromAccountLink(eAccountType, const std::string&, const std::string&,
                                                  OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqGetTotalRelocateCntToNotComplete(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRelocateUserInfoSet(const std::string&, const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRelocateUserComplate(const std::string&, const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckUserMarkList(const PktInfoTIDList&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserSetMark(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserLobbyThemeList(const PktInfoTIDList&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserSetLobbyTheme(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserSetMainCardFormation(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserSetName(const PktInfoStr&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserSetCommentMsg(const PktInfoStr&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserSetCountryAndLangCode(const PktInfoCountryLangCode&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetTutorialVal(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetTutorialFlag(std::uint64_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckPushNotifiTokenSet(const PktInfoPushNotiSetToken&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckAccountCode(const PktInfoStr&, const PktInfoStr&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckAccountSetPassword() {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckLinkAccountList(const PktInfoAccountLinkList&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckAddLinkAccountAuth(const PktInfoAccountLinkInfo&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckGetUserInfoFromAccountLink(const PktInfoUserInfoFromLinkAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckGetTotlaRelocateCntToNotComplete(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRelocateUserInfoSet(const PktInfoRelocateUser&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRelocateUserComplate(const PktInfoRelocateUser&) {
  NOT_BUILT;
  return {};
}
