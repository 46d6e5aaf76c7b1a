/*
 * Takes facilities through their work: they are opened, given something to work on, started, and
 * then completed or cancelled. Stats moves between WAIT and USE, and most requests begin by asking
 * for a facility in the one state they allow. Selete says what is worked on: a character's UID, a
 * weapon's UID or a recipe's ID, depending on the kind that WorkOf finds. RemainTime holds the
 * moment the work ends. Recipes are paid for at the start, so cancelling gives their cost back,
 * while completing hands out the result; both end in Stop.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

using Recipe = GameTable::FacilityItemCombine::Param;

// What a facility does. Only known kinds work.
enum class Work { None, CharacterExp, SkillPoints, WeaponExp, Combine };
static Work WorkOf(const FacilityData& facility) {
  // The conditional yields a temporary string, which the reference keeps alive until the function
  // returns. Without table data no kind matches and the answer is None.
  const std::string& type = facility.TableData ? facility.TableData->EffectType : std::string();
  if (type == "FAC_CHAR_EXP") return Work::CharacterExp;
  if (type == "FAC_CHAR_SP") return Work::SkillPoints;
  if (type == "FAC_WEAPON_EXP") return Work::WeaponExp;
  return type == "FAC_ITEM_COMBINE" ? Work::Combine : Work::None;
}

static std::shared_ptr<FacilityData> Facility(int tableid, eFACILITYSTATS state) {
  std::shared_ptr<FacilityData> facility = GameInfo::Instance().GetFacilityData(tableid);
  // A facility in the wrong state looks just like a missing one, so callers need a single null
  // check for both. The plus turns the state into the number that Stats holds.
  return facility && facility->Stats == +state ? facility : nullptr;
}
static std::shared_ptr<FacilityData> IdleFacility(int tableid) {
  return Facility(tableid, eFACILITYSTATS::WAIT);
}
static std::shared_ptr<FacilityData> RunningFacility(int tableid) {
  return Facility(tableid, eFACILITYSTATS::USE);
}

// Makes sense for the Combine kind alone, since for the others Selete holds a UID and not a
// recipe.
static const Recipe* RecipeOf(const FacilityData& facility) {
  return Tables::Game().FindFacilityItemCombine(static_cast<int>(facility.Selete));
}
// A missing recipe gives a null cost, which CanPay refuses, so callers can pass the result on
// unchecked.
static const GameTable::ItemReqList::Param* CostOf(const Recipe* recipe) {
  return recipe ? Tables::Game().FindItemReqList(recipe->ItemReqGroup) : nullptr;
}

// The choice is cleared with the state, so a weapon has to be placed anew for the next run. The
// card stays where it is.
static void Stop(FacilityData& facility) {
  facility.Stats = +eFACILITYSTATS::WAIT;
  facility.Selete = 0;
}

// Opens a facility that is still at level 0, once the user's level is high enough. Nothing is
// charged for it.
void NetLocalSvr::Proc_FacilityActive(int tableid, OnReceiveCallBack callback) {
  std::shared_ptr<FacilityData> facility = Account().GetFacilityData(tableid);
  if (!facility || !facility->TableData || facility->Level > 0 ||
      Account().UserData().Level < facility->TableData->FacilityOpenUserRank)
    return Answer(callback, 1);
  facility->Level = 1;
  Done(callback);
}

static bool IsAtAnotherPlace(std::int64_t weapon, const std::shared_ptr<FacilityData>& place) {
  // Zero stands for no weapon and is at no place. Finding the weapon at this same place is fine
  // too, so choosing it twice does no harm.
  const auto other = weapon == 0 ? nullptr : GameInfo::Instance().GetEquipWeaponFacilityData(weapon);
  return other && other != place;
}

// Prepares an idle facility without charging anything. The itemid is a recipe for the Combine kind
// and a weapon's UID for the WeaponExp kind, where 0 takes the weapon out again. The other kinds
// are refused, because their character is named when the work starts.
void NetLocalSvr::Proc_FacilityItemEquip(int tableid, std::int64_t itemid, int itemcnt, OnReceiveCallBack callback) {
  std::shared_ptr<FacilityData> facility = IdleFacility(tableid);
  if (!facility || !facility->IsOpen()) return Answer(callback, 1);
  Work work = WorkOf(*facility);
  if (work == Work::Combine) {
    if (itemcnt < 1 || !Tables::Game().FindFacilityItemCombine(static_cast<int>(itemid))) return Answer(callback, 1);
    // This count is a note only: the start brings its own and overwrites it.
    facility->OperationCnt = itemcnt;
  } else if (work != Work::WeaponExp || IsAtAnotherPlace(itemid, facility)) {
    return Answer(callback, 1);
  }
  facility->Selete = itemid;
  Done(callback);
}

void NetLocalSvr::Proc_FacilityItemRemove(int tableid, OnReceiveCallBack callback) {
  std::shared_ptr<FacilityData> facility = IdleFacility(tableid);
  // Weapons aren't removed here but by placing 0 through Proc_FacilityItemEquip.
  if (!facility || WorkOf(*facility) != Work::Combine) return Answer(callback, 1);
  facility->Selete = 0;
  Done(callback);
}

// Starts the work. Characters come in with selete, whereas the weapon or recipe was chosen before
// by Proc_FacilityItemEquip and selete is ignored for them.
void NetLocalSvr::Proc_ReqFacilityOperation(int tableid, std::int64_t selete, int itemcnt, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  std::shared_ptr<FacilityData> facility = IdleFacility(tableid);
  if (!facility || !facility->IsOpen()) return Answer(callback, 1);
  Work work = WorkOf(*facility);
  DateTime now = GameSupport::GetCurrentServerTime();
  if (work == Work::CharacterExp || work == Work::SkillPoints) {
    // A character can work at one facility at a time.
    if (account.GetEquipCharFacilityData(selete) || !account.GetCharData(selete)) return Answer(callback, 1);
    facility->Selete = selete;
  } else if (work == Work::WeaponExp) {
    // The weapon may have been sold since it was placed, so it is looked up again.
    if (!account.GetWeaponData(facility->Selete)) return Answer(callback, 1);
  } else if (work == Work::Combine) {
    const Recipe* recipe = RecipeOf(*facility);
    const Requirement* cost = CostOf(recipe);
    // A null recipe ends here as well, since its cost is null; below this line the recipe can be
    // used.
    if (itemcnt < 1 || !CanPay(cost, itemcnt)) return Answer(callback, 1);
    Pay(*cost, itemcnt);
    facility->OperationCnt = itemcnt;  // what is paid is what is made
    // The recipe's Time is in minutes and the sum in seconds: three pieces at 10 minutes give 3 *
    // 10 * 60 = 1800, which GetFacilityItemCombineTime then adjusts for this facility.
    facility->RemainTime =
        now.AddSeconds(GameSupport::GetFacilityItemCombineTime(itemcnt * recipe->Time * 60, *facility));
  }
  facility->Stats = +eFACILITYSTATS::USE;
  // The other kinds have one fixed run, counted in minutes. Combine has set its own end above.
  if (work != Work::Combine) facility->RemainTime = now.AddMinutes(GameSupport::GetFacilityTime(*facility, 1));
  Done(callback);
}

void NetLocalSvr::AddFacilityFavor(const FacilityData& facility, int favor) {
  std::shared_ptr<CardData> card = Account().GetCardData(facility.EquipCardUID);
  std::shared_ptr<CardBookData> book = card ? Account().GetCardBookData(card->TableID) : nullptr;
  // Without a card, or a book for it, the favor is dropped and the card fields of the result stay
  // as Init left them.
  if (!book) return;
  FacilityResultData& result = Account().FacilityResultData();
  result.CardUID = card->CardUID;
  result.CardBeforeLevel = book->FavorLevel;
  result.CardBeforeExp = book->FavorExp;
  // The favor lives in the book, not in the card. The values are therefore read from the book on
  // both sides of this call.
  AddCardFavorExp(card->TableID, favor);
  result.CardAfterLevel = book->FavorLevel;
  result.CardAfterExp = book->FavorExp;
}

// Whether what it works on is still there.
static bool HasTarget(const GameInfo& account, const FacilityData& facility) {
  // Proc_ReqFacilityComplete uses the character, weapon or recipe without asking again, so a
  // target that has vanished must be caught here, before a speed item is spent.
  switch (WorkOf(facility)) {
    case Work::CharacterExp:
    case Work::SkillPoints:
      return account.GetCharData(facility.Selete) != nullptr;
    case Work::WeaponExp:
      return account.GetWeaponData(facility.Selete) != nullptr;
    case Work::Combine:
      return RecipeOf(facility) != nullptr;
    default:
      return true;
  }
}

// The level and experience of a target before and after.
template <class Target, class Grow>
static void GrowTarget(FacilityResultData& result, Target& target, Grow grow) {
  result.TargetBeforeLevel = target.Level;
  result.TargetBeforeExp = target.Exp;
  // The change has to happen in this very record, because the values after it are read from the
  // same reference.
  grow(target);
  result.TargetAfterLevel = target.Level;
  result.TargetAfterExp = target.Exp;
}

// Ends a run, either because its time is up or because speed items are paid, and leaves a report
// in the account's FacilityResultData. The checks come first; from the report on, nothing is
// refused any more.
void NetLocalSvr::Proc_ReqFacilityComplete(int tableid, std::int64_t speedItemid, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  std::shared_ptr<FacilityData> facility = RunningFacility(tableid);
  if (!facility || !HasTarget(account, *facility)) return Answer(callback, 1);
  // Zero means that no speed item is used. Any other value must be the table ID of the one speed
  // item there is, in spite of the parameter's name.
  if (speedItemid != 0) {
    const int item = GameSupport::GetFacilitySpeedItemTableID();
    const int need = GameSupport::GetFacilityNeedSpeedItem(*facility);
    if (speedItemid != item || account.GetItemIDCount(item) < need) return Answer(callback, 1);
    SpendItem(item, need);
  } else if (GameSupport::GetRemainTime(facility->RemainTime) > TimeSpan()) {
    return Answer(callback, 1);
  }

  FacilityResultData& result = account.FacilityResultData();
  // The report is shared by all runs, so the values of the last one are cleared first.
  result.Init();
  result.FacilityID = tableid;
  result.TargetUID = facility->Selete;
  int effect = GameSupport::GetFacilityEffectValue(*facility, true);
  int favor = facility->TableData ? facility->TableData->RewardCardFavor : 0;
  Work work = WorkOf(*facility);
  if (work == Work::CharacterExp) {
    GrowTarget(result, *account.GetCharData(facility->Selete), [&](CharData& target) { AddCharExp(target, effect); });
  } else if (work == Work::WeaponExp) {
    GrowTarget(result, *account.GetWeaponData(facility->Selete),
               [&](WeaponData& target) { AddWeaponExp(target, effect); });
  } else if (work == Work::SkillPoints) {
    std::shared_ptr<CharData> character = account.GetCharData(facility->Selete);
    result.TargetBeforeLevel = character->PassviePoint;
    character->PassviePoint += effect;
    // Here the field takes the gain and not the new total: a character with 12 points and an
    // effect of 5 has 17 afterwards, and the report says 12 and 5.
    result.TargetAfterLevel = effect;
  } else if (work == Work::Combine) {
    const Recipe& recipe = *RecipeOf(*facility);
    // A recipe that yields 2 pieces, made 3 times, gives 6.
    int count = recipe.ItemCnt * facility->OperationCnt;
    result.TargetUID = AddItem(recipe.ItemID, count);
    result.TargetAfterLevel = count;
    // A recipe brings its own favor for each time it was made, in place of the facility's fixed
    // one.
    favor = recipe.RewardCardFavor * facility->OperationCnt;
    SetClearMission(eMISSIONTYPE::WM_Con_FacilityGetItem);
  }
  AddFacilityFavor(*facility, favor);
  // Stop clears Selete, through which the target and the recipe are found, so it has to come after
  // the rewards.
  Stop(*facility);
  Done(callback);
}

void NetLocalSvr::Proc_ReqFacilityCancel(int tableid, OnReceiveCallBack callback) {
  std::shared_ptr<FacilityData> facility = RunningFacility(tableid);
  // Work whose time has run out can't be cancelled any more, only completed.
  if (!facility || GameSupport::GetRemainTime(facility->RemainTime) < TimeSpan()) return Answer(callback, 1);
  // Recipes alone were paid for at the start. The cost is found again through the chosen recipe
  // and returned in full, times the count that was paid.
  if (WorkOf(*facility) == Work::Combine) {
    const Requirement* cost = CostOf(RecipeOf(*facility));
    if (!cost) return Answer(callback, 1);
    std::vector<int> ids, counts;
    GameSupport::SetMatList(*cost, ids, counts);
    for (std::size_t i = 0; i < ids.size(); ++i) AddItem(ids[i], counts[i] * facility->OperationCnt);
    // Widened before multiplying, so a large sum of gold doesn't overflow an int.
    Account().UserData().AddGoods(eGOODSTYPE::GOLD, std::int64_t{cost->Gold} * facility->OperationCnt);
  }
  Stop(*facility);
  Done(callback);
}

void NetLocalSvr::Proc_ReqFacilityCardEquip(std::int64_t carduid, int tableid, int posKind,
                                            OnReceiveCallBack callback) {
  GameInfo& account = Account();
  std::shared_ptr<FacilityData> facility = IdleFacility(tableid);
  std::shared_ptr<CardData> card = account.GetCardData(carduid);
  // A card that a character or a facility already holds must be taken off there first, even if it
  // is this same facility.
  if (!facility || !card || account.GetEquiCardCharData(carduid) || account.GetEquiCardFacilityData(carduid))
    return Answer(callback, 1);
  // Card and facility each note the other, so the card that makes room has to forget its place;
  // otherwise it would still claim to be here.
  if (std::shared_ptr<CardData> displaced = account.GetCardData(facility->EquipCardUID)) displaced->InitPos();
  card->SetPos(tableid, posKind, 0);
  facility->EquipCardUID = carduid;
  Done(callback);
}

void NetLocalSvr::Proc_ReqFacilityCardRemove(std::int64_t carduid, OnReceiveCallBack callback) {
  std::shared_ptr<CardData> card = Account().GetCardData(carduid);
  // The facility is found through the card, so the caller doesn't have to name it.
  std::shared_ptr<FacilityData> facility = Account().GetEquiCardFacilityData(carduid);
  if (!card || !facility || facility->IsWorking()) return Answer(callback, 1);
  card->InitPos();
  facility->EquipCardUID = 0;
  Done(callback);
}

// A building rises with all its places, when none of them is at work. Its first level builds it.
void NetLocalSvr::Proc_ReqFacilityUpgrade(int tableid, OnReceiveCallBack callback) {
  std::vector<std::shared_ptr<FacilityData>> places;
  bool idle = true;
  for (const std::shared_ptr<FacilityData>& place : Account().FacilityList()) {
    // The tableid names the building, and its places are those whose table row has it as
    // ParentsID.
    if (!place->TableData || place->TableData->ParentsID != tableid) continue;
    places.push_back(place);
    idle = idle && !place->IsWorking();
  }
  if (places.empty() || !idle) return Answer(callback, 1);
  // The first place speaks for the whole building: its level picks the cost, and its row sets the
  // limits.
  const FacilityData& building = *places.front();
  const GameTable::Facility::Param& row = *building.TableData;
  const Requirement* cost = FindRequirement(row.LevelUpItemReq, building.Level);
  if (building.Level >= row.MaxLevel || Account().UserData().Level < row.FacilityOpenUserRank || !CanPay(cost))
    return Answer(callback, 1);
  // The price is paid once, however many places rise.
  Pay(*cost);
  for (const std::shared_ptr<FacilityData>& place : places) ++place->Level;
  Done(callback);
}

// A clock that was set back would let work go on for ever.
void NetLocalSvr::KeepWorkInTime() {
  const DateTime now = GameSupport::GetCurrentServerTime();
  for (const std::shared_ptr<FacilityData>& facility : Account().FacilityList())
    if (facility->Stats == +eFACILITYSTATS::USE)
      facility->RemainTime = std::min(facility->RemainTime,
                                      now.AddMinutes(GameSupport::GetFacilityTime(*facility, facility->OperationCnt)));
}
