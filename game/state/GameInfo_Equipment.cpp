/*
 * Handles what the player does with items, weapons and gems: selling, locking, using, growing and
 * fitting. A Send method gives up while IsProtocolData() holds, then turns to NetLocalSvr when
 * netFlag() is off or to SendRequest. The answer is written into the account's lists and balances
 * before RecvProtocolData passes it on. Growth of weapons and of gems each runs through one common
 * apply method, and a rerolled gem option is parked in temporary fields until a second request
 * settles it.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/GemData.h"
#include "game/data/KnownRecord.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/ProductRecords.h"
#include "game/net/records/StageRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/RequestRecords.h"

// ---- Items

void GameInfo::Send_ReqAddItemSlot(OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqAddItemSlot(callback);
  SendRequest(ProductC2S::Common::ReqAddItemSlot, nullptr, callback);
}

bool GameInfo::RecvAckAddItemSlot(const PktInfoAddSlot& pkt) {
  _userdata->ItemSlotCnt = pkt.nowSlotCnt_;
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSellItemList(std::int64_t uid, int count, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSellItemList(uid, count, callback);
  auto pkt = std::make_shared<PktInfoItemSell>();
  // The record can list several stacks, but this call sells from one, so it gets a single piece.
  // emplace_back returns a reference, which lets the piece be filled in place.
  PktInfoItemSell::Piece& piece = pkt->infos_.emplace_back();
  piece.itemUID_ = uid;
  piece.sellCnt_ = count;
  SendRequest(ProductC2S::Common::ReqSellItem, pkt, callback);
}

bool GameInfo::RecvAckSellItem(const PktInfoItemSell& pkt) {
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  // The answer says for each stack whether it is gone or how many are left. With delFlag_ at 0 and
  // cnt_ at 7, Count becomes 7; with delFlag_ set, the stack leaves the list and cnt_ is ignored.
  // Items that aren't found are skipped.
  for (const PktInfoItemSell::Piece& piece : pkt.infos_) {
    std::shared_ptr<ItemData> item = GetItemData(static_cast<std::int64_t>(piece.itemUID_));
    if (!item) continue;
    if (piece.delFlag_ != 0)
      std::erase(_itemlist, item);
    else
      item->Count = piece.cnt_;
  }
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqUseItem(std::int64_t uid, int count, int value, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqUseItem(uid, count, value, callback);
  auto pkt = std::make_shared<PktInfoUseItemReq>();
  pkt->item_.uid_ = uid;
  pkt->item_.cnt_ = count;
  pkt->value1_ = value;
  SendRequest(ProductC2S::Common::ReqUseItem, pkt, callback);
}

// The kind of item decides which of these answers.
bool GameInfo::RecvAckUseItemGoods(const PktInfoUseItemGoodsAck& pkt) {
  ApplyPktInfoMaterItem(pkt.useItem_);
  // The type is used as an index, so it is checked against the size first. The cast to an unsigned
  // type lets one comparison catch both ends: -1 would become a huge number and fail the test. In
  // that case the used item is still booked, but no balance changes.
  if (auto type = static_cast<std::size_t>(+pkt.type_); type < _userdata->Goods.size())
    _userdata->Goods[type] = pkt.userVal_;
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvAckUseItemProduct(const PktInfoUseItemProductAck& pkt) {
  // The used item is settled before its contents are added.
  ApplyPktInfoMaterItem(pkt.useItem_);
  ApplyProduct(pkt.products_, false, false);
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvAckUseItemCode(const PktInfoUseItemCodeAck& pkt) {
  ApplyPktInfoMaterItem(pkt.useItem_);
  // The model has no field for the code itself. Whoever receives the packet from RecvProtocolData
  // has to read it there.
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvAckUseItemStageSpecial(const PktInfoUseItemStageSpecialAck& pkt) {
  ApplyPktInfoMaterItem(pkt.useItem_);
  // The server's time is converted before it is stored, so LastPlaySpecialModeTime must be
  // compared with local time.
  _userdata->LastPlaySpecialModeTime = GameSupport::GetLocalTimeByServerTime(pkt.special_.nextTime_);
  _userdata->NextPlaySpecialModeTableID = pkt.special_.tableID_;
  RecvProtocolData(&pkt);
  return true;
}

// ---- Weapons

void GameInfo::Send_ReqSellWeaponList(const UidList& uidlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_WeaponSell(uidlist, callback);
  auto pkt = MakeUidRecord<PktInfoWeaponSell>(uidlist, &PktInfoWeaponSell::Piece::weaponUID_);
  SendRequest(ProductC2S::Common::ReqSellWeapon, pkt, callback);
}

bool GameInfo::RecvAckSellWeapon(const PktInfoWeaponSell& pkt) {
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  _userdata->Goods[+eGOODSTYPE::SUPPORTERPOINT] = pkt.userSP_;
  // Removal goes by pointer: the lookup turns the uid into the shared object, and the list drops
  // the entry that equals it. A uid that isn't found gives null and so removes no weapon.
  for (const PktInfoWeaponSell::Piece& piece : pkt.infos_) std::erase(_weaponlist, GetWeaponData(piece.weaponUID_));
  CheckAllRedDotWeapon();
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSetLockWeaponList(const UidList& weaponuidlist, const std::vector<bool>& locklist,
                                         OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_WeaponLock(weaponuidlist, locklist, callback);
  auto pkt = MakeLockRecord<PktInfoWeaponLock>(weaponuidlist, locklist, &PktInfoWeaponLock::Piece::weaponUID_);
  SendRequest(ProductC2S::Common::ReqSetLockWeapon, pkt, callback);
}

bool GameInfo::RecvAckSetLockWeapon(const PktInfoWeaponLock& pkt) {
  // The lock state is set from the server's answer, and weapons that aren't found are left out.
  for (const PktInfoWeaponLock::Piece& piece : pkt.infos_)
    if (std::shared_ptr<WeaponData> weapon = GetWeaponData(piece.weaponUID_)) weapon->Lock = piece.lock_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqLvUpWeapon(std::int64_t weaponuid, bool bmatitem, const UidList& matlist,
                                  const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag())
    return NetLocalSvr::Instance().Proc_ReqLvUpWeapon(weaponuid, bmatitem, matlist, matitemlist, callback);
  // The flag bmatitem is used by the local server alone; the network record is made from the
  // material lists.
  auto pkt = MakeGrowRecord(weaponuid, matlist, matitemlist);
  SendRequest(ProductC2S::Common::ReqLvUpWeapon, pkt, callback);
}

void GameInfo::Send_ReqWakeWeapon(std::int64_t weaponuid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqWakeWeapon(weaponuid, callback);
  SendRequest(ProductC2S::Common::ReqWakeWeapon, MakeGrowRecord(weaponuid), callback);
}

void GameInfo::Send_ReqSkillLvUpWeapon(std::int64_t weaponuid, int mattype, std::int64_t matuid,
                                       OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSkillLvUpWeapon(weaponuid, mattype, matuid, callback);
  auto pkt = MakeSkillGrowRecord(weaponuid, mattype, matuid);
  SendRequest(ProductC2S::Common::ReqSkillLvUpWeapon, pkt, callback);
}

// The common end of all four ways to grow a weapon. The return value of the apply step isn't
// looked at, so RecvProtocolData is called even when the weapon is unknown.
bool GameInfo::RecvAckLvUpWeapon(const PktInfoWeaponGrow& pkt) {
  __DoApplyCommonWeaponGrow(pkt);
  RecvProtocolData(&pkt);
  return true;
}
bool GameInfo::RecvAckWakeWeapon(const PktInfoWeaponGrow& pkt) {
  return RecvAckLvUpWeapon(pkt);
}
bool GameInfo::RecvAckEnchantWeapon(const PktInfoWeaponGrow& pkt) {
  return RecvAckLvUpWeapon(pkt);
}
bool GameInfo::RecvAckSkillLvUpWeapon(const PktInfoWeaponGrow& pkt) {
  return RecvAckLvUpWeapon(pkt);
}

// Looks the weapon up first and returns false if it is missing, before materials or gold are
// touched. Otherwise the weapon, its book entries, the used weapons and items and the gold are
// brought up to date in turn. The red dots come last because they depend on the weapons that
// remain.
bool GameInfo::__DoApplyCommonWeaponGrow(const PktInfoWeaponGrow& pkt) {
  const PktInfoProductComGrowAck& grown = pkt.comGrow_;
  std::shared_ptr<WeaponData> weapon = GetWeaponData(grown.targetUID_);
  if (!weapon) return false;
  weapon->Exp = grown.expLv_.exp_;
  weapon->Level = grown.expLv_.lv_;
  weapon->Wake = pkt.retWake_;
  weapon->SkillLv = pkt.retSkillLv_;
  UpdatePktWeaponBookList(pkt.bookStates_);
  ApplyPktInfoMaterWeapon(grown.maters_);
  ApplyPktInfoMaterItem(grown.materItems_);
  _userdata->Goods[+eGOODSTYPE::GOLD] = grown.userGold_;
  CheckAllRedDotWeapon();
  return true;
}

void GameInfo::Send_ReqApplyGemInWeapon(std::int64_t weaponuid, const std::array<std::int64_t, 4>& gemlist,
                                        const std::array<int, 4>& slotlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // The screen has put the gems into the weapon already.
  std::shared_ptr<WeaponData> weapon = GetWeaponData(weaponuid);
  // Without the weapon there is nothing to read the gems from, so the call ends with neither a
  // request nor a callback.
  if (!weapon) return;
  // gemlist and slotlist are for the local server only. The network request below ignores them and
  // reads SlotGemUID, so a caller that hasn't updated the weapon would send its old gems.
  if (!netFlag()) return NetLocalSvr::Instance().Proc_GemWeaponEquip(weaponuid, gemlist, slotlist, callback);
  auto pkt = std::make_shared<PktInfoWeaponSlotGem>();
  pkt->weaponUID_ = weaponuid;
  std::copy(weapon->SlotGemUID.begin(), weapon->SlotGemUID.end(), pkt->gemUIDs_.begin());
  SendRequest(ProductC2S::Common::ReqApplyGemInWeapon, pkt, callback);
}

bool GameInfo::RecvAckApplyGemInWeapon(const PktInfoWeaponSlotGem& pkt) {
  std::shared_ptr<WeaponData> weapon = GetWeaponData(pkt.weaponUID_);
  if (!weapon) return false;
  // The server's slots replace those that the screen had set in advance, so the two agree again
  // even if the server decided otherwise.
  std::copy(pkt.gemUIDs_.begin(), pkt.gemUIDs_.end(), weapon->SlotGemUID.begin());
  RecvProtocolData(&pkt);
  return true;
}

// The client has no weapon depot and never asks for it.
bool GameInfo::RecvAckAddSlotInWpnDepot(const PktInfoWpnDepotSlotAdd&) {
  return true;
}
bool GameInfo::RecvAckApplySlotInWpnDepot(const PktInfoWpnDepotApply&) {
  return true;
}

// ---- Gems

void GameInfo::Send_ReqSellGemList(const UidList& uidlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSellGemList(uidlist, callback);
  auto pkt = MakeUidRecord<PktInfoGemSell>(uidlist, &PktInfoGemSell::Piece::gemUID_);
  SendRequest(ProductC2S::Common::ReqSellGem, pkt, callback);
}

bool GameInfo::RecvAckSellGem(const PktInfoGemSell& pkt) {
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  // Works by pointer like the weapon sale, but gems have no red dots to refresh afterwards.
  for (const PktInfoGemSell::Piece& piece : pkt.infos_) std::erase(_gemlist, GetGemData(piece.gemUID_));
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSetLockGemList(const UidList& gemuidlist, const std::vector<bool>& locklist,
                                      OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSetLockGemList(gemuidlist, locklist, callback);
  auto pkt = MakeLockRecord<PktInfoGemLock>(gemuidlist, locklist, &PktInfoGemLock::Piece::gemUID_);
  SendRequest(ProductC2S::Common::ReqSetLockGem, pkt, callback);
}

bool GameInfo::RecvAckSetLockGem(const PktInfoGemLock& pkt) {
  for (const PktInfoGemLock::Piece& piece : pkt.infos_)
    if (std::shared_ptr<GemData> gem = GetGemData(piece.gemUID_)) gem->Lock = piece.lock_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqLvUpGem(std::int64_t gemuid, const UidList& matlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqLvUpGem(gemuid, matlist, callback);
  // Gems are grown with other gems, so only a list of uids is passed and no items.
  SendRequest(ProductC2S::Common::ReqLvUpGem, MakeGrowRecord(gemuid, matlist), callback);
}

void GameInfo::Send_ReqWakeGem(std::int64_t gemuid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqWakeGem(gemuid, callback);
  SendRequest(ProductC2S::Common::ReqWakeGem, MakeGrowRecord(gemuid), callback);
}

bool GameInfo::RecvAckLvUpGem(const PktInfoGemGrow& pkt) {
  __DoApplyCommonGemGrow(pkt);
  RecvProtocolData(&pkt);
  return true;
}
bool GameInfo::RecvAckWakeGem(const PktInfoGemGrow& pkt) {
  return RecvAckLvUpGem(pkt);
}

// Takes over the whole gem record from the answer, where a weapon gets only its level, experience,
// wake and skill level. An unknown gem returns false with nothing changed.
bool GameInfo::__DoApplyCommonGemGrow(const PktInfoGemGrow& pkt) {
  const PktInfoProductComGrowAck& grown = pkt.comGrow_;
  std::shared_ptr<GemData> gem = GetGemData(grown.targetUID_);
  if (!gem) return false;
  // The new data is tried out on a copy. If IsKnown turns it down, the gem in the list keeps its
  // former state, while materials and gold are still booked below.
  GemData after = *gem;
  after.SetPktData(pkt.gem_);
  // Assigning to the object and not to the pointer keeps the list and other holders of this gem on
  // the same, updated object.
  if (IsKnown(after)) *gem = after;
  ApplyPktInfoMaterGem(grown.maters_);
  ApplyPktInfoMaterItem(grown.materItems_);
  _userdata->Goods[+eGOODSTYPE::GOLD] = grown.userGold_;
  return true;
}

// A new roll of a gem's option waits beside the old one until the player has chosen.
void GameInfo::Send_ReqResetOptGem(std::int64_t gemuid, int slot, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqResetOptGem(gemuid, slot, callback);
  auto pkt = std::make_shared<PktInfoGemResetOptReq>();
  pkt->gemUID_ = gemuid;
  pkt->slotIdx_ = slot;
  SendRequest(ProductC2S::Common::ReqResetOptGem, pkt, callback);
}

// Parks the new option in the Temp fields together with the slot it is meant for. RandOptID and
// RandOptValue stay as they are, so the old option is still in force. The price is booked now,
// whichever option the player keeps later.
bool GameInfo::RecvAckResetOptGem(const PktInfoGemResetOptAck& pkt) {
  std::shared_ptr<GemData> gem = GetGemData(pkt.req_.gemUID_);
  if (!gem) return false;
  gem->TempOptIndex = pkt.req_.slotIdx_;
  gem->TempOptID = pkt.opt_.optID_;
  gem->TempOptValue = pkt.opt_.value_;
  ApplyPktInfoMaterItem(pkt.maters_);
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  RecvProtocolData(&pkt);
  return true;
}

// bnew is the player's choice: true takes the new option, false keeps the old one. No slot is
// sent, and the answer relies on the one stored in TempOptIndex.
void GameInfo::Send_ReqResetOptSelectGem(std::int64_t gemuid, bool bnew, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqResetOptSelectGem(gemuid, bnew, callback);
  auto pkt = std::make_shared<PktInfoGemResetOptSelect>();
  pkt->gemUID_ = gemuid;
  pkt->newFlag_ = bnew;
  SendRequest(ProductC2S::Common::ReqResetOptSelectGem, pkt, callback);
}

bool GameInfo::RecvAckResetOptSelectGem(const PktInfoGemResetOptSelect& pkt) {
  std::shared_ptr<GemData> gem = GetGemData(pkt.gemUID_);
  if (!gem) return false;
  // With no roll waiting, TempOptIndex is -1, which becomes a huge unsigned number and fails the
  // range test below, so nothing is overwritten.
  auto slot = static_cast<std::size_t>(gem->TempOptIndex);
  // With TempOptIndex at 1 and the new option chosen, entry 1 of both arrays takes the parked id
  // and value. Only the length of RandOptID is tested, so RandOptValue must be at least as long.
  if (pkt.newFlag_ && slot < gem->RandOptID.size()) {
    gem->RandOptID[slot] = gem->TempOptID;
    gem->RandOptValue[slot] = gem->TempOptValue;
  }
  // The parked roll is cleared whichever option was chosen, so that a later answer can't apply it
  // again.
  gem->TempOptIndex = -1;
  gem->TempOptID = -1;
  gem->TempOptValue = 0;
  RecvProtocolData(&pkt);
  return true;
}
