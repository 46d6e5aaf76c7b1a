/*
 * Fills one row of the mission list and carries out its buttons. UpdateSlot() empties the row,
 * looks up the slot's Dispatch, derives the state from it and shows either the lock or the
 * mission; SelfUpdate() repeats this after a change. Cards are first placed on the client, and
 * their ids go to the server in OnClick_Confirm(). The reply handlers renew what is on screen and
 * may play an effect or a voice. While a mission runs, OnFrame() moves the countdown and has the
 * row refilled when the time is up.
 */
#include "game/room/dispatch/UICardDispatchListSlot.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CardData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/UserData.h"
#include "game/net/records/RoomRecords.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

using Card = std::shared_ptr<CardData>;

// Compared for equality with TableData->Grade, so a card of grade 3 does not count towards
// NeedURCnt.
static constexpr int kURGrade = 4;
static constexpr int kFillPlaces = 3202, kNeedsUR = 3203;

REGISTER_CLASS(UICardDispatchListSlot)

// ---- What it shows

void UICardDispatchListSlot::UpdateSlot(int index, const GameTable::CardDispatchSlot::Param* slot) {
  _index = index;
  _tableSlotParam = slot;
  // Hides everything first, so that an early return below leaves a blank row and not the content
  // of the slot shown before.
  Reset();
  if (!slot) return;
  _dispatchData =
      FirstRecord(GameInfo::Instance().Dispatches(), [=](const Dispatch& each) { return each.TableID == slot->Index; });
  if (_dispatchData) _dispatchData->RefreshData();
  // Comes from the Dispatch alone, so a mission here means that _dispatchData is set too. The
  // click handlers rely on this.
  _tableMissionParam = _dispatchData ? _dispatchData->TableData : nullptr;
  _state = GetState();
  if (_state == eState::CLOSE) return ShowLocked();
  if (!_tableMissionParam) return;

  const bool waits = _state == eState::OPEN, isOver = _state == eState::COMPLETE;
  // Has to run before the buttons are set: it counts the places into _openUnitCount, which
  // IsAutoEnable() compares with the cards.
  ShowMission(waits);
  goRedTitleBG->SwitchOn(!isOver);
  goYellowTitleBG->SwitchOn(isOver);
  goProgress->SwitchOn(_state == eState::DISPATCHING);
  goCompleteEffect->SwitchOn(isOver);
  lblTime.Show(!isOver);
  btnMissionChange.Show(waits);
  // Auto and Confirm exclude each other: with three places and two cards Auto is offered, with the
  // third card Confirm.
  btnAuto.Show(waits && IsAutoEnable());
  btnConfirm.Show(waits && !IsAutoEnable());
  btnCancel.Show(_state == eState::DISPATCHING);
  btnComplete.Show(isOver);
  if (_state == eState::DISPATCHING) ShowTimeLeft();
}

void UICardDispatchListSlot::Reset() {
  _dispatchData = nullptr;
  _tableMissionParam = nullptr;
  _state = eState::NONE;
  // ShowMission() counts up from here; without the reset the places would add up from one refill
  // to the next.
  _openUnitCount = 0;
  for (const Part<SceneObject>& part :
       {goRedTitleBG, goYellowTitleBG, goDispatchCondition, goProgress, goCompleteEffect, goLock, goOpenEffect})
    part->SwitchOn(false);
  for (const Part<TextLabel>& label : {lblMissionName, lblTime, lblLockLv}) label.Show(false);
  for (const Part<PushButton>& button : {btnMissionChange, btnAuto, btnConfirm, btnCancel, btnComplete, btnOpen})
    button.Show(false);
  itemSlot.Show(false);
  sprDifficulty.Show(false);
  gaugeTime.Show(false);
  GoodsUnit.Show(false);
  for (std::size_t i = 0; i < listCardDispatchUnit.size(); ++i) {
    // ParentSlot and Index must be in place before ShowMission() calls SetData(), which picks the
    // card type by Index.
    listCardDispatchUnit[i]->ParentSlot = this;
    listCardDispatchUnit[i]->Index = static_cast<int>(i);
    listCardDispatchUnit[i]->Init();
  }
}

// No Dispatch means that the slot has not been opened. EndTime matters only for a mission under
// way, and one that ends exactly now still counts as DISPATCHING, because the comparison is
// strict.
UICardDispatchListSlot::eState UICardDispatchListSlot::GetState() const {
  if (!_dispatchData) return eState::CLOSE;
  if (!_dispatchData->IsUnderWay()) return eState::OPEN;
  return _dispatchData->EndTime < GameSupport::GetCurrentServerTime() ? eState::COMPLETE : eState::DISPATCHING;
}

// The slots open one after the other.
void UICardDispatchListSlot::ShowLocked() {
  const GameTable::CardDispatchSlot::Param& slot = *_tableSlotParam;
  goLock->SwitchOn(true);
  lblLockLv.Show(true);
  FLocalizeString::SetLabel(lblLockLv, +eTEXTID::RANK_TXT_NOW_LV, {slot.NeedRank});
  GoodsUnit.Show(true);
  GoodsUnit->InitGoodsUnit(static_cast<eGOODSTYPE>(slot.OpenGoods), slot.OpenValue, false, false);
  // Slot 3 gets its button only if slot 2 has a Dispatch; slot 1 has none before it and gets the
  // button regardless.
  btnOpen.Show(slot.Index <= 1 || FirstRecord(GameInfo::Instance().Dispatches(),
                                              [&](const Dispatch& each) { return each.TableID == slot.Index - 1; }));
}

void UICardDispatchListSlot::ShowMission(bool isChange) {
  constexpr float kMinute = 60;
  const GameTable::CardDispatchMission::Param& mission = *_tableMissionParam;
  itemSlot.Show(true);
  itemSlot->ParentGO = &object();
  itemSlot->UpdateSlot(mission);
  lblMissionName.Show(true);
  FLocalizeString::SetLabel(lblMissionName, mission.Name);
  sprDifficulty.Show(true);
  sprDifficulty->sprite = FLocalizeString::Filled("icondifficulty_{0:D2}", {mission.Grade});
  goDispatchCondition->SwitchOn(isChange && mission.NeedURCnt > 0);
  FLocalizeString::SetLabel(lblDispatchCondition, FLocalizeString::Filled("UR x{0}", {mission.NeedURCnt}));

  // Gives the units the mission without a card first, so that their types are known. A type below
  // 1 means that the mission has no such place, and the unit stays hidden as Init() left it; the
  // others are shown empty and counted. The cards follow in a second pass.
  for (const Part<UICardDispatchUnit>& unit : listCardDispatchUnit) {
    unit->SetData(nullptr, _dispatchData, isChange);
    if (unit->CardType() < 1) continue;
    unit->Refresh();
    ++_openUnitCount;
  }
  for (const Card& card : _dispatchData->UsingCardData) {
    // PosSlot serves as an index below, so a value outside the list is skipped.
    if (card->PosSlot < 0 || card->PosSlot >= static_cast<int>(listCardDispatchUnit.size())) continue;
    const Part<UICardDispatchUnit>& unit = listCardDispatchUnit[card->PosSlot];
    unit->SetData(card, _dispatchData, isChange);
    unit->Refresh();
  }
  // Comes after the count above, on which the colour depends through IsAutoEnable(). mission.Time
  // is in minutes: 90 becomes 5400 seconds. For a mission under way ShowTimeLeft() then replaces
  // this text.
  FLocalizeString::SetLabel(lblTime, IsAutoEnable() ? +eTEXTID::GRAY_TEXT_COLOR : +eTEXTID::WHITE_TEXT_COLOR,
                            {GameSupport::GetFacilityTimeString(static_cast<float>(mission.Time) * kMinute)});
}

void UICardDispatchListSlot::OnFrame() {
  if (_state == eState::DISPATCHING && _tableMissionParam) ShowTimeLeft();
}

void UICardDispatchListSlot::ShowTimeLeft() {
  const TimeSpan left = _dispatchData->EndTime - GameSupport::GetCurrentServerTime();
  // The same test as in GetState(), so the refill finds COMPLETE and does not call this method
  // again.
  if (left.ticks < 0) return SelfUpdate();
  // At least 1, because the gauge divides by it.
  const int minutes = std::max(_tableMissionParam->Time, 1);
  gaugeTime.Show(true);
  // The share of the time that is gone: with 120 minutes in all and 30 left, 1 - 30 / 120 = 0.75.
  gaugeTime->InitGaugeUnit(1 - static_cast<float>(left.TotalMinutes() / minutes));
  // Uses the total hours, so a day and two hours left reads 26:00:00.
  FLocalizeString::SetLabel(lblTime, +eTEXTID::GREEN_TEXT_COLOR,
                            {FLocalizeString::Filled("{0:D2}:{1:D2}:{2:D2}", {static_cast<int>(left.TotalHours()),
                                                                              left.minutes(), left.seconds()})});
}

// ---- Its cards

bool UICardDispatchListSlot::IsAutoEnable() const {
  return _dispatchData && static_cast<int>(_dispatchData->UsingCardData.size()) < _openUnitCount;
}

// Needs _dispatchData; IsNeedSupport_UR() makes sure of it by testing _tableMissionParam first.
int UICardDispatchListSlot::CountOfUR() const {
  return static_cast<int>(std::ranges::count_if(_dispatchData->UsingCardData, [](const Card& card) {
    return card->TableData && card->TableData->Grade == kURGrade;
  }));
}

bool UICardDispatchListSlot::IsNeedSupport_UR() const {
  return _tableMissionParam && CountOfUR() < _tableMissionParam->NeedURCnt;
}

// Fills the empty places: with the rarest cards as long as the mission asks for some, then with the least rare ones.
void UICardDispatchListSlot::OnClick_Auto() {
  const auto grade = [](const Card& card) { return card->TableData->Grade; };
  if (!_tableMissionParam || !IsAutoEnable()) return;
  if (_dispatchData->CardsFor(+eCARDTYPE::ALL).empty()) return Toast(kFillPlaces);
  std::vector<UICardDispatchUnit*> empty;
  for (const Part<UICardDispatchUnit>& unit : listCardDispatchUnit)
    if (unit->IsActive() && unit->IsEmpty()) empty.push_back(unit.get());
  // Places for one type have fewer cards to choose from, so they pick first. Otherwise a place for
  // all types could take the last card that fits them.
  std::ranges::stable_sort(empty, {}, &UICardDispatchUnit::CardType);  // those for all types last

  for (const UICardDispatchUnit* unit : empty) {
    // Fetched again for each place, since the card placed in the round before has changed what is
    // free.
    const RecordList<CardData> cards = _dispatchData->CardsFor(unit->CardType());
    if (cards.empty()) continue;
    // Decided place by place. If one UR is needed and the first place gets a grade 4 card, the
    // next takes the lowest grade; if the best card there was grade 3, the next place tries the
    // highest again.
    const Card& card =
        IsNeedSupport_UR() ? *std::ranges::max_element(cards, {}, grade) : *std::ranges::min_element(cards, {}, grade);
    card->SetPos(_dispatchData->TableID, +eContentsPosKind::DISPATCH, unit->Index);
    // Takes the new card into UsingCardData, from which IsNeedSupport_UR() decides the next round.
    _dispatchData->RefreshData();
  }
  SelfUpdate();
  // Goes before the free places, so that the missing UR is what the player hears of when both
  // apply.
  if (IsNeedSupport_UR()) return Toast(kNeedsUR);
  if (IsAutoEnable()) Toast(kFillPlaces);
}

// ---- What a tap does. Every reply has changed the account before it comes here.

void UICardDispatchListSlot::OnClick_Open() {
  constexpr int kRankTooLow = 3205, kOpenIt = 3204;
  if (!_tableSlotParam) return;
  const GameTable::CardDispatchSlot::Param& slot = *_tableSlotParam;
  const auto goods = static_cast<eGOODSTYPE>(slot.OpenGoods);
  if (GameInfo::Instance().UserData().Level < slot.NeedRank) return Toast(kRankTooLow);
  if (!GameSupport::IsCheckGoods(goods, slot.OpenValue)) return;
  MessagePopup::CYN(eTEXTID::TITLE_BUY, kOpenIt, eTEXTID::YES, eTEXTID::NO, goods, slot.OpenValue,
                    Bound(this, [this, id = slot.Index] {
                      // The id was copied when the question was asked, so a refill of the row in
                      // the meantime does not change which slot is opened.
                      GameInfo::Instance().Send_ReqDispatchOpen(
                          id, Bound(this, &UICardDispatchListSlot::OnNetAckDispatchOpen));
                    }));
}

void UICardDispatchListSlot::OnNetAckDispatchOpen(int, const PktMsgType*) {
  // Renews the whole panel, since opening this slot can bring the button to the next one. This
  // comes before the effect because a refill hides goOpenEffect in Reset().
  RenewLobby({"TopPanel", "CardDispatchPanel"});
  Run(CoOpenDirection(), "CoOpenDirection");
}

Routine UICardDispatchListSlot::CoOpenDirection() {
  goOpenEffect->SwitchOn(true);
  twAlphaOpen->Restart();
  co_yield Seconds(twAlphaOpen->duration);
  goOpenEffect->SwitchOn(false);
}

void UICardDispatchListSlot::OnClick_Change() {
  constexpr int kExchangeIt = 3206;
  // OPEN also implies that _tableSlotParam and _dispatchData are set, so they are used unchecked
  // below.
  if (_state != eState::OPEN) return;
  const auto goods = static_cast<eGOODSTYPE>(_tableSlotParam->ChangeGoods);
  const int price = _tableSlotParam->ChangeValue;
  if (!GameSupport::IsCheckGoods(goods, price)) return;
  MessagePopup::CYN(eTEXTID::TITLE_BUY, kExchangeIt, eTEXTID::YES, eTEXTID::NO, goods, price,
                    Bound(this, [this, id = _dispatchData->TableID] {
                      // The callback holds the Dispatch itself, because a refill can replace
                      // _dispatchData before the reply arrives.
                      GameInfo::Instance().Send_ReqDispatchChange(
                          id, Bound(this, [dispatch = _dispatchData](int, const PktMsgType*) {
                            constexpr int kExchanged = 3209;
                            // The cards were placed for the mission that is now gone. They are
                            // freed before the renewal, so that the row shows empty places.
                            dispatch->ReleaseCards();
                            Toast(kExchanged);
                            RenewLobby({"TopPanel", "CardDispatchPanel"});
                          }));
                    }));
}

void UICardDispatchListSlot::OnClick_Confirm() {
  constexpr int kNoCards = 1037;
  if (_state != eState::OPEN || !_tableMissionParam) return;
  // A copy, so that the sorting below leaves the Dispatch's own list as it is.
  RecordList<CardData> cards = _dispatchData->UsingCardData;
  if (cards.empty()) return Toast(kNoCards);
  if (IsAutoEnable()) return Toast(kFillPlaces);
  if (IsNeedSupport_UR()) return Toast(kNeedsUR);
  // The ids go out in the order of the places: cards at PosSlot 2, 0 and 1 are sent as those at 0,
  // 1 and 2.
  std::ranges::stable_sort(cards, {}, &CardData::PosSlot);
  std::vector<std::int64_t> uids;
  for (const Card& card : cards) uids.push_back(card->CardUID);
  GameInfo::Instance().Send_ReqDispatchOper(_dispatchData->TableID, uids,
                                            Bound(this, &UICardDispatchListSlot::OnNetAckDispatchOper));
}

void UICardDispatchListSlot::OnNetAckDispatchOper(int, const PktMsgType* reply) {
  std::vector<std::uint64_t> cards;
  // With a reply of another type the list stays empty, and PlayVoice() ends without a sound.
  if (const auto* started = dynamic_cast<const PktInfoDispatchOperAck*>(reply))
    for (const auto& piece : started->cards_.infos_) cards.push_back(piece.uid_);
  RenewLobby({"TopPanel"});
  SelfUpdate();
  Run(PlayVoice(cards, eVOICESUPPORTER::DispatchStart, 0), "PlayVoice");
}

void UICardDispatchListSlot::OnClick_Cancel() {
  constexpr int kStopIt = 3055;
  // Stopping and collecting send the same request. If the mission ends while the question is open,
  // operEndFlag_ in the reply makes it a completed one.
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, kStopIt, Bound(this, &UICardDispatchListSlot::OnClick_Complete));
}

// The server says whether the mission was over. Its reply brings the slot's next one, so this one is kept for the
// words.
void UICardDispatchListSlot::OnClick_Complete() {
  if (!_dispatchData || !_tableMissionParam) return;
  GameInfo::Instance().Send_ReqDispatchOperConfirm(
      _dispatchData->TableID, Bound(this, [this, mission = _tableMissionParam](int, const PktMsgType* reply) {
        OnNetAckDispatchOperConfirm(*mission, reply);
      }));
}

void UICardDispatchListSlot::OnNetAckDispatchOperConfirm(const GameTable::CardDispatchMission::Param& mission,
                                                         const PktMsgType* reply) {
  constexpr int kComplete = 1577, kIsComplete = 3207, kCalledOff = 3208;
  constexpr float kBehindTheFanfare = 0.5f;
  const auto* confirm = dynamic_cast<const PktInfoDispatchOperConfirmAck*>(reply);
  RenewLobby({"TopPanel"});
  // Afterwards the row may hold the next mission, so the name and the reward below come from the
  // parameter and not from _tableMissionParam.
  SelfUpdate();
  if (!confirm || !confirm->operEndFlag_) return Toast(kCalledOff);
  Run(PlayVoice(confirm->outCards_.uids_, eVOICESUPPORTER::DispatchComplete, kBehindTheFanfare), "PlayVoice");
  MessageRewardListPopup::RewardListMessage(Text(kComplete), Text(kIsComplete, {Text(mission.Name)}),
                                            {{mission.RewardType, mission.RewardIndex, mission.RewardValue}});
}

// One of the cards speaks for all; the commonest have no voice.
Routine UICardDispatchListSlot::PlayVoice(std::vector<std::uint64_t> cards, eVOICESUPPORTER kind, float delay) {
  // Grades up to 2 stay silent; 3 and above can be picked as the speaker.
  constexpr int kSilent = 2;
  std::vector<int> speakers;
  for (const std::uint64_t uid : cards) {
    const Card card = GameInfo::Instance().GetCardData(static_cast<std::int64_t>(uid));
    if (card && card->TableData && card->TableData->Grade > kSilent) speakers.push_back(card->TableID);
  }
  if (speakers.empty()) co_return;
  const int speaker = speakers[Random::Whole(0, static_cast<int>(speakers.size()))];
  // The speaker is settled before the wait; with a delay of 0 the voice starts without a pause.
  if (delay > 0) co_yield Seconds(delay);
  VoiceMgr::Instance().PlaySupporter(kind, speaker);
}
