#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_ReqStageStart(int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqStageEnd(int, std::int64_t, int, int, int, bool, bool, bool, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqStageEndFail(int, OnReceiveCallBack) {
  NOT_BUILT;
}
