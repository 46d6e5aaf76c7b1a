#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

void NetLocalSvr::Proc_ReqBookNewConfirm(int, int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqMailTakeProductList(const std::vector<std::uint64_t>&, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_ReqMailList(std::uint64_t, std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_SetMainRoomTheme(int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_RoomPurchase(int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_RoomThemeSlotDetailInfo(int, OnReceiveCallBack) {
  NOT_BUILT;
}

void NetLocalSvr::Proc_RoomThemeSlotSave(std::shared_ptr<RoomThemeSlotData>, const RecordList<RoomThemeFigureSlotData>&,
                                         OnReceiveCallBack) {
  NOT_BUILT;
}
