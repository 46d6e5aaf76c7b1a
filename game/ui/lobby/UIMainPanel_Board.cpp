/*
 * Slides the facility menu and the notice board in and out, fills the board's lists, and switches
 * the choice of backgrounds and the view without bars. When one of menu and board is called while
 * the other is out, PlayAnimQue sends the other away first. ShowFacilityMenu and OnClick_NoticeBtn
 * return while a clip plays, and otherwise halt a queued slide before starting their own. The
 * lists ask for a count and then for each row, which come from NotificationManager or GameInfo.
 */
#include "game/data/UserBuffEffectData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/WidgetExtensions.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/MainNoticeSlots.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIBackgroundChangeListSlot.h"
#include "game/ui/lobby/UIMainPanel.h"

// Tab numbers of kNoticeTab; OnTabkNoticeSelect takes the first and the last as its valid range.
enum NoticeTab { kNews, kBuffs, kAtWork };

// ---- The facility menu and the notice board: one goes out before the other comes in

Routine UIMainPanel::PlayAnimQue(Ref<SceneObject> activeObj, int NowPlayAniNum, int BeforePlayAniNum) {
  constexpr float kBetween = 0.1f;
  if (BeforePlayAniNum != 0) {
    const float before = PlayAnimtion(BeforePlayAniNum);
    // PlayAnimtion gives the clip's length in seconds: after a clip of 0.3 the wait is 0.4, so the
    // slides don't overlap.
    co_yield Seconds(before + kBetween);
  }
  PlayAnimtion(NowPlayAniNum);
  // Switched on only now, so that the menu doesn't show while the board is still going out.
  if (activeObj) activeObj->SwitchOn(true);
}

void UIMainPanel::StopCoroutineAni() {
  Halt(playAnimQue);
  playAnimQue = {};
}

void UIMainPanel::OnClick_MenuBtn() {
  if (!_bmenufacility) return;
  // Both must be on. While the board makes way, the close sprite is on but kFacility isn't yet, so
  // a press goes to ShowFacilityMenu: ignored during the clip, it halts the queue in the 0.1 s
  // after it and brings the menu in at once.
  if (kFacility->Live() && kMenuSpr_close && kMenuSpr_close->object().Live())
    HideFacilityMenu();
  else
    ShowFacilityMenu();
}

void UIMainPanel::ShowFacilityMenu() {
  if (IsPlayAnimtion()) return;
  StopCoroutineAni();
  // Reads and clears the flag in one step: the board counts as shut from here on, though its clip
  // is only starting.
  if (std::exchange(_bnoticeopen, false)) {
    Run(PlayAnimQue(kFacility, kMenuIn, kBoardOut), playAnimQue);
  } else {
    PlayAnimtion(kMenuIn);
    kFacility->SwitchOn(true);
  }
  WidgetExtensions::SetActive(kMenuSpr_close, true);
}

void UIMainPanel::HideFacilityMenu() {
  if (!kFacility->Live() || IsPlayAnimtion()) return;
  PlayAnimtion(kMenuOut);
  // Until this delayed call runs, kFacility is still live and other methods take the menu for
  // open.
  Later("ActiveFacilityHide", 0.1f, &UIMainPanel::ActiveFacilityHide);
}

void UIMainPanel::ActiveFacilityHide() {
  kFacility->SwitchOn(false);
  WidgetExtensions::SetActive(kMenuSpr_close, false);
}

void UIMainPanel::OnClick_NoticeBtn() {
  if (IsPlayAnimtion()) return;
  StopCoroutineAni();
  if (_bnoticeopen)
    HideNotice();
  else
    ShowNotice();
}

void UIMainPanel::ShowNotice() {
  if (kFacility->Live()) {
    // The board has nothing to switch on, hence the empty Ref; the menu is switched off by the
    // delayed call below.
    Run(PlayAnimQue({}, kBoardIn, kMenuOut), playAnimQue);
    Later("ActiveFacilityHide", 0.1f, &UIMainPanel::ActiveFacilityHide);
  } else {
    PlayAnimtion(kBoardIn);
  }
  _bnoticeopen = true;
}

void UIMainPanel::HideNotice() {
  PlayAnimtion(kBoardOut);
  _bnoticeopen = false;
}

// Closes what is out first, and shows what is hidden.
bool UIMainPanel::IsBackButton() const {
  // The overridden method is const, yet a press has to close things, hence the cast.
  auto* self = const_cast<UIMainPanel*>(this);
  if (_buihide) {
    self->SetUIShow();
    return false;
  }
  // Taken before a clip is started below. With only the menu out, the first press closes it and
  // gives false; a later one, with the menu gone and no clip playing, gives true.
  bool leaves = !IsPlayAnimtion();
  if (kFacility->Live()) {
    self->HideFacilityMenu();
    leaves = false;
  }
  if (!_bnoticeopen) return leaves;
  self->HideNotice();
  return false;
}

// ---- The board

void UIMainPanel::OnUIOpen() {
  Base::OnUIOpen();
  constexpr float kAfterOpening = 0.2f;
  const NotificationManager& notices = NotificationManager::Instance();
  const bool opens = IsPlayAnimtion(kShow);
  // Lets the opening clip end before the board moves: an opening of 0.5 s makes a wait of 0.7 s.
  const float wait = GetOpenAniTime() + kAfterOpening;
  // With no finished facility and no news, a board left open is closed and a shut one stays shut.
  if (!notices.IsFailityComplete() && notices.NoticeBaseList().empty()) {
    if (!_bnoticeopen) return;
    if (opens)
      Later("HideNotice", wait, &UIMainPanel::HideNotice);
    else
      HideNotice();
    return;
  }
  // A finished facility goes before news when there are both.
  kNoticeTab->SetTab(notices.IsFailityComplete() ? kAtWork : kNews, SelectEvent::Code);
  if (_bnoticeopen) return;
  if (opens)
    Later("ShowNotice", wait, &UIMainPanel::ShowNotice);
  else
    ShowNotice();
}

bool UIMainPanel::OnTabkNoticeSelect(int nSelect, SelectEvent) {
  constexpr int kNothing = 1596;
  WidgetExtensions::SetActive(kNoneLabel, false);
  // A number outside the three tabs leaves the lists as they were, with the label already off.
  if (nSelect < kNews || nSelect > kAtWork) return true;
  WidgetExtensions::SetActive(_NoticeBaseListInstance, nSelect == kNews);
  WidgetExtensions::SetActive(_NoticeBuffListInstance, nSelect == kBuffs);
  WidgetExtensions::SetActive(_NoticeFacilityListInstance, nSelect == kAtWork);
  const int count = nSelect == kNews    ? _GetNoticeBaseElementCount()
                    : nSelect == kBuffs ? _GetNoticeBuffElementCount()
                                        : _GetNoticeFacilityElementCount();
  if (count > 0) return true;
  WidgetExtensions::SetActive(kNoneLabel, true);
  FLocalizeString::SetLabel(kNoneLabel, kNothing);
  return true;
}

template <class T>
static int Count(const std::vector<T>& list) {
  return static_cast<int>(list.size());
}

int UIMainPanel::_GetNoticeBaseElementCount() {
  return Count(NotificationManager::Instance().NoticeBaseList());
}
int UIMainPanel::_GetNoticeFacilityElementCount() {
  const NotificationManager& notices = NotificationManager::Instance();
  return Count(notices.NoticeFailityList()) + Count(notices.NoticeDispatchList());
}
int UIMainPanel::_GetNoticeBuffElementCount() {
  return GameInfo::Instance().UserBuffEffectData().BuffEffectDataList.empty() ? 0
                                                                              : GameSupport::GetActiveUserBuffEffect();
}
int UIMainPanel::_UpdateBackgroundCount() {
  return Count(GameInfo::Instance().UserLobbyThemeList());
}

void UIMainPanel::_UpdateNoticeBaseListSlot(int index, UIMainNoticeListSlot& slot) {
  slot.UpdateSlot(index, NotificationManager::Instance().NoticeBaseList()[index]);
}
void UIMainPanel::_UpdateNoticeFacilityListSlot(int index, UIMainNoticeFacilityListSlot& slot) {
  const NotificationManager& notices = NotificationManager::Instance();
  const int facilities = Count(notices.NoticeFailityList());
  // Splits the index in the order in which the count adds the lists. With 3 facilities and 2
  // dispatches, index 2 is the last facility and index 4 is dispatch 4 - 3 = 1.
  if (index < facilities)
    slot.UpdateSlot(index, notices.NoticeFailityList()[index]);
  else
    slot.UpdateSlot(index, notices.NoticeDispatchList()[index - facilities]);
}
void UIMainPanel::_UpdateNoticeBuffListSlot(int index, UIMainNoticeBuffListSlot& slot) {
  slot.UpdateSlot(GameInfo::Instance().UserBuffEffectData().BuffEffectDataList[index]);
}
void UIMainPanel::_UpdateBackgroundListSlot(int index, UIBackgroundChangeListSlot& slot) {
  slot.UpdateSlot(GameInfo::Instance().UserLobbyThemeList()[index]);
}

// ---- The lobby's background, and the lobby alone

void UIMainPanel::OnClick_BackgroundChange() {
  // The list is requested anew each time and the choice opens only with the answer, so a failed
  // request leaves it shut.
  if (!_IsBackgroundEnable)
    return GameInfo::Instance().Send_ReqUserLobbyThemeList(Bound(this, &UIMainPanel::OnNetUserLobbyThemeList));
  _IsBackgroundEnable = false;
  SetStateBackgroundChangBtn();
}

void UIMainPanel::OnNetUserLobbyThemeList(int result, const PktMsgType*) {
  if (result != 0) return;
  _IsBackgroundEnable = true;
  SetStateBackgroundChangBtn();
  _BackgroundList->UpdateList(true);
}

void UIMainPanel::SetStateBackgroundChangBtn() {
  kBackgruondChangeOn->SwitchOn(_IsBackgroundEnable);
  WidgetExtensions::SetActive(_BackgroundList, _IsBackgroundEnable);
  kBackgruondChangeOff->SwitchOn(!_IsBackgroundEnable && GameInfo::Instance().netFlag());  // only a server has others
}

void UIMainPanel::OnClick_UiHideBtn() {
  // Only hides; the way back is SetUIShow, which IsBackButton calls.
  if (!_buihide) SetUIHide();
}
void UIMainPanel::SetUIHide() {
  MoveBars(true);
}
void UIMainPanel::SetUIShow() {
  MoveBars(false);
}

void UIMainPanel::MoveBars(bool hide) {
  FComponent* top = ShownScreen("TopPanel");
  // Both panels must be still, or neither moves and _buihide keeps its value. Otherwise the flag
  // could disagree with what is on screen.
  if (!top || top->IsPlayAnimtion() || IsPlayAnimtion()) return;
  const int clip = hide ? kHide : kShow;
  top->PlayAnimtion(clip);
  PlayAnimtion(clip);
  _buihide = hide;
}
