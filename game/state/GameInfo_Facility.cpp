/*
 * Sends requests about facilities and about cards on missions, and writes the replies into the
 * player's data. A request is given up while another is pending; facility requests then go to
 * NetLocalSvr when offline and to the server otherwise, whereas the mission requests need a server
 * and a working connection. Reply handlers update goods, items and facilities first and call
 * RecvProtocolData last, so that whatever follows the reply finds the new state. Confirming
 * finished work also fills _facilityResultData, one shared object that holds values from before
 * and after the work.
 */
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

// ---- Requests about a facility

static std::shared_ptr<PktInfoFacilityOperationReq> OperationRecord(int tableid, std::int64_t value, int count) {
  auto pkt = std::make_shared<PktInfoFacilityOperationReq>();
  pkt->facilityTID_ = tableid;
  // What this value stands for depends on the facility's effect: the uid of a character or a
  // weapon, or the table id of an item combination. RecvAckFacilityOperation keeps the value the
  // server sends back as Selete, and ApplyFacilityResult looks the target up by it.
  pkt->operationValue_ = value;
  pkt->operationCnt_ = count;
  return pkt;
}

void GameInfo::Send_ReqFacilityOperation(int tableid, std::int64_t selete, int itemcnt, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFacilityOperation(tableid, selete, itemcnt, callback);
  SendRequest(LobbyC2S::Common::ReqFacilityOperation, OperationRecord(tableid, selete, itemcnt), callback);
}

// A server starts the work at once; the local one waits for Send_ReqFacilityOperation.
void GameInfo::Send_FacilityItemEquip(int tableid, std::int64_t itemid, int itemcnt, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_FacilityItemEquip(tableid, itemid, itemcnt, callback);
  // The same request as Send_ReqFacilityOperation, so its reply also arrives in
  // RecvAckFacilityOperation and marks the facility as in use.
  SendRequest(LobbyC2S::Common::ReqFacilityOperation, OperationRecord(tableid, itemid, itemcnt), callback);
}

// Completing and cancelling share this record. A speedItem of 0 means that no item is spent.
static std::shared_ptr<PktInfoFacilityOperConfirmReq> ConfirmRecord(int tableid, std::int64_t speedItem) {
  auto pkt = std::make_shared<PktInfoFacilityOperConfirmReq>();
  pkt->facilityTID_ = tableid;
  pkt->clearOperValFlag_ = true;
  pkt->facilityItemTID_ = speedItem;
  return pkt;
}

void GameInfo::Send_ReqFacilityComplete(int tableid, std::int64_t speedItemUid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFacilityComplete(tableid, speedItemUid, callback);
  SendRequest(LobbyC2S::Common::ReqFacilityOperationConfirm, ConfirmRecord(tableid, speedItemUid), callback);
}

// Online this sends what a completion without a speed item sends. Whether a result is applied
// depends on operEndFlag_ in the reply, not on which method asked.
void GameInfo::Send_ReqFacilityCancel(int tableid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFacilityCancel(tableid, callback);
  SendRequest(LobbyC2S::Common::ReqFacilityOperationConfirm, ConfirmRecord(tableid, 0), callback);
}

void GameInfo::Send_ReqFacilityUpgrade(int tableid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFacilityUpgrade(tableid, callback);
  SendRequest(LobbyC2S::Common::ReqFacilityUpgrade, tableid, callback);
}

// Cards come and go with the replies that every holder shares: RecvAckApplyPosCard and RecvAckApplyOutPosCard.
void GameInfo::Send_ReqFacilityCardEquip(int tableid, std::int64_t carduid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // One request places cards with different kinds of holders. The kind tells the server that
  // posValue_ is the table id of a facility.
  constexpr eContentsPosKind kind = eContentsPosKind::FACILITY;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFacilityCardEquip(carduid, tableid, +kind, callback);
  auto pkt = std::make_shared<PktInfoCardApplyPos>();
  pkt->cardUID_ = carduid;
  pkt->posValue_ = tableid;
  pkt->posKind_ = kind;
  pkt->tutoVal_ = TutorialValue();
  SendRequest(ProductC2S::Common::ReqApplyPosCard, pkt, callback);
}

void GameInfo::Send_ReqFacilityCardRemove(std::int64_t carduid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFacilityCardRemove(carduid, callback);
  SendRequest(ProductC2S::Common::ReqApplyOutPosCard, carduid, callback);
}

// ---- Replies about a facility

bool GameInfo::RecvAckFacilityUpgrade(const PktInfoFacilityUpgrade& pkt) {
  // The server sends the balance after payment, not the price, so the value is assigned and
  // nothing is subtracted here.
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  ApplyPktInfoMaterItem(pkt.maters_);
  // One reply may raise several facilities. An id without a facility here is skipped.
  for (const PktInfoFacilityUpgrade::Piece& piece : pkt.infos_)
    if (std::shared_ptr<FacilityData> facility = GetFacilityData(piece.facilityTID_)) facility->Level = piece.resultLv_;
  RecvProtocolData(&pkt);
  return true;
}

// TableData can be null, so it is tested before the effect name is read.
static std::string EffectTypeOf(const FacilityData& facility) {
  return facility.TableData ? facility.TableData->EffectType : "";
}

// For an unknown facility nothing is applied, not even the gold, but RecvProtocolData still runs
// so that the request comes to its end.
bool GameInfo::RecvAckFacilityOperation(const PktInfoFacilityOperationAck& pkt) {
  if (std::shared_ptr<FacilityData> facility = GetFacilityData(pkt.facilityTID_)) {
    _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
    ApplyPktInfoMaterItem(pkt.maters_);
    const std::string effect = EffectTypeOf(*facility);
    // Only these four effects work on something chosen. With others, Selete stays as it was.
    if (effect == "FAC_CHAR_EXP" || effect == "FAC_CHAR_SP" || effect == "FAC_WEAPON_EXP" ||
        effect == "FAC_ITEM_COMBINE")
      facility->Selete = pkt.operationValue_;
    if (effect == "FAC_ITEM_COMBINE") facility->OperationCnt = pkt.operationCnt_;
    facility->Stats = +eFACILITYSTATS::USE;
    // Despite its name this holds the moment the work ends, converted from server time to local
    // time, and not a span that counts down.
    facility->RemainTime = GameSupport::GetLocalTimeByServerTime(pkt.endTime_.GetTime());
  }
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvAckFacilityOperationConfirm(const PktInfoFacilityOperConfirmAck& pkt) {
  if (std::shared_ptr<FacilityData> facility = GetFacilityData(pkt.facilityTID_)) {
    _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
    _userdata->Goods[+eGOODSTYPE::AWAKEPOINT] = pkt.userWakePT_;
    AddPktItemList(pkt.items_);
    // Must run before Selete is set to 0 below, because the result is looked up through it.
    // Without operEndFlag_ the facility just goes back to waiting and _facilityResultData keeps
    // its old content.
    if (pkt.operEndFlag_) ApplyFacilityResult(*facility, pkt);
    facility->Stats = +eFACILITYSTATS::WAIT;
    facility->Selete = 0;
  }
  RecvProtocolData(&pkt);
  return true;
}

// The level and experience of a target before and after.
template <class Target>
static void GrowTarget(FacilityResultData& result, Target& target, const PktInfoExpLv& grown) {
  result.TargetBeforeLevel = target.Level;
  result.TargetBeforeExp = target.Exp;
  // Each line writes the target and the result together, which is why the old values are copied
  // first. A target at level 10 that grows to 12 ends with 10 in TargetBeforeLevel and 12 both in
  // TargetAfterLevel and in its own Level.
  result.TargetAfterLevel = target.Level = grown.lv_;
  result.TargetAfterExp = target.Exp = grown.exp_;
}

void GameInfo::ApplyFacilityResult(const FacilityData& facility, const PktInfoFacilityOperConfirmAck& pkt) {
  ::FacilityResultData& result = *_facilityResultData;
  // The object is used again for each result, so it is emptied first. The early returns below then
  // leave no target from the work before.
  result.Init();
  result.FacilityID = pkt.facilityTID_;
  // The player's own level and experience don't change here, so before and after start out and
  // stay equal.
  result.UserBeforeLevel = result.UserAfterLevel = _userdata->Level;
  result.UserBeforeExp = result.UserAfterExp = _userdata->Exp;
  ApplyPktInfoMaterItem(pkt.useFacilityItem_);

  // The card that helped gains favour.
  std::shared_ptr<CardData> card = GetCardData(facility.EquipCardUID);
  // Favour belongs to the book entry of the card's table id, not to the single card. The entry is
  // read, updated from the packet and read again, so the order of these lines makes the difference
  // between before and after. Without a card or an entry the card fields stay as Init left them.
  if (std::shared_ptr<CardBookData> book = card ? GetCardBookData(card->TableID) : nullptr) {
    result.CardUID = card->CardUID;
    result.CardBeforeLevel = book->FavorLevel;
    result.CardBeforeExp = book->FavorExp;
    UpdatePktCardBookList(pkt.cardBook_);
    result.CardAfterLevel = book->FavorLevel;
    result.CardAfterExp = book->FavorExp;
  }

  // What it worked on.
  const std::string effect = EffectTypeOf(facility);
  if (effect == "FAC_CHAR_EXP" || effect == "FAC_CHAR_SP") {
    std::shared_ptr<CharData> character = GetCharData(facility.Selete);
    if (!character) return;
    result.TargetUID = facility.Selete;
    if (effect == "FAC_CHAR_EXP") return GrowTarget(result, *character, pkt.operEffExpLv_);
    // For skill points the level fields have another use: the first takes the old points and the
    // second the gain. With 5 points before and 8 in the packet, the character has 8,
    // TargetBeforeLevel is 5 and TargetAfterLevel is 3.
    result.TargetBeforeLevel = character->PassviePoint;
    character->PassviePoint = pkt.retValue1_;
    result.TargetAfterLevel = character->PassviePoint - result.TargetBeforeLevel;  // what it gained
  } else if (effect == "FAC_WEAPON_EXP") {
    std::shared_ptr<WeaponData> weapon = GetWeaponData(facility.Selete);
    if (!weapon) return;
    result.TargetUID = facility.Selete;
    GrowTarget(result, *weapon, pkt.operEffExpLv_);
    UpdatePktWeaponBookList(pkt.weaponBook_);
  } else if (effect == "FAC_ITEM_COMBINE") {
    const std::vector<PktInfoAddItem::Piece>& made = pkt.logAddItem_.infos_;
    // A result needs exactly one kind of item made and a known combination under Selete. One piece
    // with tid_ 7 and addCnt_ 3 gives 7 as TargetUID and ItemUID, and 3 as TargetAfterLevel and
    // ItemCount.
    if (made.size() != 1 || !GameTable().FindFacilityItemCombine(static_cast<int>(facility.Selete))) return;
    result.TargetUID = result.ItemUID = made[0].tid_;
    result.TargetAfterLevel = result.ItemCount = made[0].addCnt_;
  }
}

// ---- Cards on missions, which only the server knows. These requests never wait in the queue for a reconnect.

static std::shared_ptr<PktInfoTIDList> SlotRecord(std::uint32_t tableid) {
  auto pkt = std::make_shared<PktInfoTIDList>();
  // The request takes a list of ids, so a single slot goes out as a list of one.
  pkt->tids_ = {tableid};
  return pkt;
}

void GameInfo::Send_ReqDispatchOpen(std::uint32_t tableid, OnReceiveCallBack callback) {
  // The order matters: CheckConnect comes last and runs only if nothing is pending and a server is
  // in use.
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  SendRequest(LobbyC2S::Common::ReqDispatchOpen, SlotRecord(tableid), callback);
}

bool GameInfo::RecvAckDispatchOpen(const PktInfoDispatchOpen& pkt) {
  // The changed slots and the goods left after paying come in one reply, and both are applied
  // before the request is closed.
  SetPktDispatch(pkt.opens_);
  _userdata->SetPktData(pkt.goods_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqDispatchChange(std::uint32_t tableid, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  SendRequest(LobbyC2S::Common::ReqDispatchChange, SlotRecord(tableid), callback);
}

bool GameInfo::RecvAckDispatchChange(const PktInfoDispatchChange& pkt) {
  SetPktDispatch(pkt.changes_);
  _userdata->SetPktData(pkt.goods_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqDispatchOper(std::uint32_t dispatchTID, const UidList& CUIDs, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoDispatchOperReq>();
  pkt->dispatchTID_ = dispatchTID;
  // The uids are copied, so the record doesn't depend on the caller's list once this method has
  // returned.
  pkt->cardUIDs_.uids_.assign(CUIDs.begin(), CUIDs.end());
  SendRequest(LobbyC2S::Common::ReqDispatchOperation, pkt, callback);
}

bool GameInfo::RecvAckDispatchOperation(const PktInfoDispatchOperAck& pkt) {
  SetPktDispatch(pkt.cards_);
  SetPktDispatch(pkt.opers_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqDispatchOperConfirm(std::uint32_t dispatchTID, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoDispatchOperConfirmReq>();
  pkt->dispatchTID_ = dispatchTID;
  SendRequest(LobbyC2S::Common::ReqDispatchOperationConfirm, pkt, callback);
}

bool GameInfo::RecvAckDispatchOperationConfirm(const PktInfoDispatchOperConfirmAck& pkt) {
  // Here the packet as a whole goes to SetPktDispatch, unlike in the replies above, which hand
  // over their parts.
  SetPktDispatch(pkt);
  RecvProtocolData(&pkt);
  return true;
}
