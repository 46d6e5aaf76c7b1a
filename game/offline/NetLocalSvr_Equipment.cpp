#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_WeaponCharEquip(std::int64_t, std::int64_t, std::int64_t, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_WeaponSell(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_WeaponLock(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqLvUpWeapon(std::int64_t, bool, const UidList&, const std::vector<MatItemData>&,
                                     OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqWakeWeapon(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSkillLvUpWeapon(std::int64_t, int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_GemWeaponEquip(std::int64_t, const std::array<std::int64_t, 4>&, const std::array<int, 4>&,
                                      OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSellGemList(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSetLockGemList(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqLvUpGem(std::int64_t, const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqWakeGem(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqResetOptGem(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqResetOptSelectGem(std::int64_t, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
