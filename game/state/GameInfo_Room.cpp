/*
 * Chooses, buys, loads and saves room themes. Requests take the usual way through the queue or,
 * offline, to NetLocalSvr, and each answer updates the account before RecvProtocolData runs the
 * callback. Saving differs in that its answer carries no record: _roomThemeSlotDetail keeps what
 * was sent and is applied once the server agrees, so it must not change in between.
 */
#include "game/data/RoomThemeSlotData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/offline/NetLocalSvr.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_SetMainRoomTheme(int roomthemeslotnum, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_SetMainRoomTheme(roomthemeslotnum, callback);
  SendRequest(LobbyC2S::Common::ReqSetMainRoomTheme, roomthemeslotnum, callback);
}

bool GameInfo::RecvAckSetMainRoomTheme(std::uint8_t slotnum) {
  _userdata->RoomThemeSlot = slotnum;
  RecvProtocolData(slotnum);
  return true;
}

void GameInfo::Send_RoomPurchase(int storeroomtid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_RoomPurchase(storeroomtid, callback);
  SendRequest(LobbyC2S::Common::ReqRoomPurchase, storeroomtid, callback);
}

bool GameInfo::RecvAckRoomPurchase(const PktInfoRoomStorePurchase& pkt) {
  for (const PktInfoRoomStorePurchase::Piece& piece : pkt.infos_) SetPktInfoRoomPurchaseOne(piece.purchase_);
  auto paidWith = static_cast<std::size_t>(+pkt.goodsTp_);
  // The balances are new totals and not differences, so they are assigned. A currency outside
  // Goods, such as a negative one turned into a huge index by the cast, is skipped.
  if (paidWith < _userdata->Goods.size()) _userdata->Goods[paidWith] = pkt.userGoodsVal_;
  // Written after the currency paid with, so userRoomPT_ has the last word when the price was in
  // room points.
  _userdata->Goods[+eGOODSTYPE::ROOMPOINT] = pkt.userRoomPT_;
  _userdata->HardCash = pkt.nowHardCash_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_RoomThemeSlotDetailInfo(int roomthemeslotnum, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_RoomThemeSlotDetailInfo(roomthemeslotnum, callback);
  SendRequest(LobbyC2S::Common::ReqRoomThemeSlotDetailInfo, roomthemeslotnum, callback);
}

bool GameInfo::RecvAckRoomThemeSlotDetailInfo(const PktInfoRoomThemeSlotDetail& pkt) {
  SetPktInfoRoomThemeSlotDetail(pkt);
  RecvProtocolData(&pkt);
  return true;
}

// ---- Saving a theme: the account takes it over once the server has

static PktInfoRoomFigureSlot::Piece FigureRecord(const RoomThemeFigureSlotData& figure) {
  PktInfoRoomFigureSlot::Piece record;
  record.tableID_ = figure.TableID;
  record.actionID1_ = figure.Action1;
  record.skinStateFlag_ = figure.CostumeStateFlag;
  record.costumeClr_ = figure.CostumeColor;
  record.figureSlotNum_ = figure.SlotNum;
  record.themeSlotNum_ = figure.RoomThemeSlotNum;
  record.detail_.stm_ = figure.detailarry;
  return record;
}

void GameInfo::Send_RoomThemeSlotSave(std::shared_ptr<RoomThemeSlotData> roomslotdata,
                                      const RecordList<RoomThemeFigureSlotData>& roomfigureslotlist,
                                      OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) {
    _roomthemeslotlist = {roomslotdata};  // there is no other
    return NetLocalSvr::Instance().Proc_RoomThemeSlotSave(roomslotdata, roomfigureslotlist, callback);
  }
  // Figures are appended below, so those of an earlier save would be sent again without this.
  _roomThemeSlotDetail->DoClear();
  PktInfoRoomThemeSlot::Piece& theme = _roomThemeSlotDetail->themeSlot_;
  theme.slotNum_ = roomslotdata->SlotNum;
  theme.tableID_ = roomslotdata->TableID;
  theme.data_.stm_ = roomslotdata->ArrLightInfo;
  std::uint64_t index = 0;
  // A function is known by its place in the list: with on, off, on, indexes 0 and 2 are switched
  // on and 1 is switched off. The list's order must therefore stay the same between saving and
  // loading.
  for (const RoomThemeFuncData& function : roomslotdata->RoomThemeFuncList)
    function.On ? theme.DoOnFunc(index++) : theme.DoOffFunc(index++);
  for (const std::shared_ptr<RoomThemeFigureSlotData>& figure : roomfigureslotlist)
    _roomThemeSlotDetail->figureSlot_.infos_.push_back(FigureRecord(*figure));
  // The queue gets its own copy, while the member stays behind for RecvAckRoomThemeSlotSave.
  SendRequest(LobbyC2S::Common::ReqRoomThemeSlotSave,
              std::make_shared<PktInfoRoomThemeSlotDetail>(*_roomThemeSlotDetail), callback);
}

bool GameInfo::RecvAckRoomThemeSlotSave() {
  // Applied before the callback runs, because a callback that saves again would clear this record
  // and fill it with the next theme.
  SetPktInfoRoomThemeSlotDetail(*_roomThemeSlotDetail);
  RecvProtocolData(nullptr);
  return true;
}
