#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqStageStart(int, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqStageEnd(int, std::int64_t, int, int, int, bool, bool, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqStageEndFail(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqTimeAtkRankingList(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqTimeAtkRankerDetail(int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckStageStart(const PktInfoStageGameStartAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckStageEnd(const PktInfoStageGameResultAck&, const PktInfoProductPack&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckStageEndFail() {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckTimeAtkRankingList(const PktInfoTimeAtkRankStageList&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckTimeAtkRankerDetail(const PktInfoTimeAtkRankerDetailAck&) {
  NOT_BUILT;
  return {};
}
