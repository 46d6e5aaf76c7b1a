/*
 * Works out which buttons get a mark, and switches the sprites that the screens hand over. A
 * request goes through CheckNotification, which first refreshes the marks that belong to the asked
 * one, then to Check, which takes the answer of IsLit to SetActiveNoticeSpr. The rules look at the
 * present state, except that the book counts are those of the last Init and the facility button
 * reads the switches of other marks. So the counts must be taken before the marks and the notice
 * board are refreshed, and the rooms before their button. Campaign marks go their own way,
 * straight from the campaign list to their units.
 */
#include "game/ui/lobby/NotificationManager.h"

#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/CommunityData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/InfluenceData.h"
#include "game/data/ItemData.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UICampaignMarkUnit.h"
#include "game/ui/lobby/NoticeMark.h"

REGISTER_CLASS(NotificationManager)
REGISTER_CLASS(NoticeMark)

template <class List, class Test>
static bool Any(const List& list, Test test) {
  return std::any_of(list.begin(), list.end(), test);
}
template <class List, class Test>
static int Count(const List& list, Test test) {
  return static_cast<int>(std::count_if(list.begin(), list.end(), test));
}

// ---- When each mark is lit

static bool CanCharactersGrow() {
  // One heroine is enough, and the search ends at the first hit: herself, then her weapon, then
  // her cards. A UID that finds no weapon or card counts as nothing to do, so an empty place
  // doesn't light the mark.
  GameInfo& info = GameInfo::Instance();
  return Any(info.CharList(), [&](const auto& character) {
    if (GameSupport::CheckCharData(*character)) return true;
    const auto weapon = info.GetWeaponData(character->EquipWeaponUID);
    if (weapon && GameSupport::CheckWeaponData(*weapon)) return true;
    return Any(character->EquipCard, [&](std::int64_t uid) {
      const auto card = info.GetCardData(uid);
      return card && GameSupport::CheckCardData(*card);
    });
  });
}

static bool HasNewThings() {
  const GameInfo& info = GameInfo::Instance();
  return !info.NewCardList().empty() || !info.NewWeaponList().empty() || !info.NewGemList().empty() ||
         !info.NewItemList().empty() || !info.NewBadgeList().empty();
}

static bool IsGachaCheap() {
  const GameConfig& config = Tables::Config();
  return GameSupport::IsStoreSaleApply(config.FreeGachaStoreID) ||
         GameSupport::IsStoreSaleApply(config.SalePremiumGachaStoreID) ||
         GameSupport::IsStoreSaleApply(config.SaleGoldGachaStoreID);
}

// Offline, crystals are a present that comes back.
static bool HasPresent() {
  using Shown = GameClientTable::StoreDisplayGoods::Param;
  constexpr int kCrystals = 2;  // a PanelType
  return !GameInfo::Instance().netFlag() && Any(Tables::Client().StoreDisplayGoodss, [](const Shown& row) {
    // A row of another panel isn't looked up and leaves this null, which counts as no present.
    const GameTable::Store::Param* product =
        row.PanelType == kCrystals ? Tables::Game().FindStore(row.StoreID) : nullptr;
    return product && NetLocalSvr::Gives(*product);
  });
}

static bool CanGiveFriendPoints() {
  GameInfo& info = GameInfo::Instance();
  // Without friends there is nobody to give to, whatever the time says. The comparison is strict:
  // at the exact moment of NextFrientPointGiveTime the answer is still no.
  return !info.CommunityData().FriendList.empty() &&
         info.UserData().NextFrientPointGiveTime < GameSupport::GetCurrentServerTime();
}

static bool HasFriendPoints() {
  // The list is tested here too because GetFriendPointTakeCheck is a separate question: with no
  // friends the result is false even if that call says yes.
  return !GameInfo::Instance().CommunityData().FriendList.empty() &&
         (CanGiveFriendPoints() || GameSupport::GetFriendPointTakeCheck());
}

static bool IsDispatchWaiting() {
  GameInfo& info = GameInfo::Instance();
  const DateTime now = GameSupport::GetCurrentServerTime();
  if (Any(info.Dispatches(), [now](const auto& dispatch) { return dispatch->IsUnderWay() && dispatch->EndTime < now; }))
    return true;
  // Or a slot could be opened.
  const auto& slots = Tables::Game().CardDispatchSlots;
  // Each dispatch stands for one slot that is open already, taken in table order. With 2
  // dispatches and 5 slots, the rows at 2, 3 and 4 are tested against the player's level. The
  // minimum keeps the start of the search inside the table when there are as many dispatches as
  // rows, or more.
  const std::size_t open = std::min(info.Dispatches().size(), slots.size());
  return std::any_of(slots.begin() + static_cast<std::ptrdiff_t>(open), slots.end(),
                     [&](const auto& slot) { return slot.NeedRank <= info.UserData().Level; });
}

// Whether a reward of the group was reached, and not taken.
static bool HasReward(int groupId, std::uint64_t points, int firstBit) {
  const std::uint32_t taken = GameInfo::Instance().InfluenceMissionData().TgtRwdFlag;
  // The rows must come with rising values, because the first one out of reach ends the search. Row
  // n of the group belongs to bit firstBit + n. With values 100, 200 and 300, 250 points and
  // firstBit 15, bits 15 and 16 are tested; the third row then ends it with false.
  for (const auto* reward : RowsOfGroup(groupId)) {
    if (static_cast<std::uint64_t>(reward->Value) > points) return false;
    if (!GameSupport::IsComplateMissionRecive(taken, firstBit++)) return true;
  }
  return false;
}

static bool HasFactionReward() {
  // Both reward groups keep their taken bits in the same TgtRwdFlag: the common one from bit 15
  // on, that of the player's own faction from bit 0. The faction's group can therefore have 15
  // rows at most before its bits run into the others.
  constexpr int kOfAllFactions = 15, kPointItem = 37001;
  GameInfo& info = GameInfo::Instance();
  const InfluenceMissionData& own = info.InfluenceMissionData();
  const int group = static_cast<int>(own.GroupID), faction = static_cast<int>(own.InfluID);
  const GameTable& tables = Tables::Game();
  if (const auto* contest = tables.FindInfluenceMissionSet(group)) {
    if (HasReward(contest->RewordGroupID, info.InfluenceData().TotalPoint, kOfAllFactions)) return true;
    const auto* side =
        tables.FindInfluenceInfo([=](const auto& row) { return row.GroupID == group && row.No == faction; });
    const auto points = info.GetItemData(kPointItem);
    // No record of the item means no points yet, not an error.
    const int count = points ? points->Count : 0;
    if (side && HasReward(side->RewordGroupID, static_cast<std::uint64_t>(count), 0)) return true;
  }
  // These are matched by position: mission i of the group goes with Val[i] and with bit i of
  // RwdFlag, so the order of the table rows matters. A mission lights the mark when its value is
  // down to 0 and its bit isn't set. This part runs even when no contest row was found.
  const auto missions = tables.FindAllInfluenceMission([group](const auto& row) { return row.GroupID == group; });
  for (std::size_t i = 0; i < std::min(missions.size(), own.Val.size()); ++i)
    if (own.Val[i] == 0 && !GameSupport::IsComplateMissionRecive(own.RwdFlag, static_cast<int>(i))) return true;
  return false;
}

// Answers for one type without touching a sprite. A type that has no case here is dark, so a new
// member of eTYPE needs one before its mark can light.
bool NotificationManager::IsLit(eTYPE type) const {
  GameInfo& info = GameInfo::Instance();
  switch (type) {
    case eTYPE::MENU:
      // The book total comes from Init, so a book entry that was seen or added since then changes
      // this only after the next Init. The other two parts are asked anew.
      return NewBookTotal() != 0 || !info.NewIconList().empty() || CheckAchievement();
    case eTYPE::CHAR:
      return CanCharactersGrow();
    case eTYPE::ITEM:
      return HasNewThings();
    case eTYPE::GACHA:
      return IsGachaCheap();
    case eTYPE::SHOP_MPOINT:
      return HasPresent();
    case eTYPE::MAIL:
      return info.MailTotalCount > 0;
    case eTYPE::WMISSION:
      return GameSupport::GetPossibleReciveMissionRewardCount() > 0;
    case eTYPE::FACILITY:
      // Asks the sprites, not the account. The rooms' marks must be up to date first, and a room
      // whose mark no screen has handed over doesn't count, even if something waits there.
      return IsShown(eTYPE::FAC_CHAR_EXP) || IsShown(eTYPE::FAC_CHAR_SP) || IsShown(eTYPE::FAC_WEAPON_EXP) ||
             IsShown(eTYPE::FAC_ITEM_COMBINE) || IsShown(eTYPE::PRIVATEROOM);
    case eTYPE::FAC_CHAR_EXP:
      // The number is a position in FacilityList, not a table ID, so these four cases depend on
      // the order of that list.
      return CheckFacility(0);
    case eTYPE::FAC_CHAR_SP:
      return CheckFacility(1);
    case eTYPE::FAC_WEAPON_EXP:
      return CheckFacility(2);
    case eTYPE::FAC_ITEM_COMBINE:
      return CheckFacility(5);
    case eTYPE::ITEM_TAB_WEAPON:
      return !info.NewWeaponList().empty();
    case eTYPE::ITEM_TAB_GEM:
      return !info.NewGemList().empty();
    case eTYPE::ITEM_TAB_CARD:
      return !info.NewCardList().empty();
    case eTYPE::ITEM_TAB_ITEM:
      return !info.NewItemList().empty();
    case eTYPE::ITEM_TAB_BADGE:
      return !info.NewBadgeList().empty();
    case eTYPE::USERMARK:
      return !info.NewIconList().empty() || CheckAchievement();
    case eTYPE::ACHIEVEMENT:
      return CheckAchievement();
    case eTYPE::CAMPAIGN:
      return Any(info.ServerData().GuerrillaMissionList,
                 [](const auto& mission) { return GameSupport::IsGuerrillaMissionComplete(*mission); });
    case eTYPE::PASS:
      return GameSupport::GetPassRewardFlag() || GameSupport::GetPassMissionFlag();
    case eTYPE::PASS_TAB_REWARD:
      return GameSupport::GetPassRewardFlag();
    case eTYPE::PASS_TAB_MISSION:
      return GameSupport::GetPassMissionFlag();
    case eTYPE::FRIEND:
      return HasFriendPoints() || !info.CommunityData().FriendAskFromUserList.empty();
    case eTYPE::FRIEND_LIST:
      return HasFriendPoints();
    case eTYPE::FRIEND_APPLY:
      return !info.CommunityData().FriendAskFromUserList.empty();
    case eTYPE::FRIEND_ALL_CONFIRM:
      return GameSupport::GetFriendPointTakeCheck();
    case eTYPE::FRIEND_ALL_GIVE:
      return CanGiveFriendPoints();
    case eTYPE::DISPATCH:
      return info.netFlag() && IsDispatchWaiting();
    case eTYPE::INFLUENCE:
      return HasFactionReward();
    default:
      return false;
  }
}

bool NotificationManager::CheckFacility(int index) {
  const RecordList<FacilityData>& all = GameInfo::Instance().FacilityList();
  // A list that is still empty or shorter than expected gives no mark.
  if (index < 0 || index >= static_cast<int>(all.size())) return false;
  const FacilityData& facility = *all[index];
  // Facilities with the same ParentsID form one group. Without table data nothing matches, the
  // facility itself included, so no first is found and the result is false.
  const auto isInGroup = [&](const FacilityData& each) {
    return each.TableData && facility.TableData && each.TableData->ParentsID == facility.TableData->ParentsID;
  };
  const auto first = FirstRecord(all, isInGroup);
  if (!first) return false;
  // The level is that of the facility at the index, while the question whether it is active goes
  // to the first of its group. At level 0 nothing else is asked.
  if (facility.Level == 0) return GameSupport::IsFacilityActive(*first);
  // Raising the level is asked of the first alone, but finished work in any facility of the group
  // lights the mark.
  return GameSupport::IsFacilityLevelUp(*first) ||
         Any(all, [&](const auto& each) { return isInGroup(*each) && GameSupport::IsFacilityComplete(*each); });
}

bool NotificationManager::CheckAchievement() {
  return Any(GameInfo::Instance().AchieveList(),
             [](const auto& achievement) { return GameSupport::IsAchievementComplete(*achievement); });
}

bool NotificationManager::CheckFreeStroe(int) {
  return GameSupport::IsStoreSaleApply(Tables::Config().FreeGachaStoreID);
}

// ---- The marks

bool NotificationManager::IsShown(eTYPE type) const {
  // A type beyond the end of the list, or one with an empty place in it, counts as not shown.
  const auto index = static_cast<std::size_t>(+type);
  return index < kNoticeSprList.size() && kNoticeSprList[index] && kNoticeSprList[index]->object().ownSwitch();
}

void NotificationManager::SetActiveNoticeSpr(eTYPE type, bool b) {
  const auto index = static_cast<std::size_t>(+type);
  // Screens hand over only the marks they have, so a type without a sprite is passed over quietly
  // and callers needn't ask first.
  if (index < kNoticeSprList.size() && kNoticeSprList[index]) kNoticeSprList[index].Show(b);
}

void NotificationManager::TakeMarks(const SceneObject& screen) {
  const std::vector<NoticeMark*> marks = screen.BelowAll<NoticeMark>(true);
  for (const NoticeMark* mark : marks) {
    const auto index = static_cast<std::size_t>(+mark->kind);
    // The list grows just far enough for the highest kind seen: a mark of kind 8 makes it 9 long,
    // and the places between stay empty. A later mark of the same kind takes the place of the
    // earlier one.
    if (kNoticeSprList.size() <= index) kNoticeSprList.resize(index + 1);
    kNoticeSprList[index] = mark->Own<AtlasSprite>();
  }
  for (const NoticeMark* mark : marks) CheckNotification(mark->kind);  // some look after others
}

void NotificationManager::Check(eTYPE type) {
  SetActiveNoticeSpr(type, IsLit(type));
}

void NotificationManager::CheckNotification(eTYPE type) {
  // A case that breaks goes on to the Check of the type itself at the end; one that returns leaves
  // that type's mark as it was.
  switch (type) {
    case eTYPE::FACILITY:  // follows from its rooms
      for (eTYPE room : {eTYPE::FAC_CHAR_EXP, eTYPE::FAC_CHAR_SP, eTYPE::FAC_WEAPON_EXP, eTYPE::FAC_ITEM_COMBINE})
        Check(room);
      break;
    case eTYPE::FRIEND_ADD:
      // Has no rule of its own and only puts out the mark of FRIEND_APPLY. Where both are checked,
      // FRIEND_APPLY must come second, or its mark stays dark.
      return SetActiveNoticeSpr(eTYPE::FRIEND_APPLY, false);
    case eTYPE::FRIEND_LIST:
      // The two buttons are refreshed only from here. Asked for by themselves, they return below
      // without a change.
      Check(eTYPE::FRIEND_ALL_CONFIRM);
      Check(eTYPE::FRIEND_ALL_GIVE);
      break;
    case eTYPE::SHOP:  // these don't change by themselves
    case eTYPE::BATTLE:
    case eTYPE::PRIVATEROOM:
    case eTYPE::ARENA:
    case eTYPE::FRIEND_ALL_CONFIRM:
    case eTYPE::FRIEND_ALL_GIVE:
      return;
    default:
      break;
  }
  Check(type);
}

void NotificationManager::CheckNotification() {
  // Everything goes dark first, because types that return early would otherwise keep an old mark.
  // The second loop follows the order of eTYPE, where FRIEND_APPLY comes after FRIEND_ADD and so
  // gets its mark back. It ends at INFLUENCE, which must stay the last member or be replaced here.
  for (int i = 0; i < static_cast<int>(kNoticeSprList.size()); ++i) SetActiveNoticeSpr(static_cast<eTYPE>(i), false);
  for (int i = 0; i <= +eTYPE::INFLUENCE; ++i) CheckNotification(static_cast<eTYPE>(i));
}

void NotificationManager::CheckALLFriend() {
  for (eTYPE type : {eTYPE::FRIEND, eTYPE::FRIEND_LIST, eTYPE::FRIEND_ADD, eTYPE::FRIEND_APPLY})
    CheckNotification(type);
}

void NotificationManager::Init() {
  GameInfo::Instance().CheckAllRedDotCard();
  GameInfo::Instance().CheckAllRedDotWeapon();
  // The counts must be in place before CheckSituationBoard as well, which turns four of them into
  // lines of the board.
  _newcharbookcount = GetNewCharBookCount();
  _newcardbookcount = GetNewCardBookCount();
  _newweaponbookcount = GetNewWeaponBookCount();
  _newmonsterbookcount = GetNewMonsterBookCount();
  _newfavorcharbookcount = GetNewFavorCharBookCount();
  _newfavorcardbookcount = GetNewFavorCardBookCount();
  CheckNotification();  // some marks follow what was just counted
  CheckSituationBoard();
  CheckCampaignMark();
}

// ---- What is new in the books

static bool IsMarkedNew(const char* key, int tableId) {
  // Only the presence of the key counts, not its value. "NCharBook_" and table ID 12 ask for
  // "NCharBook_12".
  return Preferences::Has(key + std::to_string(tableId));
}

template <class Book>
static int CountUnseen(const RecordList<Book>& books) {
  // The flag is set on entries that were looked at, so those without it are counted.
  return Count(books, [](const auto& entry) { return !entry->IsOnFlag(eBookStateFlag::NEW_CHK); });
}

int NotificationManager::GetNewCharBookCount() {
  return Count(GameInfo::Instance().CharList(),
               [](const auto& character) { return IsMarkedNew("NCharBook_", character->TableID); });
}
int NotificationManager::GetNewCardBookCount() {
  return CountUnseen(GameInfo::Instance().CardBookList());
}
int NotificationManager::GetNewWeaponBookCount() {
  return CountUnseen(GameInfo::Instance().WeaponBookList());
}
int NotificationManager::GetNewMonsterBookCount() {
  return CountUnseen(GameInfo::Instance().MonsterBookList());
}
int NotificationManager::GetNewFavorCharBookCount() {
  return Count(GameInfo::Instance().CharList(), [](const auto& character) {
    // Both must hold: the terms are met, and the key is still there. A heroine who meets them
    // without a key isn't counted.
    return GameSupport::IsCharOpenTerms_Favor(*character) && IsMarkedNew("NCharBook_Favor_", character->TableID);
  });
}
int NotificationManager::GetNewFavorCardBookCount() {
  return Count(GameInfo::Instance().CardBookList(), [](const auto& entry) {
    return entry->IsOnFlag(eBookStateFlag::MAX_FAVOR_LV) && IsMarkedNew("NCardBook_Favor_", entry->TableID);
  });
}

int NotificationManager::NewBookTotal() const {
  return _newcharbookcount + _newcardbookcount + _newweaponbookcount + _newmonsterbookcount + _newfavorcharbookcount +
         _newfavorcardbookcount;
}

// ---- Campaigns

template <class Visit>
static void VisitCampaigns(Visit visit) {
  for (const auto& campaign : GameInfo::Instance().ServerData().GuerrillaCampList)
    if (GameSupport::IsGuerrillaCampaign(*campaign)) visit(*campaign);
}

void NotificationManager::CheckCampaignMark() {
  // All units go off first, since the switch also tells below whether a unit has been served. One
  // that is on is passed over, so with two fitting campaigns the earlier in the list keeps its
  // place.
  for (const Part<UICampaignMarkUnit>& unit : kCampaignMarkUnitList)
    if (unit) unit->object().SwitchOn(false);
  VisitCampaigns([this](const GuerrillaCampData& campaign) {
    const eGuerrillaCampaignType type = GameSupport::GetGuerrillaCampaignType(campaign.Type);
    for (const Part<UICampaignMarkUnit>& unit : kCampaignMarkUnitList)
      if (unit && !unit->object().ownSwitch() && unit->IsCampaignType(type)) unit->UpdateSlot(campaign, false);
  });
}

void NotificationManager::CheckCampaignMark(UICampaignMarkUnit& markunit, int condi) {
  // Serves one unit that the caller holds, whether or not it is in kCampaignMarkUnitList, and
  // matches it by condition as well as type. The first fit wins here too.
  markunit.object().SwitchOn(false);
  VisitCampaigns([&](const GuerrillaCampData& campaign) {
    if (!markunit.object().ownSwitch() && markunit.IsCampaignTypeCondition(campaign, condi))
      markunit.UpdateSlot(campaign, true);
  });
}
