/*
 * Draws the state of a facility into the widgets it is given and turns taps into requests. A
 * facility waits, runs or is over, and ShowTime() derives buttons, texts and gauge from that.
 * Where the player is asked first, the TableID is kept and the record is looked up again after the
 * answer, because the work may have changed meanwhile. Replies go to the callbacks passed in, and
 * ShowBegun() brings a started place onto the screen.
 */
#include "game/room/facility/FacilityWork.h"

#include <algorithm>

#include "game/app/VoiceMgr.h"
#include "game/data/CardData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/ItemData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Markers.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "game/ui/lobby/LobbyScreens.h"

static constexpr int kAssign = 1095, kFinish = 1124, kDone = 1125, kTimeNeeded = 1126, kTimeLeft = 1127;

static std::shared_ptr<CardData> SupporterOf(const FacilityData& facility) {
  // An EquipCardUID of 0 means that no supporter is assigned.
  return facility.EquipCardUID == 0 ? nullptr : GameInfo::Instance().GetCardData(facility.EquipCardUID);
}

// ---- Shown

void FacilityWork::Show(const FacilityData& facility, const Widgets& widgets) {
  const auto card = SupporterOf(facility);
  const bool helped = card && card->TableData;
  widgets.supporter.Show(helped);
  widgets.supporterFrame.Show(helped);
  if (helped) {
    widgets.supporter->texture = LoadIcon("Item/" + card->TableData->Icon + ".png");
    widgets.supporterFrame->sprite = "itembgSlot_weapon_" + std::to_string(card->TableData->Grade);
  }
  ShowTime(facility, widgets);
}

void FacilityWork::ShowTime(const FacilityData& facility, const Widgets& widgets) {
  // Exactly one of three cases is meant to be drawn: waiting is tested first, and runs is what
  // remains when the work is neither idle nor over.
  const bool waits = !facility.IsWorking(), over = GameSupport::IsFacilityComplete(facility), runs = !waits && !over;
  widgets.change.Show(waits);
  // One button serves two cases, assigning while the facility waits and collecting when the work
  // is over; its label below tells them apart.
  widgets.confirm.Show(!runs);
  widgets.speedUp.Show(runs);
  widgets.stop.Show(runs);
  FLocalizeString::SetLabel(widgets.timeTitle, waits ? kTimeNeeded : kTimeLeft);
  FLocalizeString::SetLabel(widgets.confirmLabel, waits ? kAssign : over ? kDone : kFinish);

  const int count = facility.Selete == 0 ? 1 : std::max(1, facility.OperationCnt);  // of a recipe, once one is chosen
  // The factor 60 turns minutes into seconds, the unit of the remaining time that the gauge sets
  // against it.
  const float whole = GameSupport::GetFacilityTime(facility, count) * 60;
  const DateTime now = GameSupport::GetCurrentServerTime();
  const std::string time = waits  ? GameSupport::GetFacilityTimeString(whole)
                           : over ? Text(kDone)
                                  : GameSupport::GetFacilityRemainTimeString(facility.RemainTime, now);
  FLocalizeString::SetLabel(widgets.time,
                            SupporterOf(facility) ? +eTEXTID::GREEN_TEXT_COLOR : +eTEXTID::WHITE_TEXT_COLOR, {time});
  const auto left = static_cast<float>((facility.RemainTime - now).TotalSeconds());
  // Filled by the share of time gone: with 3600 seconds in all and 900 left, 1 - 900 / 3600 =
  // 0.75. A whole of 0 or less shows a full gauge and avoids the division; the clamp holds the
  // result in range if the remaining time exceeds the whole.
  widgets.gauge->InitGaugeUnit(waits ? 0 : over || whole <= 0 ? 1 : std::clamp(1 - left / whole, 0.0f, 1.0f));
}

void FacilityWork::ShowLocked(const FacilityData& building, const Part<PushButton>& build,
                              const Part<AtlasSprite>& lock, const Part<TextLabel>& needed) {
  const int rank = building.TableData->FacilityOpenUserRank;
  // Reaching the rank exactly is enough: with rank 10 needed, level 10 can build and level 9 sees
  // the lock.
  const bool allowed = GameInfo::Instance().UserData().Level >= rank;
  build.Show(allowed);
  lock.Show(!allowed);
  needed.Show(!allowed);
  FLocalizeString::SetLabel(needed, +eTEXTID::RANK_TXT_NOW_LV, {rank});
}

void FacilityWork::PutBehind(const TextLabel& text, const TextLabel& value) {
  constexpr float kApart = 10;
  const Vec3 at = text.object().local().position;
  // Sets the value to the right of the text's measured width: a text at 20 that is 80 wide puts it
  // at 110. The positions are local, so both objects need the same parent. The text must be set
  // before this call.
  value.object().SetLocalPosition({at.x + const_cast<TextLabel&>(text).TextSize().x + kApart, at.y, at.z});
}

void FacilityWork::MarkShown(const std::vector<Part<FIndex>>& buttons, const FacilityData& facility) {
  for (const Part<FIndex>& button : buttons)
    if (SceneObject* mark = button->object().Child("dis")) mark->SwitchOn(facility.TableID == button->kIndex + 1);
}

void FacilityWork::MoveTo(int index, const FacilityData& shown) {
  const auto& facilities = GameInfo::Instance().FacilityList();
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // A negative index becomes a very large number here, so the range test below turns it away as
  // well.
  const auto place = static_cast<std::size_t>(index);
  // Nothing happens when that facility is already shown, so the screen is not changed to itself.
  if (shown.TableID == index + 1 || place >= facilities.size() || !facilities[place]->TableData || !lobby) return;
  lobby->ChangeFacility(facilities[place]->TableData->EffectType);
}

// ---- Changed

void FacilityWork::OpenUpgrade(const FacilityData& building) {
  // The id travels through UIValue, so it is set before the screen opens.
  UIValue::Instance().SetValue(UIValue::EParamType::FacilityID, building.TableID);
  OpenScreen("FacilityUpGradePopup");
}

void FacilityWork::ChooseSupporter(const FacilityData& facility) {
  constexpr int kNoSupporter = 3020, kAllInUse = 3038;
  GameInfo& info = GameInfo::Instance();
  if (facility.Level == 0 || facility.IsWorking()) return;
  const auto& cards = info.CardList();
  if (cards.empty()) return Toast(kNoSupporter);
  // Makes sure that the list would not come up without a choice. The card already assigned here
  // counts; another counts only if it is neither in use nor held by a character.
  const bool any = std::any_of(cards.begin(), cards.end(), [&](const std::shared_ptr<CardData>& card) {
    return card->CardUID == facility.EquipCardUID ||
           (!GameSupport::IsEquipAndUsingCardData(card->CardUID) && !info.GetEquiCardCharData(card->CardUID));
  });
  if (!any) return Toast(kAllInUse);
  UIValue::Instance().SetValue(UIValue::EParamType::FacilityID, facility.TableID);
  OpenScreen("FacilityCardSeletePopup");
}

void FacilityWork::SpeedUp(const FacilityData& facility, OnReceiveCallBack answer) {
  constexpr int kSooner = 1325, kUseItems = 3064;
  const int table = facility.TableID;
  // Runs after the player has agreed, perhaps much later. It therefore keeps the id and not the
  // reference, which may no longer be valid by then.
  const auto use = [table, answer = std::move(answer)] {
    GameInfo& info = GameInfo::Instance();
    const auto facility = info.GetFacilityData(table);
    const int item = GameSupport::GetFacilitySpeedItemTableID();
    if (!facility || item == 0) return;
    // The need is worked out afresh, so it can differ from the number that the question showed.
    if (info.GetItemIDCount(item) < GameSupport::GetFacilityNeedSpeedItem(*facility))
      return Toast(Refusal::kNoMaterials);
    if (info.GetItemData(item)) info.Send_ReqFacilityComplete(table, item, answer);
  };
  MessagePopup::CYNItem(kSooner, kUseItems, eTEXTID::OK, eTEXTID::CANCEL, GameSupport::GetFacilitySpeedItemTableID(),
                        GameSupport::GetFacilityNeedSpeedItem(facility), use);
}

void FacilityWork::FetchOrStop(const FacilityData& facility, OnReceiveCallBack fetched, OnReceiveCallBack stopped) {
  constexpr int kStopWork = 3055;
  const int table = facility.TableID;
  // Finished work is collected without a question; the 0 stands where SpeedUp() passes its item.
  if (GameSupport::IsFacilityComplete(facility))
    return GameInfo::Instance().Send_ReqFacilityComplete(table, 0, std::move(fetched));
  const auto stop = [table, fetched = std::move(fetched), stopped = std::move(stopped)] {
    const auto facility = GameInfo::Instance().GetFacilityData(table);
    // The work may have been collected or stopped while the question was open; then there is
    // nothing left to ask for.
    if (!facility || !facility->IsWorking()) return;
    if (GameSupport::IsFacilityComplete(*facility))
      return GameInfo::Instance().Send_ReqFacilityComplete(table, 0, fetched);  // meanwhile
    GameInfo::Instance().Send_ReqFacilityCancel(table, [fetched, stopped](int result, const PktMsgType* reply) {
      const auto* answer = dynamic_cast<const PktInfoFacilityOperConfirmAck*>(reply);
      // The work can end between the check above and the arrival of the request. The flag in the
      // reply then picks the callback, so that finished work is treated as collected and not as
      // stopped.
      const bool isOver = answer && answer->operEndFlag_;  // by the server's clock
      (isOver ? fetched : stopped)(result, reply);
    });
  };
  MessagePopup::CYN(eTEXTID::OK, kStopWork, eTEXTID::OK, eTEXTID::CANCEL, stop);
}

bool FacilityWork::WasStopped(const PktMsgType* reply) {
  const auto* answer = dynamic_cast<const PktInfoFacilityOperConfirmAck*>(reply);
  // A reply of another type, or none, gives false and so does not count as stopped.
  return answer && !answer->operEndFlag_;
}

void FacilityWork::SupporterSpeaks(const FacilityData& facility) {
  // Without an assigned supporter nothing is played.
  if (const auto card = SupporterOf(facility))
    VoiceMgr::Instance().PlaySupporter(eVOICESUPPORTER::FacilityStart, card->TableID);
}

// ---- The places of a building

// A server takes the choice and begins in one step; the local one wants two.
void FacilityWork::Begin(const FacilityData& place, std::int64_t target, int count, OnReceiveCallBack answer) {
  constexpr int kWhatWasChosen = -1;
  GameInfo& info = GameInfo::Instance();
  const int table = place.TableID;
  // With netFlag() set one request does both, and its reply goes straight to the caller.
  if (info.netFlag()) return info.Send_FacilityItemEquip(table, target, count, std::move(answer));
  info.Send_FacilityItemEquip(table, target, count,
                              [table, count, answer = std::move(answer)](int result, const PktMsgType*) {
                                // The work begins only after the choice has been accepted. On this
                                // path the caller's callback belongs to the second request, so a
                                // result other than 0 ends here without calling it.
                                if (result != 0) return;
                                // Passes kWhatWasChosen in place of the target, which the request
                                // before has already handed over.
                                GameInfo::Instance().Send_ReqFacilityOperation(table, kWhatWasChosen, count, answer);
                              });
}

void FacilityWork::ShowBegun(const std::shared_ptr<FacilityData>& place) {
  // Needs a place that is not null; the room is updated before the supporter speaks and the panels
  // are renewed.
  ShowInRoom(place);
  SupporterSpeaks(*place);
  RenewLobby({"FacilityItemPanel", "TopPanel", "GoodsPopup"});
}

void FacilityWork::ShowInRoom(const std::shared_ptr<FacilityData>& place) {
  // The room is found by ParentsID, the building that the place belongs to. If the lobby has no
  // such room, nothing is drawn.
  if (LobbyFacility* room = Lobby::Instance().GetLobbyFacility(place->TableData->ParentsID))
    room->InitLobbyFacility(place);
}
