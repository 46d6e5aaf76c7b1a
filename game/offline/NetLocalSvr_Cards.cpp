#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_CardCharEquip(std::int64_t, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CardCharRemove(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CardSell(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CardLock(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqLvUpCard(std::int64_t, bool, const UidList&, const std::vector<MatItemData>&,
                                   OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqWakeCard(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSkillLvUpCard(std::int64_t, int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqFavorLvRewardCard(int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
