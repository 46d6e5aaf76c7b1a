#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_SetMainRoomTheme(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_RoomPurchase(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_RoomThemeSlotDetailInfo(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_RoomThemeSlotSave(std::shared_ptr<RoomThemeSlotData>, const RecordList<RoomThemeFigureSlotData>&,
                                      OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckSetMainRoomTheme(std::uint8_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRoomPurchase(const PktInfoRoomStorePurchase&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRoomThemeSlotDetailInfo(const PktInfoRoomThemeSlotDetail&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRoomThemeSlotSave() {
  NOT_BUILT;
  return {};
}
