/*
 * Fills the rows of notices on the main panel and handles taps on them. There are three kinds:
 * things the player can do now, facilities and dispatches at work, and buffs that run out.
 * UpdateSlot keeps the record behind a row, and the later calls work from it. A tap either puts an
 * ID into UIValue and opens screens, or is passed on to the UIMainPanel that owns the row. Rows
 * for work in progress are redrawn each frame against the server's time.
 */
#include "game/ui/lobby/MainNoticeSlots.h"

#include <algorithm>

#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/UserBuffEffectData.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NoticeData.h"
#include "game/ui/lobby/UIMainPanel.h"

REGISTER_CLASS(UIMainNoticeListSlot)
REGISTER_CLASS(UIMainNoticeFacilityListSlot)
REGISTER_CLASS(UIMainNoticeBuffListSlot)

using Key = UIValue::EParamType;

// Null if the row has no parent or the parent isn't a main panel, so the callers test the result.
static UIMainPanel* PanelOf(const FSlot& row) {
  return row.ParentGO ? row.ParentGO->Own<UIMainPanel>() : nullptr;
}

static void OpenScreens(std::initializer_list<std::string_view> screens) {
  for (std::string_view screen : screens) OpenScreen(screen);
}

// ---- What the player can do now

void UIMainNoticeListSlot::UpdateSlot(int, const std::shared_ptr<NoticeBaseData>& data) {
  _data = data;
  kBGSpr.Show(false);
  kSelSpr.Show(false);
  FLocalizeString::SetLabel(kTextLabel, data->Text);
}

void UIMainNoticeListSlot::OnClick_Slot() {
  using eTYPE = NoticeBaseData::eTYPE;
  if (!_data) return;
  UIValue& values = UIValue::Instance();
  UIMainPanel* panel = PanelOf(*this);
  // What uuid refers to depends on the notice's type, so it is looked up both as a card and as a
  // weapon, and each case below uses the answer that fits.
  const bool hasCard = GameInfo::Instance().GetCardData(_data->uuid) != nullptr;
  const bool hasWeapon = GameInfo::Instance().GetWeaponData(_data->uuid) != nullptr;
  // Opens nothing if the card or weapon is no longer owned. The key is set before the screens
  // open, so that they find the right one.
  const auto grow = [&](bool isThere, Key key, std::initializer_list<std::string_view> screens) {
    if (!isThere) return;
    values.SetValue(key, _data->uuid);
    OpenScreens(screens);
  };
  switch (_data->Type) {
    case eTYPE::USER_ACHIEVEMENT:
      values.SetValue(Key::UserInfoPopup, 1);
      OpenScreen("UserInfoPopup");
      break;
    case eTYPE::CHAR_FAVOR:
      OpenScreens({"MenuPopup", "BookMainPopup", "BookCharListPopup"});
      values.SetValue(Key::BookItemID, _data->Value1);
      OpenScreen("BookCharInfoPopup");
      break;
    // These five share one way; GoToHeroine picks the tab from the type.
    case eTYPE::CHAR_GRADEUP:
    case eTYPE::CHAR_AWAKEN:
    case eTYPE::CHAR_SKILLOPEN:
    case eTYPE::CHAR_SkLLSLOTOPEN:
    case eTYPE::CHAR_CARDSLOTOPEN:
      GoToHeroine();
      break;
    case eTYPE::FACILITY_OPEN:
      if (panel) panel->OnClick_FacilityBtn(_data->Value1);
      break;
    case eTYPE::BOOK_OPEN:
    case eTYPE::CARD_FAVOR:
      GoToBookEntry();
      break;
    case eTYPE::WMISSION_COMPLATE:
      OpenScreen("WeeklyMissionPopup");
      break;
    case eTYPE::CARD_WAKE:
      grow(hasCard, Key::CardUID, {"CardInfoPopup", "CardGradeUpPopup"});
      break;
    case eTYPE::CARD_SKILLLEVELUP:
      grow(hasCard, Key::CardUID, {"CardInfoPopup", "CardSkillLevelUpPopup"});
      break;
    case eTYPE::WEAPON_WAKE:
      grow(hasWeapon, Key::WeaponUID, {"WeaponInfoPopup", "WeaponGradeUpPopup"});
      break;
    case eTYPE::WEAPON_SKILLLEVELUP:
      grow(hasWeapon, Key::WeaponUID, {"WeaponInfoPopup", "WeaponSkillLevelUpPopup"});
      break;
    case eTYPE::MAIL:
      if (panel) panel->OnClick_MailBox();
      break;
    case eTYPE::BOOK_OPEN_COUNT_CHAR:
    case eTYPE::BOOK_OPEN_COUNT_CARD:
    case eTYPE::BOOK_OPEN_COUNT_WEAPON:
    case eTYPE::BOOK_OPEN_COUNT_MONSTER:
      OpenScreens({"MenuPopup", "BookMainPopup"});
      break;
    case eTYPE::DISPATCH_OPEN:
      if (panel) panel->OnClick_CardDispatch();
      break;
    case eTYPE::NONE:
      break;
  }
}

void UIMainNoticeListSlot::GoToHeroine() const {
  using eTYPE = NoticeBaseData::eTYPE;
  const auto heroine = GameInfo::Instance().GetCharData(_data->uuid);
  if (!heroine) return;
  // A supporter slot leads to the supporter tab, a grade-up or awakening to the status tab, and
  // the two skill notices to what remains, the skill tab. The call below needs its leading colons,
  // or it would find this method instead of the free function.
  const bool supporters = _data->Type == eTYPE::CHAR_CARDSLOTOPEN;
  const bool status = _data->Type == eTYPE::CHAR_GRADEUP || _data->Type == eTYPE::CHAR_AWAKEN;
  ::GoToHeroine(*heroine, supporters ? eCHARINFOTAB::SUPPORTER : status ? eCHARINFOTAB::STATUS : eCHARINFOTAB::SKILL);
}

// The popup of the book, through those that lead to it.
void UIMainNoticeListSlot::GoToBookEntry() const {
  OpenScreens({"MenuPopup", "BookMainPopup"});
  // Value1 is the group of the book and Value2 the entry in it. The list popup needs the group
  // before it opens.
  UIValue::Instance().SetValue(Key::BookItemListType, _data->Value1);
  OpenScreen("BookItemListPopup");
  OpenBookEntry(static_cast<eBookGroup>(_data->Value1), _data->Value2);
}

// ---- What is at work

void UIMainNoticeFacilityListSlot::UpdateSlot(int, const std::shared_ptr<NoticeFacilityData>& data) {
  kBGSpr.Show(false);
  kSelSpr.Show(false);
  // A row can show a facility or a dispatch. Each UpdateSlot drops the other record, so that
  // OnFrame and OnClick_Slot act on one of them only.
  _dispatchdata.reset();
  _facilitydata = GameInfo::Instance().GetFacilityData(data->FacilityID);
  if (!_facilitydata || !_facilitydata->TableData) return;
  const std::string sign = FacilitySign(_facilitydata->TableData->EffectType);
  // A facility without a sign leaves the icon as it was.
  if (!sign.empty()) kFacilityIconSpr->sprite = sign;
  FLocalizeString::SetLabel(kNameLabel, _facilitydata->TableData->Name);
  Update_Facility();
}

void UIMainNoticeFacilityListSlot::UpdateSlot(int, const std::shared_ptr<NoticeDispatchData>& data) {
  kBGSpr.Show(false);
  kSelSpr.Show(false);
  _facilitydata.reset();
  // Both IDs must match: if the same dispatch has since taken another mission, the row finds no
  // record and stays idle.
  _dispatchdata = FirstRecord(GameInfo::Instance().Dispatches(), [&](const Dispatch& each) {
    return each.TableID == data->TableID && each.MissionID == data->MissionID;
  });
  if (!_dispatchdata) return;
  kFacilityIconSpr->sprite = "ico_SupporterDisPatch";
  if (_dispatchdata->TableData) FLocalizeString::SetLabel(kNameLabel, _dispatchdata->TableData->Name);
  Update_Dispatch();
}

void UIMainNoticeFacilityListSlot::OnFrame() {
  if (_facilitydata) Update_Facility();
  if (_dispatchdata) Update_Dispatch();
}

void UIMainNoticeFacilityListSlot::ShowDone() {
  constexpr int kDone = 1125;
  kGaugeUnit->InitGaugeUnit(1);
  FLocalizeString::SetLabel(kTitleLabel, kDone);
}

// Gives the finished part from the time left and the whole duration in minutes. A tick is 100
// nanoseconds, so a minute has 600 million. With 15 of 60 minutes left the result is 1 - 0.25 =
// 0.75. An unknown duration of 0 gives 0 and avoids the division.
static float ShareDone(TimeSpan left, float minutes) {
  constexpr float kTicksPerMinute = 60 * 1e7f;
  return minutes > 0 ? 1 - static_cast<float>(left.ticks) / (minutes * kTicksPerMinute) : 0;
}

void UIMainNoticeFacilityListSlot::Update_Facility() {
  const FacilityData& facility = *_facilitydata;
  // A facility that isn't built or isn't working keeps the text and gauge it last had.
  if (facility.Level == 0 || !facility.IsWorking()) return;
  const DateTime now = GameSupport::GetCurrentServerTime();
  const TimeSpan left = facility.RemainTime - now;
  if (left.ticks < 1) return ShowDone();
  // The time is written in green while a card that the player owns is assigned to the facility,
  // otherwise in white.
  const bool helped = GameInfo::Instance().GetCardData(facility.EquipCardUID) != nullptr;
  FLocalizeString::SetLabel(kTitleLabel, +(helped ? eTEXTID::GREEN_TEXT_COLOR : eTEXTID::WHITE_TEXT_COLOR),
                            {GameSupport::GetFacilityRemainTimeString(facility.RemainTime, now)});
  kGaugeUnit->InitGaugeUnit(ShareDone(left, GameSupport::GetFacilityTime(facility, facility.OperationCnt)));
}

void UIMainNoticeFacilityListSlot::Update_Dispatch() {
  const TimeSpan left = _dispatchdata->EndTime - GameSupport::GetCurrentServerTime();
  if (left.ticks < 1) return ShowDone();
  // Ten million ticks make a second. 3725 seconds become 1:02:05: 1 hour, 62 % 60 = 2 minutes and
  // 5 seconds. Hours aren't wrapped at a day, so 26 hours read 26:00:00.
  const auto seconds = left.ticks / 10'000'000;
  FLocalizeString::SetLabel(
      kTitleLabel, FLocalizeString::Filled("{0}:{1:D2}:{2:D2}", {seconds / 3'600, seconds / 60 % 60, seconds % 60}));
  // Without its mission's table the row still counts down, but the gauge stays empty.
  const GameTable::CardDispatchMission::Param* mission = _dispatchdata->TableData;
  kGaugeUnit->InitGaugeUnit(ShareDone(left, mission ? static_cast<float>(mission->Time) : 0));
}

void UIMainNoticeFacilityListSlot::OnClick_Slot() {
  UIMainPanel* panel = PanelOf(*this);
  if (!panel) return;
  // The panel is given ParentsID less one, so a facility with ParentsID 3 passes 2.
  if (_facilitydata && _facilitydata->TableData) panel->OnClick_FacilityBtn(_facilitydata->TableData->ParentsID - 1);
  if (_dispatchdata) panel->OnClick_CardDispatch();
}

// ---- What helps for a time

void UIMainNoticeBuffListSlot::UpdateSlot(const std::shared_ptr<BuffEffectData>& data) {
  // Null is allowed and makes an empty row with both labels hidden.
  _buffEffectData = data;
  kBuffNameLabel.Show(data != nullptr);
  kBuffEndTimeLabel.Show(data != nullptr);
  if (!data) return;
  if (data->TableData) FLocalizeString::SetLabel(kBuffNameLabel, data->TableData->Name);
  SetUserBuffEndTime();
}

// Writes the time left, or clears away a buff that has run out. One that ends exactly now still
// counts as running.
void UIMainNoticeBuffListSlot::SetUserBuffEndTime() {
  if (!_buffEffectData) return;
  const DateTime now = GameSupport::GetCurrentServerTime();
  if (_buffEffectData->BuffEndTime < now) {
    // The exchange empties the row while its old value is still used to find the entry in the
    // account's list. A further call then stops at the first test and doesn't remove or renew
    // again.
    std::erase(GameInfo::Instance().UserBuffEffectData().BuffEffectDataList, std::exchange(_buffEffectData, {}));
    // The main panel is renewed because the list has changed. The method must end here, as the row
    // has no buff left to read below.
    return RenewLobby({"MainPanel"});
  }
  FLocalizeString::SetLabel(kBuffEndTimeLabel,
                            GameSupport::GetRemainTimeString_DayAndHours(_buffEffectData->BuffEndTime, now));
}
