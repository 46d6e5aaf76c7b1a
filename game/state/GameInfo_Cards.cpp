/*
 * Carries the player's actions on cards and badges to the server and writes the answers into the
 * account model. A Send method drops the call while IsProtocolData() holds, hands it to
 * NetLocalSvr when netFlag() is off, and otherwise passes a request to SendRequest. The matching
 * RecvAck method works from the values in the answer, not from those that were asked for, and
 * calls RecvProtocolData last, when the model is already up to date. Balances, levels and flags
 * arrive as results, so they are assigned and not added to the old ones.
 */
#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/ProductRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/state/GameInfo.h"
#include "game/state/RequestRecords.h"

// ---- Where a card is used

void GameInfo::Send_ReqApplyPosCard(std::int64_t carduid, std::int64_t charuid, int slot, OnReceiveCallBack callback) {
  // A call dropped here ends without running its callback.
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CardCharEquip(carduid, charuid, slot, callback);
  auto pkt = std::make_shared<PktInfoCardApplyPos>();
  pkt->cardUID_ = carduid;
  pkt->posValue_ = charuid;
  pkt->posKind_ = eContentsPosKind::CHAR;
  pkt->slotNum_ = slot;
  pkt->tutoVal_ = TutorialValue();
  SendRequest(ProductC2S::Common::ReqApplyPosCard, pkt, callback);
}

// Places the card and moves the one that has to give way. oldCardChangeSlotNum_ decides what
// becomes of the old card: 5 clears its position, while 2, for example, puts it into slot 2 under
// the same posValue_ and posKind_ as the new card. If the new card isn't found, the old one stays
// untouched too, but RecvProtocolData is still called.
bool GameInfo::RecvAckApplyPosCard(const PktInfoCardApplyPos& pkt) {
  constexpr int kLeaves = 5;
  if (std::shared_ptr<CardData> card = GetCardData(pkt.cardUID_)) {
    if (std::shared_ptr<CardData> old = GetCardData(pkt.oldCardUID_)) {
      if (pkt.oldCardChangeSlotNum_ == kLeaves)
        old->InitPos();
      else
        old->SetPos(pkt.posValue_, +pkt.posKind_, pkt.oldCardChangeSlotNum_);
    }
    // The new card is placed after the old one, so its own slot is what remains even if both uids
    // named the same card.
    card->SetPos(pkt.posValue_, +pkt.posKind_, pkt.slotNum_);
    // Has to follow both moves, or it would work from a half-finished exchange.
    ApplySetCardPos();
  }
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqApplyOutPosCard(std::int64_t carduid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CardCharRemove(carduid, callback);
  // Only the uid is needed to take a card off, so it travels bare, without a record around it.
  SendRequest(ProductC2S::Common::ReqApplyOutPosCard, carduid, callback);
}

bool GameInfo::RecvAckApplyOutPosCard(const PktInfoCardApplyOutPos& pkt) {
  if (std::shared_ptr<CardData> card = GetCardData(pkt.cardUID_)) {
    card->InitPos();
    ApplySetCardPos();
  }
  RecvProtocolData(&pkt);
  return true;
}

// ---- Sale, lock and type of cards

void GameInfo::Send_ReqSellCardList(const UidList& uidlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CardSell(uidlist, callback);
  // The member pointer tells the shared helper which field of a piece takes the uid. The badge
  // sale uses the same helper with its own field.
  auto pkt = MakeUidRecord<PktInfoCardSell>(uidlist, &PktInfoCardSell::Piece::cardUID_);
  SendRequest(ProductC2S::Common::ReqSellCard, pkt, callback);
}

bool GameInfo::RecvAckSellCard(const PktInfoCardSell& pkt) {
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  _userdata->Goods[+eGOODSTYPE::SUPPORTERPOINT] = pkt.userSP_;
  // The list is searched for the pointer that the lookup returns. A uid that isn't found gives
  // null, which equals no card held in the list.
  for (const PktInfoCardSell::Piece& piece : pkt.infos_) std::erase(_cardlist, GetCardData(piece.cardUID_));
  // The red dots are worked out after the sold cards have left the list, so that those cards no
  // longer count.
  CheckAllRedDotCard();
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSetLockCardList(const UidList& carduidlist, const std::vector<bool>& locklist,
                                       OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CardLock(carduidlist, locklist, callback);
  auto pkt = MakeLockRecord<PktInfoCardLock>(carduidlist, locklist, &PktInfoCardLock::Piece::cardUID_);
  SendRequest(ProductC2S::Common::ReqSetLockCard, pkt, callback);
}

bool GameInfo::RecvAckSetLockCard(const PktInfoCardLock& pkt) {
  // The lock state comes from the answer, piece by piece, and a card that isn't found is passed
  // over.
  for (const PktInfoCardLock::Piece& piece : pkt.infos_)
    if (std::shared_ptr<CardData> card = GetCardData(piece.cardUID_)) card->Lock = piece.lock_;
  RecvProtocolData(&pkt);
  return true;
}

// Never waits in the queue for a reconnect.
void GameInfo::Send_ReqChangeCardType(std::int64_t cardUid, int type, eGOODSTYPE goodsType,
                                      OnReceiveCallBack callback) {
  // Offline nothing happens and the callback isn't run. With the network on but the connection
  // down, CheckConnect() tries to reconnect and returns false, so this request is given up and the
  // player has to ask again. IsProtocolData() comes first so that a pending request doesn't set
  // off a reconnect from here.
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoCardTypeChangeReq>();
  pkt->cardUID_ = cardUid;
  pkt->type_ = type;
  pkt->goodsTP_ = goodsType;
  SendRequest(ProductC2S::Common::ReqChangeTypeCard, pkt, callback);
}

bool GameInfo::RecvAckChangeTypeCard(const PktInfoCardTypeChangeAck& pkt) {
  // The goods are taken over before the card is looked up, so the balance is right even if the
  // card isn't found.
  _userdata->SetPktData(pkt.goods_);
  if (std::shared_ptr<CardData> card = GetCardData(pkt.cardUID_)) card->Type = pkt.type_;
  RecvProtocolData(&pkt);
  return true;
}

// ---- Growth of cards

void GameInfo::Send_ReqLvUpCard(std::int64_t carduid, bool bmatitem, const UidList& matlist,
                                const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqLvUpCard(carduid, bmatitem, matlist, matitemlist, callback);
  // bmatitem goes to the local server only. The record for the network is built from the two
  // material lists without it.
  auto pkt = MakeGrowRecord(carduid, matlist, matitemlist);
  pkt->tutoVal_ = TutorialValue();
  SendRequest(ProductC2S::Common::ReqLvUpCard, pkt, callback);
}

void GameInfo::Send_ReqSkillLvUpCard(std::int64_t carduid, int mattype, std::int64_t matuid,
                                     OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSkillLvUpCard(carduid, mattype, matuid, callback);
  auto pkt = MakeSkillGrowRecord(carduid, mattype, matuid);
  SendRequest(ProductC2S::Common::ReqSkillLvUpCard, pkt, callback);
}

void GameInfo::Send_ReqWakeCard(std::int64_t carduid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqWakeCard(carduid, callback);
  // Waking names no materials: the record holds just the uid of the card to be woken.
  SendRequest(ProductC2S::Common::ReqWakeCard, MakeGrowRecord(carduid), callback);
}

// Serves as the common handler for levelling, waking, enchanting and skill growth, since all four
// answers use the same record. The result of the apply step is ignored on purpose of flow:
// RecvProtocolData runs whether or not the card was found.
bool GameInfo::RecvAckLvUpCard(const PktInfoCardGrow& pkt) {
  __DoApplyCommonCardGrow(pkt);
  RecvProtocolData(&pkt);
  return true;
}
bool GameInfo::RecvAckWakeCard(const PktInfoCardGrow& pkt) {
  return RecvAckLvUpCard(pkt);
}
bool GameInfo::RecvAckEnchantCard(const PktInfoCardGrow& pkt) {
  return RecvAckLvUpCard(pkt);
}
bool GameInfo::RecvAckSkillLvUpCard(const PktInfoCardGrow& pkt) {
  return RecvAckLvUpCard(pkt);
}

// Writes the outcome of a growth step into the card, its book entries, the materials and the gold.
// An unknown target returns false before anything has changed, so materials and gold stay as they
// were as well.
bool GameInfo::__DoApplyCommonCardGrow(const PktInfoCardGrow& pkt) {
  const PktInfoProductComGrowAck& grown = pkt.comGrow_;
  std::shared_ptr<CardData> card = GetCardData(grown.targetUID_);
  if (!card) return false;
  card->Level = grown.expLv_.lv_;
  card->Exp = grown.expLv_.exp_;
  card->Wake = pkt.retWake_;
  card->SkillLv = pkt.retSkillLv_;
  // Growth tells nothing of a card's favour.
  for (const PktInfoCardBook::Piece& piece : pkt.bookStates_.infos_)
    if (std::shared_ptr<CardBookData> entry = GetCardBookData(piece.tableID_)) entry->StateFlag = piece.stateFlag_;
  // Used materials come in two kinds, cards and items, and each list has its own apply step. Both
  // run before the red dots are checked, as they change what the player owns.
  ApplyPktInfoMaterCard(grown.maters_);
  ApplyPktInfoMaterItem(grown.materItems_);
  _userdata->Goods[+eGOODSTYPE::GOLD] = grown.userGold_;
  CheckAllRedDotCard();
  return true;
}

void GameInfo::Send_ReqFavorLvRewardCard(int tableid, int level, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqFavorLvRewardCard(tableid, level, callback);
  auto pkt = std::make_shared<PktInfoBookOnStateReq>();
  pkt->tid_ = tableid;
  // Levels count from 1, so 1 is taken off again: level 1 gives FAVOR_RWD_GET_1 itself and level 3
  // gives the index two above it.
  pkt->stateIdx_ = +PktInfoCardBook::Piece::STATE::FAVOR_RWD_GET_1 + level - 1;
  SendRequest(ProductC2S::Common::ReqFavorLvRewardCard, pkt, callback);
}

bool GameInfo::RecvAckFavorLvRewardCard(const PktInfoBookStateReward& pkt) {
  ApplyProduct(pkt.products_, false, true);
  // The book entry is found by table id, not by a card's uid, so the state belongs to the kind of
  // card and not to one copy. The whole flag word is replaced.
  if (std::shared_ptr<CardBookData> entry = GetCardBookData(pkt.bookState_.tid_))
    entry->StateFlag = pkt.bookState_.stateFlag_;
  RecvProtocolData(&pkt);
  return true;
}

// ---- Badges

void GameInfo::Send_ReqApplyPosBadge(std::int64_t badgeUID, int slotNum, eContentsPosKind posKind,
                                     OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // The local server isn't given posKind, so that argument matters only for the network request.
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqApplyPosBadge(badgeUID, slotNum, callback);
  auto pkt = std::make_shared<PktInfoBadgeApplyPos>();
  pkt->badgeUID_ = badgeUID;
  pkt->posKind_ = posKind;
  // The position value is the account's UUID whatever posKind says, where a card's request puts
  // the character's uid.
  pkt->posValue_ = _userdata->UUID;
  pkt->slotNum_ = slotNum;
  SendRequest(ProductC2S::Common::ReqApplyPosBadge, pkt, callback);
}

// Sets the three position fields together so that they can't drift apart. Three zeros stand for a
// badge that is placed nowhere.
static void Place(BadgeData& badge, std::int64_t value, int kind, int slot) {
  badge.PosValue = value;
  badge.PosKind = kind;
  badge.PosSlotNum = slot;
}

// Works like the exchange of cards, but here 3 is the number that takes the old badge off. With 1
// the old badge would move to slot 1 under the same value and kind. The new badge is again placed
// last.
bool GameInfo::RecvAckApplyPosBadge(const PktInfoBadgeApplyPos& pkt) {
  constexpr int kLeaves = 3;
  if (std::shared_ptr<BadgeData> badge = GetBadgeData(pkt.badgeUID_)) {
    if (std::shared_ptr<BadgeData> old = GetBadgeData(pkt.oldBadgeUID_)) {
      if (pkt.oldBadgeChangeSlotNum_ == kLeaves)
        Place(*old, 0, 0, 0);
      else
        Place(*old, pkt.posValue_, +pkt.posKind_, pkt.oldBadgeChangeSlotNum_);
    }
    Place(*badge, pkt.posValue_, +pkt.posKind_, pkt.slotNum_);
  }
  RecvProtocolData(&pkt);
  return true;
}

// Builds the record shared by taking off, upgrading and resetting a badge. Only the request id
// tells the server which of them is meant.
static std::shared_ptr<PktInfoBadgeComReq> BadgeRequest(std::int64_t badgeUID) {
  auto pkt = std::make_shared<PktInfoBadgeComReq>();
  pkt->badgeUID_ = badgeUID;
  return pkt;
}

void GameInfo::Send_ReqApplyOutPosBadge(std::int64_t badgeUID, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqApplyOutPosBadge(badgeUID, callback);
  SendRequest(ProductC2S::Common::ReqApplyOutPosBadge, BadgeRequest(badgeUID), callback);
}

bool GameInfo::RecvAckApplyOutPosBadge(const PktInfoBadgeApplyOutPos& pkt) {
  if (std::shared_ptr<BadgeData> badge = GetBadgeData(pkt.badgeUID_)) Place(*badge, 0, 0, 0);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSellBadge(const UidList& uidlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSellBadge(uidlist, callback);
  auto pkt = MakeUidRecord<PktInfoBadgeSell>(uidlist, &PktInfoBadgeSell::Piece::badgeUID_);
  SendRequest(ProductC2S::Common::ReqSellBadge, pkt, callback);
}

bool GameInfo::RecvAckSellBadge(const PktInfoBadgeSell& pkt) {
  // Badges are sold for BATTLECOIN, where a card sale updates GOLD and SUPPORTERPOINT.
  _userdata->Goods[+eGOODSTYPE::BATTLECOIN] = pkt.userBTCoin_;
  for (const PktInfoBadgeSell::Piece& piece : pkt.infos_) std::erase(_badgelist, GetBadgeData(piece.badgeUID_));
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSetLockBadge(const UidList& badgeuidlist, const std::vector<bool>& locklist,
                                    OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSetLockBadge(badgeuidlist, locklist, callback);
  auto pkt = MakeLockRecord<PktInfoBadgeLock>(badgeuidlist, locklist, &PktInfoBadgeLock::Piece::badgeUID_);
  SendRequest(ProductC2S::Common::ReqSetLockBadge, pkt, callback);
}

bool GameInfo::RecvAckSetLockBadge(const PktInfoBadgeLock& pkt) {
  for (const PktInfoBadgeLock::Piece& piece : pkt.infos_)
    if (std::shared_ptr<BadgeData> badge = GetBadgeData(piece.badgeUID_)) badge->Lock = piece.lock_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqUpgradeBadge(std::int64_t badgeUID, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqUpgradeBadge(badgeUID, callback);
  SendRequest(ProductC2S::Common::ReqUpgradeBadge, BadgeRequest(badgeUID), callback);
}

void GameInfo::Send_ReqResetUpgradeBadge(std::int64_t badgeUID, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqResetUpgradeBadge(badgeUID, callback);
  SendRequest(ProductC2S::Common::ReqResetUpgradeBadge, BadgeRequest(badgeUID), callback);
}

// Takes over the resulting level and the number of upgrades left. Because these are final values,
// the same code serves a reset, where the level may go down. Materials and gold are updated even
// if the badge isn't found.
bool GameInfo::RecvAckUpgradeBadge(const PktInfoBadgeUpgrade& pkt) {
  if (std::shared_ptr<BadgeData> badge = GetBadgeData(pkt.badgeUID_)) {
    badge->Level = pkt.retLv_;
    badge->RemainLvCnt = pkt.retRemainLvUpCnt_;
  }
  ApplyPktInfoMaterItem(pkt.maters_);
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  RecvProtocolData(&pkt);
  return true;
}
bool GameInfo::RecvAckResetUpgradeBadge(const PktInfoBadgeUpgrade& pkt) {
  return RecvAckUpgradeBadge(pkt);
}
