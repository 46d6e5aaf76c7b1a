/*
 * Equips, sells, locks and improves cards. Where a card is worn is written twice, in the card's
 * own position and in the character's EquipCard, so the equip and remove requests change both
 * sides together. Requests that use up cards first let GatherSpare turn the uids into records and
 * refuse unsuitable ones. Gold for an improvement is tested before any material is consumed and
 * taken at the end, once the card has grown.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/ItemData.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/offline/SpareThings.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

static std::shared_ptr<CardData> Card(std::int64_t uid) {
  return GameInfo::Instance().GetCardData(uid);
}
// Together with Card this is handed to GatherSpare, so that a card worn by a character can't be
// sold or used up.
static bool IsCarried(const CardData& card) {
  return GameInfo::Instance().GetEquiCardCharData(card.CardUID) != nullptr;
}

// Takes a card out of the place where it is. In the same character it changes places with the one in the new slot.
static void TakeOut(CardData& card, CharData& newHolder, int newSlot) {
  // Does half of a move: it clears the old place and looks after the card being displaced. The
  // caller must then write the new slot and the card's own position.
  GameInfo& account = GameInfo::Instance();
  if (std::shared_ptr<FacilityData> facility = account.GetEquiCardFacilityData(card.CardUID))
    facility->EquipCardUID = 0;
  std::shared_ptr<CharData> holder = account.GetEquiCardCharData(card.CardUID);
  std::int64_t& there = newHolder.EquipCard[newSlot];
  // A card put where it already sits displaces nothing.
  std::shared_ptr<CardData> displaced = there == card.CardUID ? nullptr : Card(there);
  // With A, B and an empty slot, moving A to slot 1 puts B into slot 0 and corrects B's position;
  // the caller then writes A into slot 1. Returning here keeps B from being treated as taken off.
  if (holder.get() == &newHolder) {
    int slot = newHolder.GetEquipCardIndex(card.CardUID);
    newHolder.EquipCard[slot] = there;
    if (displaced) displaced->PosSlot = slot;
    return;
  }
  if (holder) holder->DelEquipCard(card.CardUID);
  // Coming from elsewhere, the card leaves no slot to swap into, so the displaced one ends up
  // unworn.
  if (displaced) displaced->InitPos();
}

void NetLocalSvr::Proc_CardCharEquip(std::int64_t carduid, std::int64_t charuid, int slot, OnReceiveCallBack callback) {
  std::shared_ptr<CardData> card = Card(carduid);
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  if (!card || !character || slot < 0 || slot > 2) return Answer(callback, 1);
  std::shared_ptr<FacilityData> facility = Account().GetEquiCardFacilityData(carduid);
  // A working facility keeps its card until it is done; an idle one gives it up in TakeOut.
  if (facility && facility->IsWorking()) return Answer(callback, 1);

  // Must run before the writes below: it finds the old holder and reads the slot's previous card
  // from the records they overwrite.
  TakeOut(*card, *character, slot);
  card->SetPos(charuid, +eContentsPosKind::CHAR, slot);
  character->EquipCard[slot] = carduid;
  Done(callback);
}

void NetLocalSvr::Proc_CardCharRemove(std::int64_t carduid, OnReceiveCallBack callback) {
  std::shared_ptr<CardData> card = Card(carduid);
  if (!card) return Answer(callback, 1);
  // A card no character wears is left as it is, and the request still succeeds.
  if (std::shared_ptr<CharData> holder = Account().GetEquiCardCharData(carduid)) {
    holder->DelEquipCard(carduid);
    card->InitPos();
  }
  Done(callback);
}

void NetLocalSvr::Proc_CardSell(const UidList& uidlist, OnReceiveCallBack callback) {
  RecordList<CardData> cards;
  if (int refusal = GatherSpare(uidlist, Card, IsCarried, cards)) return Answer(callback, refusal);
  UserData& user = Account().UserData();
  // The list shares ownership of the records, so the table row can still be read after DelCard.
  for (const std::shared_ptr<CardData>& card : cards) {
    DelCard(card->CardUID);
    if (!card->TableData) continue;
    user.AddGoods(eGOODSTYPE::GOLD, card->TableData->SellPrice);
    user.AddGoods(eGOODSTYPE::SUPPORTERPOINT, card->TableData->SellMPoint);
  }
  Done(callback);
}

void NetLocalSvr::Proc_CardLock(const UidList& carduidlist, const std::vector<bool>& locklist,
                                OnReceiveCallBack callback) {
  if (!SetLocks(carduidlist, locklist, Card)) return Answer(callback, 1);
  Done(callback);
}

void NetLocalSvr::Proc_ReqLvUpCard(std::int64_t carduid, bool bmatitem, const UidList& matlist,
                                   const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback) {
  std::shared_ptr<CardData> card = Card(carduid);
  std::shared_ptr<CardBookData> book = card ? Account().GetCardBookData(card->TableID) : nullptr;
  if (!book || !card->TableData || GameSupport::IsMaxLevelCard(*card)) return Answer(callback, 1);

  // A card can't be fed to itself, nor can one that a character wears.
  auto isTaken = [&](const CardData& material) { return &material == card.get() || IsCarried(material); };
  RecordList<CardData> materials;
  // The two kinds of material exclude each other: with items the card list is ignored and
  // materials stays empty, so the deleting loop below does nothing. An empty card list is refused.
  bool isThere =
      bmatitem ? HasMaterials(matitemlist) : !matlist.empty() && GatherSpare(matlist, Card, isTaken, materials) == 0;
  if (!isThere) return Answer(callback, 1);
  // Experience and price are worked out from the materials while they still exist.
  int exp = bmatitem ? GameSupport::GetItemMatExp(matitemlist) : GameSupport::GetCardMatExp(materials);
  int cost = bmatitem ? GameSupport::GetCardLevelUpItemCost(*card, matitemlist)
                      : GameSupport::GetCardLevelUpCost(*card, materials);
  UserData& user = Account().UserData();
  if (!user.IsGoods(eGOODSTYPE::GOLD, cost)) return Answer(callback, 1);

  for (const std::shared_ptr<CardData>& material : materials) DelCard(material->CardUID);
  if (bmatitem) UseMaterials(matitemlist);
  SetClearMission(eMISSIONTYPE::WM_Con_SptUpgrade, static_cast<int>(bmatitem ? matitemlist.size() : materials.size()));
  AddCardExp(*card, exp);
  // Skill and level are brought back to their limits before NoteFullGrowth looks at the card.
  card->SkillLv = std::min(card->SkillLv, GameSupport::GetMaxSkillLevelCard());
  card->Level = std::min(card->Level, GameSupport::GetMaxLevelCard(*card));
  NoteFullGrowth(*card);
  user.SubGoods(eGOODSTYPE::GOLD, cost);
  Done(callback);
}

void NetLocalSvr::Proc_ReqWakeCard(std::int64_t carduid, OnReceiveCallBack callback) {
  std::shared_ptr<CardData> card = Card(carduid);
  // Waking needs a card at its level limit that has a wake stage left.
  if (!card || !card->TableData || !GameSupport::IsMaxLevelCard(*card) || GameSupport::IsMaxWakeCard(*card))
    return Answer(callback, 1);
  if (!WakeUp(card->TableData->WakeReqGroup, card->Wake, card->Level, card->Exp)) return Answer(callback, 1);
  std::shared_ptr<CardBookData> book = Account().GetCardBookData(card->TableID);
  // Wake is read after WakeUp, so 2 is the stage just reached. A flag already above zero is kept.
  if (book && book->StateFlag <= 0 && card->Wake == 2) book->StateFlag = 1;
  Done(callback);
}

void NetLocalSvr::Proc_ReqSkillLvUpCard(std::int64_t carduid, int mattype, std::int64_t matuid,
                                        OnReceiveCallBack callback) {
  std::shared_ptr<CardData> card = Card(carduid);
  if (!card || !card->TableData || GameSupport::IsMaxSkillLevelCard(*card)) return Answer(callback, 1);
  UserData& user = Account().UserData();
  // The price is that of one skill level, even if the material brings several.
  int cost = GameSupport::GetCardSkillLevelUpCost(*card, 1);
  if (!user.IsGoods(eGOODSTYPE::GOLD, cost)) return Answer(callback, 1);

  int gain = 0;
  if (mattype != 0) {
    RecordList<CardData> material;
    // IsCarried knows nothing of the card being improved, so its own uid is excluded here.
    if (matuid == carduid || GatherSpare({matuid}, Card, IsCarried, material) != 0) return Answer(callback, 1);
    // A card passes on its whole skill level: 2 improved with a 3 becomes 5, or the maximum if
    // that is lower.
    gain = material.front()->SkillLv;
    DelCard(matuid);
  } else if (!UseSkillMaterial(matuid, gain)) {
    return Answer(callback, 1);
  }
  card->SkillLv = std::min(card->SkillLv + gain, GameSupport::GetMaxSkillLevelCard());
  NoteFullGrowth(*card);
  user.SubGoods(eGOODSTYPE::GOLD, cost);
  Done(callback);
}

void NetLocalSvr::Proc_ReqFavorLvRewardCard(int tableid, int level, OnReceiveCallBack callback) {
  std::shared_ptr<CardBookData> book = Account().GetCardBookData(tableid);
  const GameTable::Card::Param* card = Tables::Game().FindCard(tableid);
  if (!book || !card || level < 1 || book->FavorLevel < level) return Answer(callback, 1);
  auto* reward = Tables::Game().FindLevelUp(
      [=](const GameTable::LevelUp::Param& row) { return row.Group == card->FavorGroup && row.Level == level; });
  // The flags of the levels follow one another: level 1 uses FAVOR_RWD_GET_1 itself, level 3 the
  // one two higher. Levels below 1 were refused above, as they would land on an unrelated flag.
  auto taken = static_cast<eBookStateFlag>(+eBookStateFlag::FAVOR_RWD_GET_1 + level - 1);
  if (!reward || book->IsOnFlag(taken)) return Answer(callback, 1);
  Account().RewardList().clear();
  Purchase_Random(reward->Value1, 1, Account().RewardList(), false);
  // Marks this level as taken, so asking again is refused.
  book->DoOnFlag(taken);
  Done(callback);
}
