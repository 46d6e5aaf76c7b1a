/*
 * Applies to the game state what a reply hands out, what it takes away and what a won stage
 * changes. ApplyProduct is the centre: it first fills the reward list for display, then passes the
 * parts of the pack to the Add and Update methods. Spent cards, weapons, gems and items are
 * removed or reduced by their own ids. A stage result is noted in _gameResultData as values before
 * and after, so its steps have to stay in their order.
 */
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/RewardData.h"
#include "game/data/StageClearData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/net/records/LoginRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"
#include "game/ui/framework/UIValue.h"

static std::int64_t Uid(std::uint64_t uid) {
  return static_cast<std::int64_t>(uid);
}

// ---- Products

void GameInfo::ApplyProduct(const PktInfoProductPack& pack, bool isGameResult, bool stackView) {
  // The reward list shows what changes, so that it comes before the change.
  if (isGameResult)
    SetStageRewards(pack);
  else
    SetRewardListPktProduct(pack, stackView);

  // Characters go in before cards, because AddPktCardList rebuilds the equipment links and skips a
  // card whose character isn't there. Within AddCharacter the character likewise comes before its
  // skills.
  for (const PktInfoAddChar::Piece& added : pack.charInfos_) AddCharacter(added);
  AddPktCostumeList(pack.costumes_);
  AddPktCardList(pack.cards_);
  AddPktCardBookList(pack.cardBooks_);
  AddPktItemList(pack.items_);
  AddPktGemList(pack.gems_);
  AddPktWeaponList(pack.weapons_);
  AddPktWeaponBookList(pack.weaponBooks_);
  AddPktUserMarkList(pack.marks_.tids_);
  AddPktBadgeList(pack.badges_);
  UpdatePktInfoMonthlyFee(pack.addMonFees_);
  UpdatePktInfoMonthlyFee(pack.monFees_);
  UpdatePktInfoBuffEffect(pack.addEffs_);
  UpdatePktInfoBuffEffect(pack.effs_);
  // Mail that is already held is neither stored nor counted again, so a repeated pack doesn't
  // raise MailTotalCount.
  for (const PktInfoMail::Piece& mail : pack.mailes_.infos_) {
    if (GetMailData(mail.mailUID_)) continue;
    _mailList.emplace_back(std::make_shared<MailData>())->SetPktData(mail);
    ++MailTotalCount;
  }
  // These are final balances that overwrite the old ones. The gains in goodsInfos_ are for display
  // and aren't added here. Goods has to be at least as long as retGoods.
  std::copy(pack.retGoods.begin(), pack.retGoods.end(), _userdata->Goods.begin());

  // Each stack's reward held its old count; what it gained is shown.
  if (isGameResult || !stackView) return;
  for (const PktInfoItem::Piece& item : pack.items_.infos_)
    for (RewardData& reward : _rewardList)
      if (reward.UID == Uid(item.itemUID_) && reward.GetRewardType() == eREWARDTYPE::ITEM &&
          reward.Index == static_cast<int>(item.tableID_)) {
        // With 5 held before and a new total of 8, the reward changes from 5 to 3. A stack that
        // wasn't held started at 0, so it shows its whole count.
        reward.Value = static_cast<int>(item.cnt_) - reward.Value;
        break;
      }
}

void GameInfo::AddCharacter(const PktInfoAddChar::Piece& added) {
  AddPktCharList(added.char_);
  AddPktCharSkillList(added.charSkills_);
  AddPktCostumeList(added.costumes_);
  AddPktWeaponList(added.weapons_);
  AddPktWeaponBookList(added.weaponBooks_);
}

void GameInfo::SetStageRewards(const PktInfoProductPack& pack) {
  _rewardList.clear();
  // The type is the index into Goods. A negative one becomes a huge number in the cast, so the one
  // size test stops both ends.
  for (const PktInfoProductPack::Goods& goods : pack.goodsInfos_)
    if (auto type = static_cast<std::size_t>(+goods.type_); type < _gameResultData->Goods.size())
      _gameResultData->Goods[type] = goods.value_;

  // Entries behind the special ones are bonus boxes: the first of them come from the account's buff.
  bool buffed = GameSupport::IsActiveUserBuff(eBuffEffectType::Buff_BonusDrop, 0);
  // With lotterySpecialGetIdx 1, SelectMultipleIndex 0 and the buff active, entries 0 and 1 are
  // ordinary, entry 2 is the first bonus and counts as monthly, and entry 3 is a plain bonus.
  // Without the buff, 2 and 3 are both plain. A reward never has both marks.
  int bonusEntries = 0;
  for (std::size_t i = 0; i < pack.lotteryInfos_.size(); ++i) {
    const PktInfoProductPack::Lottery& lottery = pack.lotteryInfos_[i];
    bool isBonus = static_cast<int>(i) > pack.lotterySpecialGetIdx;
    if (isBonus) ++bonusEntries;
    bool isMonthly = isBonus && buffed && bonusEntries <= SelectMultipleIndex + 1;
    RewardData& reward = _rewardList.emplace_back(Uid(lottery.uid_), +lottery.tp_, static_cast<int>(lottery.idx_),
                                                  lottery.value_, isBonus && !isMonthly, isMonthly);
    reward.bNew = pack.IsNew(lottery);
  }
}

// With stackView, goods of one type share a line and an item line stands for its stack. Without
// it, goods and item gains are listed one by one. Things without an id of their own, such as
// costumes, get uid 0.
void GameInfo::SetRewardListPktProduct(const PktInfoProductPack& pack, bool stackView) {
  _rewardList.clear();
  auto add = [this](eREWARDTYPE type, std::uint32_t index, std::uint32_t value, std::uint64_t uid = 0) {
    _rewardList.emplace_back(Uid(uid), +type, static_cast<int>(index), static_cast<int>(value), false);
  };

  for (const PktInfoProductPack::Goods& goods : pack.goodsInfos_) {
    // Comparing the index alone is enough while the list holds nothing but goods, so this loop has
    // to stay first. The sum is made in 64 bits and capped: 2,000,000,000 plus 500,000,000 shows
    // 2,147,483,647.
    auto shown = std::find_if(_rewardList.begin(), _rewardList.end(),
                              [&](const RewardData& reward) { return reward.Index == +goods.type_; });
    if (stackView && shown != _rewardList.end())
      shown->Value = static_cast<int>(
          std::min<std::int64_t>(std::int64_t{shown->Value} + goods.value_, std::numeric_limits<int>::max()));
    else
      add(eREWARDTYPE::GOODS, static_cast<std::uint32_t>(+goods.type_), goods.value_);
  }
  for (const PktInfoAddChar::Piece& added : pack.charInfos_)
    add(eREWARDTYPE::CHAR, added.char_.tableID_, 1, added.char_.cuid_);
  for (std::uint32_t id : pack.costumes_.tableIDs_) add(eREWARDTYPE::COSTUME, id, 1);
  for (const PktInfoCard::Piece& card : pack.cards_.infos_) add(eREWARDTYPE::CARD, card.tableID_, 1, card.cardUID_);
  for (const PktInfoWeapon::Piece& weapon : pack.weapons_.infos_)
    add(eREWARDTYPE::WEAPON, weapon.tableID_, 1, weapon.weaponUID_);

  if (stackView) {
    // This is the count before the pack is applied; ApplyProduct turns it into the gain
    // afterwards.
    for (const PktInfoItem::Piece& item : pack.items_.infos_) {
      std::shared_ptr<ItemData> stack = GetItemData(Uid(item.itemUID_));
      add(eREWARDTYPE::ITEM, item.tableID_, static_cast<std::uint32_t>(stack ? stack->Count : 0), item.itemUID_);
    }
  } else {
    for (const PktInfoAddItem::Piece& added : pack.addItemInfos_.infos_)
      add(eREWARDTYPE::ITEM, added.tid_, added.addCnt_, StackOf(added.tid_, pack.items_));
  }

  for (const PktInfoGem::Piece& gem : pack.gems_.infos_) add(eREWARDTYPE::GEM, gem.tableID_, 1, gem.gemUID_);
  for (std::uint32_t id : pack.marks_.tids_.tids_) add(eREWARDTYPE::USERMARK, id, 1);
  for (const PktInfoBadge::Piece& badge : pack.badges_.infos_)
    add(eREWARDTYPE::BADGE, badge.opt_[0].optID_, 1, badge.badgeUID_);
}

// Finds the stack that an item gain belongs to by its table id: first among the held stacks, then
// among those arriving in the same pack, which aren't in the list yet. 0 means neither has it.
std::uint64_t GameInfo::StackOf(std::uint32_t itemId, const PktInfoItem& arriving) const {
  if (std::shared_ptr<ItemData> stack = GetItemData(static_cast<int>(itemId)))
    return static_cast<std::uint64_t>(stack->ItemUID);
  for (const PktInfoItem::Piece& item : arriving.infos_)
    if (item.tableID_ == itemId) return item.itemUID_;
  return 0;
}

// Matters for pass products alone. The pass data must already be set, because the new end time is
// read from its table row.
void GameInfo::ApplyItemWithStoreID(int storeId) {
  const ::GameTable::Store::Param* product = GameTable().FindStore(storeId);
  if (!product || product->ProductType != +eREWARDTYPE::PASS) return;
  PassSetData& pass = _userdata->PassSetData;
  if (pass.PassID != 0 && pass.PassTableData)
    pass.PassBuyEndTime = GameSupport::GetTimeWithString(pass.PassTableData->EndTime, true);
}

void GameInfo::SetPktUserDataChange(const PktInfoUserDataChange& pkt) {
  ApplyProduct(pkt.products_, false, true);
  ApplyPktInfoAchieve(pkt.achieves_);
}

void GameInfo::SetPktDispatch(const PktInfoDispatchOperConfirmAck& pkt) {
  SetPktDispatch(pkt.products_);
  SetPktDispatch(pkt.outCards_);
  SetPktDispatch(pkt.opers_);
}
void GameInfo::SetPktDispatch(const PktInfoProductPack& pkt) {
  // The copy keeps the pack available after the reply itself is gone.
  PktProduct = std::make_shared<PktInfoProductPack>(pkt);
  ApplyProduct(pkt, false, true);
}

// A group id of 0 means that the reply brings no influence mission, and the held one stays.
void GameInfo::ApplyPktMission(const PktInfoMission& mission_) {
  if (mission_.influ_.groupID_ != 0) SetPktInfluenceData(mission_.influ_);
}

// ---- What was spent

template <class T>
static void Spend(RecordList<T>& list, std::int64_t T::*uid, const PktInfoUIDList& spent) {
  // The search starts anew for each id, because erasing can invalidate older iterators. An id that
  // isn't held is skipped.
  for (std::uint64_t each : spent.uids_) {
    auto found = std::find_if(list.begin(), list.end(), [&](const auto& owned) { return (*owned).*uid == Uid(each); });
    if (found != list.end()) list.erase(found);
  }
}
void GameInfo::ApplyPktInfoMaterCard(const PktInfoUIDList& maters_) {
  Spend(_cardlist, &CardData::CardUID, maters_);
}
void GameInfo::ApplyPktInfoMaterWeapon(const PktInfoUIDList& maters_) {
  Spend(_weaponlist, &WeaponData::WeaponUID, maters_);
}
void GameInfo::ApplyPktInfoMaterGem(const PktInfoUIDList& maters_) {
  Spend(_gemlist, &GemData::GemUID, maters_);
}

// remainCnt_ is what is left, not what was used: after spending 3 of 10, 7 arrives and is stored.
// With delFlag_ set, the whole stack goes.
void GameInfo::ApplyPktInfoMaterItem(const PktInfoConsumeItem& maters_) {
  for (const PktInfoConsumeItem::Piece& piece : maters_.infos_) {
    auto stack = std::find(_itemlist.begin(), _itemlist.end(), GetItemData(Uid(piece.uid_)));
    if (stack == _itemlist.end()) continue;
    if (piece.delFlag_ != 0)
      _itemlist.erase(stack);
    else
      (*stack)->Count = static_cast<int>(piece.remainCnt_);
  }
}
void GameInfo::ApplyPktInfoMaterItemGoods(const PktInfoConsumeItemAndGoods& maters_) {
  ApplyPktInfoMaterItem(maters_.items_);
}

// ---- A won stage

void GameInfo::ApplyStageGameResult(const PktInfoStageGameResultAck& result) {
  AddPktMonsterBookList(result.monsterBooks_);

  // A character that isn't here any more has nothing to show; everything else of the result counts all the same.
  std::shared_ptr<CharData> character = GetCharData(Uid(result.charUID_));
  // The empty character belongs to this call alone, so the reads and writes below need no null
  // checks and what is written to it is dropped at the end.
  if (!character) character = std::make_shared<CharData>();
  ::GameResultData& shown = *_gameResultData;
  shown.Init();
  shown.StageID = static_cast<int>(result.clearStageTID_);
  shown.UserBeforeLevel = _userdata->Level;
  shown.UserBeforeExp = _userdata->Exp;
  shown.CharUID = Uid(result.charUID_);
  shown.CharBeforeGrade = character->Grade;
  shown.CharBeforeLevel = character->Level;
  shown.CharBeforeExp = character->Exp;
  // NoteFavour reads these ids, so they have to be set before its first call. The second call uses
  // the same ids, so before and after describe the same cards.
  shown.CardUID = character->EquipCard;
  NoteFavour(shown.CardFavorBeforeLevel, shown.CardFavorBeforeExp);

  if (result.isChangeUser_) {
    _userdata->Level = result.userExpLv_.lv_;
    _userdata->Exp = static_cast<int>(result.userExpLv_.exp_);
  }
  if (result.isChangeChar_) {
    character->Level = result.charExpLv_.lv_;
    character->Exp = static_cast<int>(result.charExpLv_.exp_);
    character->PassviePoint = static_cast<int>(result.charSkillPT_);
  }
  // Has to stay between the two NoteFavour calls, or the favour would look the same before and
  // after.
  UpdatePktCardBookList(result.cardBook_);

  shown.UserAfterLevel = _userdata->Level;
  shown.UserAfterExp = _userdata->Exp;
  shown.CharAfterLevel = character->Level;
  shown.CharAfterExp = character->Exp;
  NoteFavour(shown.CardFavorAfterLevel, shown.CardFavorAfterExp);

  NoteClear(result);
  DateTime refill = GameSupport::GetLocalTimeByServerTime(result.ticketNextTime_);
  (result.ticketType == eGOODSTYPE::AP ? _userdata->APRemainTime : _userdata->BPRemainTime) = refill;

  const ::GameTable::Stage::Param* stage = GetStageData(shown.StageID);
  if (stage && stage->StageType == +eSTAGETYPE::STAGE_SPECIAL) {
    const PktInfoStage::Special& next = result.info_.special_;
    _userdata->LastPlaySpecialModeTime = GameSupport::GetLocalTimeByServerTime(next.nextTime_);
    _userdata->NextPlaySpecialModeTableID = static_cast<int>(next.tableID_);
  }
  // 0 leaves the held value alone.
  if (result.info_.arenaProc_ != 0) _userdata->ArenaPrologueValue = result.info_.arenaProc_;
}

// A slot without a card or a book entry is skipped and keeps what the arrays held before.
void GameInfo::NoteFavour(std::array<int, 3>& levels, std::array<int, 3>& exps) const {
  for (std::size_t i = 0; i < levels.size(); ++i) {
    std::shared_ptr<CardData> card = GetCardData(_gameResultData->CardUID[i]);
    std::shared_ptr<CardBookData> entry = card ? GetCardBookData(card->TableID) : nullptr;
    if (!entry) continue;
    levels[i] = entry->FavorLevel;
    exps[i] = entry->FavorExp;
  }
}

void GameInfo::NoteClear(const PktInfoStageGameResultAck& result) {
  PktInfoStageClear::Piece clear;
  clear.tableID_ = result.clearStageTID_;
  clear.rewardFlag_ = result.missionRewardFlag_;
  int stageId = static_cast<int>(result.clearStageTID_);
  std::shared_ptr<StageClearData> known =
      FirstRecord(_stageclearlist, [stageId](const StageClearData& each) { return each.TableID == stageId; });
  // Just a stage without a record is reported as a first clear. The record is filled below in both
  // cases, so a repeat still renews the reward flags.
  if (!known) {
    known = _stageclearlist.emplace_back(std::make_shared<StageClearData>());
    UIValue::Instance().SetValue(UIValue::EParamType::FirstClearStageID, stageId);
  }
  known->SetPktData(clear);
}
