/*
 * Buys from the store and books what a purchase brought. Requests are refused while IsProtocolData
 * holds, go to the local server when netFlag is off, and are packed for the net otherwise. Both
 * purchase answers end in the same bookkeeping, while the notices leave the request queue alone.
 */
#include "game/data/GameConfig.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/StoreRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqStorePurchase(int storeid, bool bfree, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // During the tutorial its own store entry replaces the caller's choice, for the local server as
  // well as for the net.
  if (GameSupport::IsTutorial()) storeid = GameConfig().TutorialGachaStoreID;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_Purchase(storeid, bfree, callback);
  auto pkt = std::make_shared<PktInfoStorePurchaseReq>();
  pkt->storeID_ = storeid;
  pkt->tutoVal_ = TutorialValue();
  SendRequest(LobbyC2S::Common::ReqStorePurchase, pkt, callback);
}

bool GameInfo::RecvAckStorePurchase(const PktInfoStorePurchase& pkt) {
  ApplyPktInfoMaterItem(pkt.consumeItem_);
  // This already calls RecvProtocolData, so it must not be called here as well.
  return RecvAckStorePurchaseInApp(pkt);
}

void GameInfo::Send_ReqStorePurchaseInApp(const std::string& receipt, int storeid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_Purchase(storeid, false, callback);
  auto pkt = std::make_shared<PktInfoStorePurchaseInAppReq>();
  pkt->receipt_.str_ = receipt;
  pkt->storeID_ = storeid;
  pkt->inappKind_ = eInAppKind::PLAY_STORE;
  SendRequest(LobbyC2S::Common::ReqStorePurchaseInApp, pkt, callback);
}

bool GameInfo::RecvAckStorePurchaseInApp(const PktInfoStorePurchase& pkt) {
  ApplyProduct(pkt.products_, false, false);
  ApplyPktSaleStore(pkt.addSaleInfo_);
  ApplyPktSaleStore(pkt.updateSaleInfo_);
  // The packet brings the new balance, not a gain, so it is set and not added, after the products
  // are applied.
  _userdata->HardCash = pkt.nowHardCash_;
  ApplyItemWithStoreID(pkt.storeID_);
  RecvProtocolData(&pkt);
  return true;
}

// ---- Notices

bool GameInfo::RecvNotiUpdateTicket(const PktInfoUpdateTicketUserNoti& pkt) {
  // Only AP and BP are taken over; a notice about another type changes nothing and still returns
  // true.
  if (pkt.ticketType_ == eGOODSTYPE::AP) _userdata->UpdateAP(pkt.resultTicket_, pkt.nextTime_.GetTime());
  if (pkt.ticketType_ == eGOODSTYPE::BP) _userdata->UpdateBP(pkt.resultTicket_, pkt.nextTime_.GetTime());
  return true;
}

bool GameInfo::RecvNotiPurchaseToRWDTypePass(const PktInfoPurchaseRWDTypePass& pkt) {
  _userdata->PassSetData.SetPassSetData(pkt.userPass_);
  return true;
}

// The client has no use for the rotating gacha.
bool GameInfo::RecvAckUserRotationGachaOpen(const PktInfoUserRGachaOpenAck&) {
  return true;
}
bool GameInfo::RecvNotiSetSvrRotationGacha(const PktInfoComTimeAndTID&) {
  return true;
}
