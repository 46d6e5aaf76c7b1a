/*
 * Lists the events that can be visited and leads from a chosen one to its panel. The popup gathers
 * one record for each event from the account, and the list asks it for the number of slots and for
 * the filling of each. A click on a slot checks the event once more, closes the popup, leaves a
 * facility panel if one is in view, and stores the event's id in UIValue before the panel opens,
 * because that panel finds its event there.
 */
#include <algorithm>

#include "game/data/EventSetData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

// An event that runs, or whose prizes can still be taken.
class UIEventModeList_SlotSlot : public FSlot {
  CLASS(UIEventModeList_SlotSlot, FSlot)
 public:
  Part<TextLabel> kNameLabel, kstateLabel, kday;
  Part<TextureView> kBannerTex;

  void UpdateSlot(const std::shared_ptr<EventSetData>& event);
  void OnClick_Slot();
  void GoToEventPanel();

 private:
  // Kept from UpdateSlot for the click, which may come long after the slot was drawn.
  std::shared_ptr<EventSetData> _eventsetdata;
};
DESCRIBE(UIEventModeList_SlotSlot, kNameLabel, kstateLabel, kday, kBannerTex)
OPERATIONS(UIEventModeList_SlotSlot, OnClick_Slot)
REGISTER_CLASS(UIEventModeList_SlotSlot)

// The events that can be visited now.
class UIEventModePopup : public FComponent {
  CLASS(UIEventModePopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel;
  Part<PushButton> kCloseBtn;
  Part<FList> _EventModeSetListInstance;

  void OnCreated() override;
  void InitComponent() override;
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  int _GetEventSetElementCount() { return static_cast<int>(m_eventSetDatas.size()); }
  // The index has to be below the count given above; there is no check here.
  void _UpdateEventSetListSlot(int index, UIEventModeList_SlotSlot& slot) { slot.UpdateSlot(m_eventSetDatas[index]); }

  std::vector<std::shared_ptr<EventSetData>> m_eventSetDatas;
};
DESCRIBE(UIEventModePopup, kTitleLabel, kCloseBtn, _EventModeSetListInstance)
OPERATIONS(UIEventModePopup, OnClick_CloseBtn)
REGISTER_CLASS(UIEventModePopup)

void UIEventModePopup::OnCreated() {
  Base::OnCreated();
  // The list gets its size and contents through these two callbacks, so m_eventSetDatas has to be
  // filled before UpdateList is called.
  _EventModeSetListInstance->Shows(this, &UIEventModePopup::_GetEventSetElementCount,
                                   &UIEventModePopup::_UpdateEventSetListSlot);
}

void UIEventModePopup::InitComponent() {
  m_eventSetDatas.clear();
  for (const std::shared_ptr<EventSetData>& event : GameInfo::Instance().EventSetDataList()) {
    // The account can hold several records with the same TableID, one for each reward step. The
    // first one found stands for the event, so three steps of one event still give one slot.
    const bool listed =
        std::ranges::any_of(m_eventSetDatas, [&](const auto& each) { return each->TableID == event->TableID; });
    // This is stricter than IsEventOpen, which also lets state 0 pass.
    if (!listed && GameSupport::GetJoinEventState(event->TableID) > 0) m_eventSetDatas.push_back(event);
  }
  _EventModeSetListInstance->UpdateList(true);
}

void UIEventModeList_SlotSlot::UpdateSlot(const std::shared_ptr<EventSetData>& event) {
  constexpr int kRunning = 1310, kPrizesOnly = 1311;
  _eventsetdata = event;
  // The state is asked afresh, since it may have changed after the popup built its list. An event
  // that is then neither playing nor giving out prizes gets a slot with its banner and labels
  // hidden.
  const int state = GameSupport::GetJoinEventState(event->TableID);
  const bool playing = state == +eEventState::EventPlaying, listed = playing || state == +eEventState::EventOnlyReward;
  // ShowBanner is called only for a listed event, and its result decides whether the picture is
  // visible.
  kBannerTex.Show(listed &&
                  ShowBanner(*kBannerTex, playing ? eBannerType::EVENT_BANNER_NOW : eBannerType::EVENT_BANNER_PAST,
                             event->TableID));
  kNameLabel.Show(listed);
  kstateLabel.Show(listed);
  kday.Show(listed);
  if (!listed || !event->TableData) return;
  FLocalizeString::SetLabel(kNameLabel, event->TableData->Name);
  FLocalizeString::SetLabel(kstateLabel, playing ? kRunning : kPrizesOnly);
  ShowEventEnd(*kday, *event->TableData);
}

void UIEventModeList_SlotSlot::OnClick_Slot() {
  // IsEventOpen comes last because it may show a toast; a slot without an event or table row does
  // nothing at all.
  if (!_eventsetdata || !_eventsetdata->TableData || !IsEventOpen(_eventsetdata->TableID)) return;
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  lobby->HideUI("EventModePopup", true);
  // The panel type is read once, so that the decision and the name of the panel to hide agree.
  const ePANELTYPE panel = lobby->PanelType();
  if (panel != ePANELTYPE::FACILITY && panel != ePANELTYPE::FACILITYITEM) return GoToEventPanel();
  lobby->HideUI(panel == ePANELTYPE::FACILITY ? "FacilityPanel" : "FacilityItemPanel", true);
  // From a facility the way leads through the door popup. Its callback first moves back to the
  // lobby and then opens the event's panel, so that the panel opens in the lobby and not in the
  // facility.
  LobbyDoorPopup::Show(Bound(this,
                             [this] {
                               Lobby::Instance().MoveToLobby();
                               GoToEventPanel();
                             }),
                       true);
}

void UIEventModeList_SlotSlot::GoToEventPanel() {
  // The callers have to make sure that _eventsetdata and its TableData exist; OnClick_Slot does
  // so.
  UIValue::Instance().SetValue(UIValue::EParamType::EventID, _eventsetdata->TableData->EventID);
  // Just these two kinds have a panel here. For any other kind the id is stored but nothing opens.
  const auto kind = static_cast<eEventRewardKind>(_eventsetdata->TableData->EventType);
  if (kind == eEventRewardKind::RESET_LOTTERY) OpenPanel(ePANELTYPE::EVENT_STORY_MAIN);
  if (kind == eEventRewardKind::EXCHANGE) OpenPanel(ePANELTYPE::EVENT_CHANGE_MAIN);
}
