#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqFacilityOperation(int, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_FacilityItemEquip(int, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFacilityComplete(int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFacilityCancel(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFacilityUpgrade(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFacilityCardEquip(int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFacilityCardRemove(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqDispatchOpen(std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqDispatchChange(std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqDispatchOper(std::uint32_t, const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqDispatchOperConfirm(std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckFacilityUpgrade(const PktInfoFacilityUpgrade&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFacilityOperation(const PktInfoFacilityOperationAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFacilityOperationConfirm(const PktInfoFacilityOperConfirmAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckDispatchOpen(const PktInfoDispatchOpen&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckDispatchChange(const PktInfoDispatchChange&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckDispatchOperation(const PktInfoDispatchOperAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckDispatchOperationConfirm(const PktInfoDispatchOperConfirmAck&) {
  NOT_BUILT;
  return {};
}
