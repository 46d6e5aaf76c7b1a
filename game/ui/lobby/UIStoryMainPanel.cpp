/*
 * Draws the story menu and sends the player on to the panels behind its buttons. Renewal sets the
 * marks on the event and special buttons and works out how long the special mode stays closed.
 * That time lives in m_reOpenTotalSeconds: ShowReOpenTime draws it and keeps a timer going,
 * OnCheckRemainTime lowers it at each tick, and a tap on the special button reads it to choose
 * between the popup and an offer to pay with items. OnDisabled stops the timer, and it takes
 * another Renewal to start it again.
 */
#include "game/data/EventSetData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FGlobalTimer.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIButtonLock.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/StoryAhead.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using Param = UIValue::EParamType;

// From here a player goes to the stages of every kind. The special mode opens again after a while, or for an item.
class UIStoryMainPanel : public FComponent {
  CLASS(UIStoryMainPanel, FComponent)
 public:
  Part<UIButtonLock> kDairyBtn, kEventBtn, kSpecialBtn, kTimeAttackBtn;
  Part<SceneObject> kEventMark;
  Part<TextLabel> kSpecialTimeLabel;
  Part<SceneObject> kSpecialOff, kSpecialMark;
  Part<TextLabel> kStoryAheadLb;

  void OnDisabled() override;
  void Renewal(bool bChildren) override;

  void OnClick_MainStoryBtn();
  void OnClick_DairyBtn() { OpenPanel(ePANELTYPE::DAILY); }
  void OnClick_EventBtn();
  void OnClick_SpecialBtn();
  void OnClick_TimeAttackBtn();

 private:
  static bool IsCheckDoingEvent();
  static std::string GetStringReOpenTime(int seconds);
  void ShowReOpenTime();
  void StopTimer();
  void OnCheckRemainTime();
  void OfferReopening();
  void OnAckUseItemStageSpecial(int result, const PktMsgType* reply);
  void OnNetTimeAtkRankingList(int result, const PktMsgType* reply);

  // Seconds until the special mode opens. Above 1 it counts as closed, both for the marks and for
  // a tap.
  double m_reOpenTotalSeconds = 0;
  int m_reOpenTimerID = 0;  // 0: none runs
};
DESCRIBE(UIStoryMainPanel, kDairyBtn, kEventBtn, kSpecialBtn, kTimeAttackBtn, kEventMark, kSpecialTimeLabel,
         kSpecialOff, kSpecialMark, kStoryAheadLb)
OPERATIONS(UIStoryMainPanel, OnClick_MainStoryBtn, OnClick_DairyBtn, OnClick_EventBtn, OnClick_SpecialBtn,
           OnClick_TimeAttackBtn)
REGISTER_CLASS(UIStoryMainPanel)

void UIStoryMainPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kStoryAheadLb, StoryAhead());
  kEventMark->SwitchOn(!kEventBtn->IsCheckLock() && IsCheckDoingEvent());
  // A locked button shows neither the mark nor the closed sign, and no countdown is started for
  // it.
  if (kSpecialBtn->IsCheckLock()) {
    kSpecialMark->SwitchOn(false);
    kSpecialOff->SwitchOn(false);
    return;
  }
  m_reOpenTotalSeconds =
      GameSupport::GetRemainTime(GameInfo::Instance().UserData().LastPlaySpecialModeTime).TotalSeconds();
  ShowReOpenTime();
}

void UIStoryMainPanel::OnDisabled() {
  StopTimer();
  Base::OnDisabled();
}

void UIStoryMainPanel::OnClick_MainStoryBtn() {
  // UIStoryPanel::InitComponent reads StoryStageID to find its chapter, so the value has to be
  // there before the panel opens.
  UIValue::Instance().SetValue(Param::StoryStageID, GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_MAIN_STORY));
  OpenPanel(ePANELTYPE::STORY);
}

// ---- Events and time attack

static bool HasEvent(int leastState) {
  // True when at least one event has reached leastState. The states are compared as ordered
  // numbers, and an empty list gives false.
  const auto& events = GameInfo::Instance().EventSetDataList();
  return std::any_of(events.begin(), events.end(), [leastState](const auto& event) {
    return GameSupport::GetJoinEventState(event->TableID) >= leastState;
  });
}

bool UIStoryMainPanel::IsCheckDoingEvent() {
  return HasEvent(+eEventState::EventPlaying);
}

void UIStoryMainPanel::OnClick_EventBtn() {
  constexpr int kNoEvent = 3158;
  // A tap has its own threshold, 1, while the mark on the button asks for EventPlaying.
  if (!HasEvent(1)) return Toast(kNoEvent);
  if (_manager) _manager->ShowUI("EventModePopup", true);
}

void UIStoryMainPanel::OnClick_TimeAttackBtn() {
  GameInfo::Instance().Send_ReqTimeAtkRankingList(Bound(this, &UIStoryMainPanel::OnNetTimeAtkRankingList));
}

// UITimeAttackPanel takes its rankings from GameInfo, so they are requested first and the panel
// opens only on result 0.
void UIStoryMainPanel::OnNetTimeAtkRankingList(int result, const PktMsgType*) {
  if (result == 0) OpenPanel(ePANELTYPE::TIMEATTACK);
}

// ---- The special mode

std::string UIStoryMainPanel::GetStringReOpenTime(int seconds) {
  // Hours are not wrapped into days: 3725 seconds give 01 : 02 : 05, and 90000 give 25 : 00 : 00.
  return FLocalizeString::Filled("{0:D2} : {1:D2} : {2:D2}", {seconds / 3600, seconds % 3600 / 60, seconds % 60});
}

void UIStoryMainPanel::ShowReOpenTime() {
  const bool closed = m_reOpenTotalSeconds > 1;
  // The cast drops the fraction, and the lower bound of 0 keeps a time already past from showing
  // as negative.
  FLocalizeString::SetLabel(kSpecialTimeLabel,
                            GetStringReOpenTime(std::max(0, static_cast<int>(m_reOpenTotalSeconds))));
  kSpecialOff->SwitchOn(closed);
  kSpecialMark->SwitchOn(!closed);
  if (!closed) return StopTimer();
  // This runs at each tick and each unlocked Renewal. Without the check on the ID, timers would
  // pile up and the countdown would run too fast.
  if (m_reOpenTimerID == 0)
    m_reOpenTimerID = FGlobalTimer::Instance().AddTimer(1, Bound(this, &UIStoryMainPanel::OnCheckRemainTime), true);
}

void UIStoryMainPanel::StopTimer() {
  if (m_reOpenTimerID != 0) FGlobalTimer::Instance().RemoveTimer(m_reOpenTimerID);
  // Zero lets ShowReOpenTime add a timer later and makes a second stop do nothing.
  m_reOpenTimerID = 0;
}

void UIStoryMainPanel::OnCheckRemainTime() {
  m_reOpenTotalSeconds -= 1;
  ShowReOpenTime();
}

void UIStoryMainPanel::OnClick_SpecialBtn() {
  if (m_reOpenTotalSeconds > 1) return OfferReopening();
  UIValue::Instance().SetValue(Param::StageID, GameInfo::Instance().UserData().NextPlaySpecialModeTableID);
  if (_manager) _manager->ShowUI("SpecialModePopup", true);
}

void UIStoryMainPanel::OfferReopening() {
  constexpr int kTooFewItems = 3143, kUseItem = 3194;
  GameInfo& info = GameInfo::Instance();
  const int cost = Tables::Config().SpecialModeResetItemCnt;
  // The item is found by its type and subtype, so no item ID is fixed here.
  const GameTable::Item::Param* item = Tables::Game().FindItem([](const GameTable::Item::Param& row) {
    return row.Type == +eITEMTYPE::MATERIAL && row.SubType == +eITEMSUBTYPE::MATERIAL_SPECIAL_RESET;
  });
  if (!item || info.GetItemIDCount(item->ID) < cost) return Toast(kTooFewItems);
  // The count goes by the table ID, but the request needs the UID of the stack the player owns.
  const auto owned = info.GetItemData(item->ID);
  if (!owned) return;
  // The inner callback runs after this method has returned, so it holds uid and cost by value.
  MessagePopup::CYNItem(eTEXTID::OK, kUseItem, eTEXTID::OK, eTEXTID::CANCEL, item->ID, cost,
                        Bound(this, [this, uid = owned->ItemUID, cost] {
                          GameInfo::Instance().Send_ReqUseItem(
                              uid, cost, 0, Bound(this, &UIStoryMainPanel::OnAckUseItemStageSpecial));
                        }));
}

void UIStoryMainPanel::OnAckUseItemStageSpecial(int result, const PktMsgType*) {
  constexpr int kOpenAgain = 3195;
  // On failure the countdown simply goes on.
  if (result != 0) return;
  Toast(kOpenAgain);
  m_reOpenTotalSeconds = 0;
  Renewal(true);
}
