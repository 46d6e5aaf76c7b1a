#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::AddProtocolData(ePacketType, int, std::shared_ptr<PktMsgType>, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::AddProtocolData(ePacketType, int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::SendProtocolData(bool) {
  NOT_BUILT;
}
void GameInfo::RecvProtocolData(const PktMsgType*) {
  NOT_BUILT;
}
void GameInfo::RecvProtocolData(std::int64_t) {
  NOT_BUILT;
}
void GameInfo::ClearProtocolData() {
  NOT_BUILT;
}
void GameInfo::StartTimeOutSend() {
  NOT_BUILT;
}
void GameInfo::StartTimeOutConnect() {
  NOT_BUILT;
}
void GameInfo::StartTimeoutCheckSend(OnTimeOutCallBack) {
  NOT_BUILT;
}
void GameInfo::StopTimeOut() {
  NOT_BUILT;
}
void GameInfo::OnNetReLogin(int, const PktMsgType*) {
  NOT_BUILT;
}
void GameInfo::SetCallBackList(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}
OnReceiveCallBack GameInfo::GetCallBackList(const std::string&, bool) {
  NOT_BUILT;
  return {};
}
