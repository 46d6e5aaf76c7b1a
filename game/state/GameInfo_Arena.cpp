#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqArenaSeasonPlay(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetArenaTeam(const UidList&, std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqArenaGameStart(const UidList&, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqArenaGameEnd(std::uint8_t, std::uint32_t, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqArenaEnemySearch(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqArenaRankingList(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqArenaRankerDetail(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::GetArenaEnemyRandomTeam(const PktInfoArenaSearchEnemyAck&) {
  NOT_BUILT;
}
bool GameInfo::RecvAckArenaSeasonPlay(const PktInfoUserArenaRec&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetArenaTeam(const PktInfoUserArenaTeam&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaGameStart(const PktInfoArenaGameStartAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaGameEnd(const PktInfoArenaGameEndAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaEnemySearch(const PktInfoArenaSearchEnemyAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaRankingList(const PktInfoArenaRankList&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaRankerDetail(const PktInfoArenaDetail&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetArenaTowerTeam(const PktInfoUserArenaTeam&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaTowerGameStart(const PktInfoArenaTowerGameStartAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckArenaTowerGameEnd(const PktInfoArenaTowerGameEndAck&) {
  NOT_BUILT;
  return {};
}
