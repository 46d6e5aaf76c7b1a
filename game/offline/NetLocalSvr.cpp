#include "game/offline/NetLocalSvr.h"

#include "engine/base/Log.h"

void NetLocalSvr::Proc_Login(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Regist() {
  NOT_BUILT;
}

void NetLocalSvr::Login() {
  NOT_BUILT;
}

void NetLocalSvr::SaveLocalData() {
  NOT_BUILT;
}

void NetLocalSvr::LoadLocalData() {
  NOT_BUILT;
}
