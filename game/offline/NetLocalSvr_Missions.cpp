#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_ReqTimeAtkRankingList(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqTimeAtkRankerDetail(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqReflashLoginBonus(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqRewardWeekMission(const std::vector<int>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqEventRewardReset(int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqEventRewardTake(int, int, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSetTutorialVal(int, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSetTutorialFlag(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqArenaSeasonPlay(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqArenaRankingList(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSetArenaTeam(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqApplyPosBadge(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqApplyOutPosBadge(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqUpgradeBadge(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqResetUpgradeBadge(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSetLockBadge(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSellBadge(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
