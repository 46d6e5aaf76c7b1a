/*
 * Helpers that event screens share to reach an event and to show its state. IsEventOpen is asked
 * before a panel opens or an exchange is sent. VisitedEvent serves a panel that is already opening
 * and finds the event through UIValue's EventID, so that value has to be set beforehand. The other
 * functions look up the account's records or the tables, or hand a value to a popup through
 * UIValue; none keeps state here.
 */
#include "game/ui/missions/events/EventScreens.h"

#include "game/data/EventSetData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

static constexpr int kNoSuchEvent = 3054;

bool IsEventOpen(int event) {
  constexpr int kEventToCome = 3052;
  if (!GameInfo::Instance().GetEventSetData(event)) {
    Toast(kNoSuchEvent);
    return false;
  }
  const int state = GameSupport::GetJoinEventState(event);
  // Only negative states refuse. EventNotStart gets its own text, and any other negative state is
  // reported as over.
  if (state < 0) Toast(state == +eEventState::EventNotStart ? kEventToCome : Refusal::kEventIsOver);
  return state >= 0;
}

std::shared_ptr<EventSetData> VisitedEvent(FComponent& panel) {
  const int id = UIValue::Instance().GetValueOr(UIValue::EParamType::EventID, -1);
  if (auto event = GameInfo::Instance().GetEventSetData(id); event && event->TableData) return event;
  panel.Later("LeaveEvent", 0, [] {  // the panel is still opening
    using ePANELTYPE = LobbyUIManager::ePANELTYPE;
    LobbyUIManager* lobby = LobbyUIManager::Instance();
    // The check runs again because the lobby may have moved on before this deferred call. It
    // relies on the event panels lying between these two values in ePANELTYPE.
    if (!lobby || lobby->PanelType() < ePANELTYPE::EVENT_STORY_MAIN || lobby->PanelType() > ePANELTYPE::EVENT_MISSION)
      return;
    Toast(kNoSuchEvent);
    lobby->SetPanelType(ePANELTYPE::STORYMAIN);
  });
  return nullptr;
}

std::optional<int> ExchangesLeft(int event, int step, int place) {
  const auto progress = FirstRecord(GameInfo::Instance().EventSetDataList(), [=](const EventSetData& known) {
    return known.TableID == event && known.RewardStep == step;
  });
  // A negative place becomes a huge unsigned number here, so the single range check below rejects
  // it too.
  const auto index = static_cast<std::size_t>(place);
  if (!progress || index >= progress->RewardItemCount.size()) return std::nullopt;
  return progress->RewardItemCount[index];
}

void ShowEventEnd(TextLabel& label, const GameTable::EventSet::Param& event) {
  constexpr int kYear = 365;  // a text; days
  const int state = GameSupport::GetJoinEventState(event.EventID);
  // In any other state the label keeps the text it had.
  if (state != +eEventState::EventPlaying && state != +eEventState::EventOnlyReward) return;
  const std::string& end = state == +eEventState::EventPlaying ? event.PlayCloseTime : event.EndTime;
  const DateTime until = GameSupport::GetTimeWithString(end, true);
  // An end more than 365 days ahead counts as open-ended: 400 days gives an empty label, 30 days
  // gives the date.
  if (until > GameSupport::GetCurrentServerTime().AddDays(kYear)) return FLocalizeString::SetLabel(&label, "");
  FLocalizeString::SetLabel(&label, Phrase::kUntil, {GameSupport::GetEndTime(until)});
}

void ShowEventRules() {
  UIValue::Instance().SetValue(UIValue::EParamType::RulePopupType, +eRulePopupType::EVENT_RULE);
  OpenScreen("EventRulePopup");
}

Texture* ItemPicture(int item) {
  const GameTable::Item::Param* row = Tables::Game().FindItem(item);
  return row ? LoadIcon("Item/" + row->Icon) : nullptr;
}
