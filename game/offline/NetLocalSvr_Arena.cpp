#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_ReqArenaSeasonPlay(OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqSetArenaTeam(const UidList&, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqArenaRankingList(OnReceiveCallBack callback) {
  Answer(callback, 0);
}

void NetLocalSvr::Proc_ReqArenaEnemySearch(OnReceiveCallBack callback) {
  NOT_BUILT;
  Answer(callback, 1);
}
void NetLocalSvr::Proc_ReqArenaGameStart(const UidList&, bool, OnReceiveCallBack callback) {
  NOT_BUILT;
  Answer(callback, 1);
}
void NetLocalSvr::Proc_ReqArenaGameEnd(int, std::uint32_t, bool, OnReceiveCallBack callback) {
  NOT_BUILT;
  Answer(callback, 1);
}
void NetLocalSvr::Proc_ReqArenaRankerDetail(std::int64_t, OnReceiveCallBack callback) {
  NOT_BUILT;
  Answer(callback, 1);
}
