/*
 * Lists the stories that an event's exchanges open, and plays one at a tap. The popup takes the
 * event from UIValue, and its list asks it for the number of stories and has it fill each slot. A
 * slot looks up the exchange its story hangs on and sets the lock, the title and the hint from
 * that row. The tap goes by the lock's visible state, so UpdateSlot has to run before OnClick_Slot
 * can tell open from closed.
 */
#include "game/data/GameTable_Events.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"

// A story, and the exchange that opens it: the reward must have been taken as often as it can be had.
class EventStoryValues : public FUnit {
  CLASS(EventStoryValues, FUnit)
 public:
  // Together with the event's ID these two pick out one exchange row; UpdateSlot compares all
  // three, so a change to either ties the story to another exchange.
  int ItemRewardStepIndex = 0, ItemIndexID = 0;  // EventExchangeReward's RewardStep and IndexID
  int ItemString = 0;                            // its title
  int ScenarioGroupID = 0;
};
DESCRIBE(EventStoryValues, ItemRewardStepIndex, ItemIndexID, ItemString, ScenarioGroupID)
REGISTER_CLASS(EventStoryValues)

class UIEventmodeExchangeStoryListSlot : public FSlot {
  CLASS(UIEventmodeExchangeStoryListSlot, FSlot)
 public:
  Part<TextLabel> knameLabel;
  Part<SceneObject> kLockObj;
  Part<TextLabel> kLockDescLabel;

  void UpdateSlot(int event, const EventStoryValues& story);
  void OnClick_Slot();

 private:
  // Set by UpdateSlot once the exchange row is found, and handed to ScenarioMgr at a tap on an
  // unlocked slot.
  int _scenarioGroupID = 0;
  std::string _opensWith;  // told at a tap
};
DESCRIBE(UIEventmodeExchangeStoryListSlot, knameLabel, kLockObj, kLockDescLabel)
OPERATIONS(UIEventmodeExchangeStoryListSlot, OnClick_Slot)
REGISTER_CLASS(UIEventmodeExchangeStoryListSlot)

// The stories of an event that exchanges open.
class UIEventmodeExchangeStoryPopup : public FComponent {
  CLASS(UIEventmodeExchangeStoryPopup, FComponent)
 public:
  Part<PushButton> kCloseBtn;
  Part<FList> _EventmodeExchangeStoryListInstance;
  std::vector<Part<EventStoryValues>> kEventStoryList;

  void OnCreated() override;
  // Without a visited event the ID becomes -1, which UpdateSlot then compares with the EventID of
  // the exchange rows.
  void InitComponent() override { _eventId = UIValue::Instance().GetValueOr(UIValue::EParamType::EventID, -1); }
  void Renewal(bool bChildren) override;
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  int _GetEventmodeExchangeStoryElementCount() { return static_cast<int>(kEventStoryList.size()); }
  void _UpdateEventmodeExchangeStoryListSlot(int index, UIEventmodeExchangeStoryListSlot& slot) {
    // The index comes from the list, which was given the size of kEventStoryList as its count, so
    // it isn't checked again.
    slot.UpdateSlot(_eventId, *kEventStoryList[static_cast<std::size_t>(index)]);
  }

  int _eventId = 0;
};
DESCRIBE(UIEventmodeExchangeStoryPopup, kCloseBtn, _EventmodeExchangeStoryListInstance, kEventStoryList)
OPERATIONS(UIEventmodeExchangeStoryPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIEventmodeExchangeStoryPopup)

void UIEventmodeExchangeStoryPopup::OnCreated() {
  Base::OnCreated();
  _EventmodeExchangeStoryListInstance->Shows(this,
                                             &UIEventmodeExchangeStoryPopup::_GetEventmodeExchangeStoryElementCount,
                                             &UIEventmodeExchangeStoryPopup::_UpdateEventmodeExchangeStoryListSlot);
  _EventmodeExchangeStoryListInstance->InitBottomFixing();
}

void UIEventmodeExchangeStoryPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _EventmodeExchangeStoryListInstance->UpdateList(true);
}

void UIEventmodeExchangeStoryListSlot::UpdateSlot(int event, const EventStoryValues& story) {
  constexpr int kOpensWith = 1516;
  // Locked until proven otherwise: if no exchange row fits, the return below leaves the lock on
  // and the texts as they were.
  kLockObj.Show(true);
  const GameTable::EventExchangeReward::Param* row =
      Tables::Game().FindEventExchangeReward([&](const GameTable::EventExchangeReward::Param& each) {
        return each.EventID == event && each.IndexID == story.ItemIndexID &&
               each.RewardStep == story.ItemRewardStepIndex;
      });
  if (!row) return;
  _scenarioGroupID = story.ScenarioGroupID;
  FLocalizeString::SetLabel(knameLabel, story.ItemString);
  const RewardData reward(row->ProductType, row->ProductIndex, row->ProductValue);
  _opensWith = Text(kOpensWith, {GameSupport::GetProductName(reward)});
  FLocalizeString::SetLabel(kLockDescLabel, _opensWith);
  // An ExchangeCnt of 0 keeps the story locked whatever is left. Otherwise it opens once no
  // exchange is left. ExchangesLeft takes the place counted from 0, so the row with IndexID 3 is
  // asked for as 2.
  kLockObj.Show(row->ExchangeCnt == 0 || ExchangesLeft(event, row->RewardStep, row->IndexID - 1) != 0);
}

// The event's panel and the top bar would cover the story.
void UIEventmodeExchangeStoryListSlot::OnClick_Slot() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  // The lock object itself is the state here; there is no separate flag that could differ from
  // what the player sees.
  if (kLockObj->Live()) return MessageToastPopup::Show(_opensWith);
  // Static, so that the callback below can still read the names after this method has returned,
  // without capturing them.
  static constexpr const char* kBehind[] = {"EventmodeExchangeMainPanel", "TopPanel"};
  for (const char* screen : kBehind) lobby->HideUI(screen, false);
  // The callback captures nothing of the slot, whose popup is hidden below, and asks for the lobby
  // anew because it may be gone by then.
  ScenarioMgr::Instance().Open(_scenarioGroupID, [] {
    if (LobbyUIManager* lobby = LobbyUIManager::Instance())
      for (const char* screen : kBehind) lobby->ShowUI(screen, false);
  });
  lobby->HideUI("EventmodeExchangeStoryPopup", true);
}
