/*
 * Builds the three lists of the notice board from the account: what the player can do now, the
 * facilities at work and the missions under way. CheckSituationBoard empties and refills them on
 * each call, so nothing is carried over and readers see a snapshot. A short-lived Notices object
 * writes the first list, and the order of the calls to it is the order on the board. The lines
 * about books use the counts that Init has stored, so those must be taken first. The two timed
 * lists are sorted by the ticks left, which also yields the flag for a finished facility.
 */
#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/MissionData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/rules/WeekMissions.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/NoticeData.h"
#include "game/ui/lobby/NotificationManager.h"

using eNotice = NoticeBaseData::eTYPE;

// ---- One notice

NoticeBaseData::NoticeBaseData(eTYPE type, const std::string& text1, int value1, int value2)
    : NoticeBaseData(type, text1, {}, value1, value2) {}

NoticeBaseData::NoticeBaseData(eTYPE type, const std::string& text1, const std::string& text2, int value1, int value2)
    : Type(type), Value1(value1), Value2(value2) {
  // The text's number is 4000 plus the type's value, so the order of eTYPE is tied to the text
  // table: MAIL, at 15, reads text 4015. CHAR_AWAKEN would come to 4021, which Skills uses for its
  // "and more" wording, and therefore takes 4011, the number of CARD_WAKE.
  constexpr int kFirstText = 4000, kAwakens = 4011;
  this->Text = ::Text(type == eTYPE::CHAR_AWAKEN ? kAwakens : kFirstText + +type, {text1, text2});
}

// ---- What the player can do now: the parts of the list, in its order

namespace {

// Holds a reference to the list it fills, so it mustn't outlive that list. It only appends;
// emptying is left to the caller.
class Notices {
 public:
  explicit Notices(RecordList<NoticeBaseData>& list) : list_(list) {}

  template <class... Values>
  NoticeBaseData& Add(Values&&... values) {
    // The list holds shared pointers, so the returned reference stays good when the list grows
    // later.
    return *list_.emplace_back(std::make_shared<NoticeBaseData>(std::forward<Values>(values)...));
  }
  template <class... Values>
  void AddOf(std::int64_t uid, Values&&... values) {
    Add(std::forward<Values>(values)...).uuid = uid;
  }

  void Achievements();
  void Heroine(const CharData& heroine);
  void EquipmentOf(const CharData& heroine);
  void Facilities();
  void DispatchSlots();
  void WeekMissions();

 private:
  void Skills(const CharData& heroine, const std::string& name);
  RecordList<NoticeBaseData>& list_;
  GameInfo& info_ = GameInfo::Instance();
};

bool IsMarked(const char* key, int tableId) {
  // The key is put together as in the book counts, so a favor notice and the favor count depend on
  // the same stored entry.
  return Preferences::Has(key + std::to_string(tableId));
}

void Notices::Achievements() {
  for (const auto& achievement : info_.AchieveList())
    if (achievement->TableData && GameSupport::IsAchievementComplete(*achievement))
      Add(eNotice::USER_ACHIEVEMENT, Text(achievement->TableData->Name, {achievement->GroupOrder}),
          achievement->GroupID, achievement->GroupOrder);
}

void Notices::Heroine(const CharData& heroine) {
  if (!heroine.TableData) return;
  const std::string name = Text(heroine.TableData->Name);
  if (GameSupport::IsCharOpenTerms_Favor(heroine) && IsMarked("NCharBook_Favor_", heroine.TableID))
    Add(eNotice::CHAR_FAVOR, name, heroine.TableID, -1);
  if (GameSupport::IsCharGradeUp(heroine, true)) AddOf(heroine.CUID, eNotice::CHAR_GRADEUP, name, heroine.TableID, -1);
  if (GameSupport::IsCharSkillUp(heroine, true)) Skills(heroine, name);
  const auto& levels = Tables::Config().CharSkillSlotLimitLevel;
  // Place 0 isn't announced, and a shorter level table ends the loop early. Each slot has its own
  // key, such as "UserData_SlotEffect_5_2" for heroine 5 and slot 2, so one heroine can get up to
  // three of these notices.
  for (std::size_t slot = 1; slot <= 3 && slot < levels.size(); ++slot)
    if (heroine.Level >= levels[slot] &&
        IsMarked(("UserData_SlotEffect_" + std::to_string(heroine.TableID) + "_").c_str(), static_cast<int>(slot)))
      AddOf(heroine.CUID, eNotice::CHAR_SkLLSLOTOPEN, name, heroine.TableID, -1);
}

// The first that her level allows, and how many more; what they cost isn't asked again.
void Notices::Skills(const CharData& heroine, const std::string& name) {
  const GameTable::CharacterSkillPassive::Param* first = nullptr;
  int more = 0;
  for (const GameTable::CharacterSkillPassive::Param& skill : Tables::Game().CharacterSkillPassives) {
    if (skill.CharacterID != heroine.TableID || skill.Type != +eCHARSKILLPASSIVETYPE::SELECT_NORMAL) continue;
    const bool learned =
        std::ranges::find(heroine.PassvieList, skill.ID, &PassiveData::SkillID) != heroine.PassvieList.end();
    const GameTable::ItemReqList::Param* cost = Tables::Game().FindItemReqList(
        [&skill](const GameTable::ItemReqList::Param& row) { return row.Group == skill.ItemReqListID; });
    // A skill without a cost row is passed over like a learned one, since its level limit can't be
    // known.
    if (learned || !cost || cost->LimitLevel > heroine.Level) continue;
    if (first)
      ++more;
    else
      first = &skill;
  }
  // The caller's IsCharSkillUp doesn't promise that a skill passes the tests above, so there may
  // be nothing to name.
  if (!first) return;
  constexpr int kAndMore = 4021;
  const std::string skill = Text(first->Name);
  // All open skills share one notice. With three open, the first in table order is named and 2 is
  // filled in as the rest; with one, its bare name is used.
  AddOf(heroine.CUID, eNotice::CHAR_SKILLOPEN, name, more > 0 ? Text(kAndMore, {skill, more}) : skill, heroine.TableID,
        -1);
}

void Notices::EquipmentOf(const CharData& heroine) {
  for (const std::int64_t uid : heroine.EquipCard) {
    const auto card = info_.GetCardData(uid);
    if (!card || !card->TableData) continue;
    const std::string name = Text(card->TableData->Name);
    const auto book = info_.GetCardBookData(card->TableID);
    // A card without a book entry loses only this notice; the two below don't need one. The values
    // differ as well: the book group comes first and the table ID second, where the others have
    // the table ID first and -1 after it.
    if (book && book->IsOnFlag(eBookStateFlag::MAX_FAVOR_LV) && IsMarked("NCardBook_Favor_", book->TableID))
      AddOf(uid, eNotice::CARD_FAVOR, name, +eBookGroup::Supporter, card->TableID);
    if (GameSupport::IsCardWakeUp(*card, true)) AddOf(uid, eNotice::CARD_WAKE, name, card->TableID, -1);
    if (GameSupport::IsCardSkillUp(*card, false)) AddOf(uid, eNotice::CARD_SKILLLEVELUP, name, card->TableID, -1);
  }
  const auto weapon = info_.GetWeaponData(heroine.EquipWeaponUID);
  // Comes after the cards, so that a missing weapon doesn't cost them their notices.
  if (!weapon || !weapon->TableData) return;
  const std::string name = Text(weapon->TableData->Name);
  if (GameSupport::IsWeaponWakeUp(*weapon, true))
    AddOf(weapon->WeaponUID, eNotice::WEAPON_WAKE, name, weapon->TableID, -1);
  if (GameSupport::IsWeaponSkillUp(*weapon, false))
    AddOf(weapon->WeaponUID, eNotice::WEAPON_SKILLLEVELUP, name, weapon->TableID, -1);
}

void Notices::Facilities() {
  for (const auto& facility : info_.FacilityList()) {
    // Only the facility that is its own parent goes on, which gives one notice for each group
    // instead of one for each member.
    if (!facility->TableData || facility->TableID != facility->TableData->ParentsID) continue;
    const auto first = FirstRecord(info_.FacilityList(), [&](const FacilityData& each) {
      return each.TableData && each.TableData->ParentsID == facility->TableID;
    });
    // Name and number come from the first of the group, which needn't be the parent. The value for
    // the tap is one less than the table ID: 3 becomes 2.
    if (first && GameSupport::IsFacilityActive(*first))
      Add(eNotice::FACILITY_OPEN, Text(first->TableData->Name), first->TableID - 1, -1);
  }
}

void Notices::DispatchSlots() {
  const auto& slots = Tables::Game().CardDispatchSlots;
  // The slots already open are skipped by their number. Each further one that the level allows
  // gets its own line, and nothing is added when there are as many dispatches as slots.
  for (std::size_t i = info_.Dispatches().size(); i < slots.size(); ++i)
    if (slots[i].NeedRank <= info_.UserData().Level)
      Add(eNotice::DISPATCH_OPEN, std::to_string(slots[i].Index), -1, -1);
}

void Notices::WeekMissions() {
  constexpr int kFirstTitle = 10200;
  const WeekMissionData& week = info_.WeekMissionData();
  const auto* set = Tables::Game().FindWeeklyMissionSet(static_cast<int>(week.fWeekMissionSetID));
  if (!set) return;
  const auto missions = WeekMissionsOf(*set);
  // The position i ties a mission to its remaining count and its reward bit, so WeekMissionsOf
  // must keep the order in which those are stored. The title is 10200 plus the mission's type:
  // type 3 reads text 10203.
  for (std::size_t i = 0; i < missions.size(); ++i)
    if (week.fMissionRemainCntSlot[i] == 0 &&
        !GameSupport::IsComplateMissionRecive(week.fMissionRewardFlag, static_cast<int>(i)))
      Add(eNotice::WMISSION_COMPLATE, Text(kFirstTitle + missions[i].type, {missions[i].count}), -1, -1);
}

template <class Notice>
void SoonestFirst(RecordList<Notice>& list) {
  // Work that has ended has negative ticks and so comes first. Equal times keep the order of the
  // account's list.
  std::ranges::stable_sort(list, {}, [](const auto& notice) { return notice->RemainTimeTick; });
}

}  // namespace

// ---- The board

void NotificationManager::CheckSituationBoard() {
  GameInfo& info = GameInfo::Instance();
  _noticebaselist.clear();
  Notices notices(_noticebaselist);
  notices.Achievements();
  // Two passes, so that the notices of all heroines stand before those of any equipment.
  for (const auto& heroine : info.CharList()) notices.Heroine(*heroine);
  for (const auto& heroine : info.CharList()) notices.EquipmentOf(*heroine);
  notices.Facilities();
  if (info.netFlag()) notices.DispatchSlots();  // nobody could open them
  notices.WeekMissions();
  // The two favor counts aren't here because Heroine and EquipmentOf list those cases one by one.
  const std::pair<eNotice, int> books[] = {{eNotice::BOOK_OPEN_COUNT_CHAR, _newcharbookcount},
                                           {eNotice::BOOK_OPEN_COUNT_CARD, _newcardbookcount},
                                           {eNotice::BOOK_OPEN_COUNT_WEAPON, _newweaponbookcount},
                                           {eNotice::BOOK_OPEN_COUNT_MONSTER, _newmonsterbookcount}};
  for (const auto& [type, count] : books)
    if (count != 0) notices.Add(type, FLocalizeString::Filled("{0:N0}", {count}), 0, 0);
  if (info.MailTotalCount > 0)
    notices.Add(eNotice::MAIL, FLocalizeString::Filled("{0:N0}", {info.MailTotalCount}), -1, -1);

  // Read once, so that both lists are measured from the same moment.
  const DateTime now = GameSupport::GetCurrentServerTime();
  _noticefailitylist.clear();
  for (const auto& facility : info.FacilityList())
    if (facility->IsWorking())
      _noticefailitylist.push_back(std::make_shared<NoticeFacilityData>(
          NoticeFacilityData{facility->TableID, (facility->RemainTime - now).ticks}));
  SoonestFirst(_noticefailitylist);
  // Needs the sorted list: the front has the least time, so it answers for all. With -50, 0 and
  // 900 ticks it is -50, and the flag is set; exactly 0 counts as finished too.
  _bfailitycomplete = !_noticefailitylist.empty() && _noticefailitylist.front()->RemainTimeTick < 1;

  _noticedispatchlist.clear();
  for (const auto& dispatch : info.Dispatches())
    if (dispatch->IsUnderWay())
      _noticedispatchlist.push_back(std::make_shared<NoticeDispatchData>(
          NoticeDispatchData{dispatch->TableID, dispatch->MissionID, (dispatch->EndTime - now).ticks}));
  SoonestFirst(_noticedispatchlist);
}
