#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqStorePurchase(int, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqStorePurchaseInApp(const std::string&, int, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckStorePurchase(const PktInfoStorePurchase&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckStorePurchaseInApp(const PktInfoStorePurchase&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUserRotationGachaOpen(const PktInfoUserRGachaOpenAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiSetSvrRotationGacha(const PktInfoComTimeAndTID&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateTicket(const PktInfoUpdateTicketUserNoti&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiPurchaseToRWDTypePass(const PktInfoPurchaseRWDTypePass&) {
  NOT_BUILT;
  return {};
}
