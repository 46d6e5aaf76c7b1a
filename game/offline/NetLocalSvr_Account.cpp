#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_ReqRewardTakeAchieve(const std::vector<int>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqUserMarkList(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqUserSetMark(int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqUserSetName(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqUserSetCommentMsg(const std::string&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqAddItemSlot(OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CharMain(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CharGardeUpRequest(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CharCostumeEquip(std::int64_t, int, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CharSkillPassiveLevelUp(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_CharSkillUpdate(std::int64_t, const std::array<int, 4>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqSellItemList(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqUseItem(std::int64_t, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
