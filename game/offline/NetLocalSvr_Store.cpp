#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_Purchase(int, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
