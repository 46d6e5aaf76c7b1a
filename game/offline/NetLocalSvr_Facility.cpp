#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_ReqFacilityOperation(int, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqFacilityComplete(int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqFacilityCancel(int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqFacilityCardEquip(std::int64_t, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqFacilityCardRemove(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_FacilityItemEquip(int, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqFacilityUpgrade(int, OnReceiveCallBack) {
  NOT_BUILT;
}
