/*
 * Runs the lobby's main screen from its creation through each frame. Outside the tutorial,
 * InitComponent starts a chain of server requests, by way of the login bonus, a waiting purchase
 * or neither, and the callbacks carry it on to the push token. Renewal brings buttons and lists in
 * line with the game's data, while OnFrame repeats what depends on time about once a second. The
 * offer's end, the time left and the pass's record stay in members between these calls, so a
 * countdown can be redrawn without looking the offer up again.
 */
#include "game/ui/lobby/UIMainPanel.h"

#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/services/Preferences.h"
#include "engine/ui/LayoutGrid.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserMonthlyData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/WidgetExtensions.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/MainNoticeSlots.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/StoryAhead.h"
#include "game/ui/lobby/UIBackgroundChangeListSlot.h"
#include "game/ui/title/IAPManager.h"
#include "game/ui/title/LocalPushNotificationManager.h"

REGISTER_CLASS(UIMainPanel)

using eServiceType = Config::eServiceType;

void UIMainPanel::Plan(ScreenPlan& plan) const {
  // The order fixes the numbers by which PlayAnimtion picks a clip, and the enum Clip follows it:
  // "menu-out" is fourth here and kMenuOut is 3. Moving a name in one place alone would play the
  // wrong clip.
  plan.FullScreen().Clips({"open", "close", "menu-in", "menu-out", "board-in", "board-out"});
  plan.Cell("_NoticeBaseListInstance", "UIMainNoticeListSlot");
  plan.Cell("_NoticeFacilityListInstance", "UIMainNoticeFacilityListSlot");
  plan.Cell("_NoticeBuffListInstance", "UIMainNoticeBuffListSlot");
  plan.Cell("_BackgroundList", "UIBackgroundChangeListSlot");
}

void UIMainPanel::OnCreated() {
  Base::OnCreated();
  // Each list gets one method that counts its rows and one that fills a row by index, so
  // UpdateList needs no data when the source has changed.
  _NoticeBaseListInstance->Shows(this, &UIMainPanel::_GetNoticeBaseElementCount,
                                 &UIMainPanel::_UpdateNoticeBaseListSlot);
  _NoticeFacilityListInstance->Shows(this, &UIMainPanel::_GetNoticeFacilityElementCount,
                                     &UIMainPanel::_UpdateNoticeFacilityListSlot);
  _NoticeBuffListInstance->Shows(this, &UIMainPanel::_GetNoticeBuffElementCount,
                                 &UIMainPanel::_UpdateNoticeBuffListSlot);
  _BackgroundList->Shows(this, &UIMainPanel::_UpdateBackgroundCount, &UIMainPanel::_UpdateBackgroundListSlot);
  kNoticeTab->EventCallBack = Bound(this, &UIMainPanel::OnTabkNoticeSelect);
  NotificationManager::Instance().TakeMarks(object());
}

void UIMainPanel::OnDisabled() {
  // OnUIOpen may have delayed these two until the opening clip is over. Dropping them by the same
  // names keeps the board from moving on a screen disabled in the meantime.
  for (const char* call : {"ShowNotice", "HideNotice"}) DropCalls(call);
  Base::OnDisabled();
}

// ---- Whenever the player arrives

// The cameras of heroines and weapons rest here.
template <class View>
static void HideView() {
  if (View::HasInstance()) View::Instance().object().SwitchOn(false);
}

// Supporters' missions need a server: without their button the menu of facilities is shorter.
static void ShowDispatch(SceneObject& menu, bool online) {
  // Offline the plate loses the height of one button: 328 - 52 = 276.
  constexpr int kHeight = 328, kButton = 52;
  if (SceneObject* dispatch = menu.Child("Root4")) dispatch->SwitchOn(online);
  if (auto* plate = menu.Own<AtlasSprite>()) plate->height = online ? kHeight : kHeight - kButton;
}

void UIMainPanel::InitComponent() {
  WidgetExtensions::SetActive(kNoneLabel, false);
  kNoticeTab->SetTab(0, SelectEvent::Code);
  RefreshNotices();
  _bmenufacility = true;
  kFacility->SwitchOn(false);
  WidgetExtensions::SetActive(kMenuSpr_open, true);
  WidgetExtensions::SetActive(kMenuSpr_close, false);
  HideView<RenderTargetChar>();
  HideView<RenderTargetWeapon>();

  GameInfo& info = GameInfo::Instance();
  if (!GameSupport::IsTutorial()) {
    // With a bonus due, the community info waits for the answer and is requested after the popup.
    // The purchase check, the greeting and the web view belong to the other branch and are left
    // out this time.
    if (GameSupport::IsPossibleLoginBonus()) {
      info.Send_ReqReflashLoginBonus(Bound(this, &UIMainPanel::OnNetReflashLoginBonus));
    } else {
      constexpr int kServerMove = 6002, kServerMovePage = 3229;
      // True means that OnRestoreIAP goes on with the community info, so asking here too would
      // send the request twice.
      if (!ReceiptChackFlag()) SendReqCommunityInfoGet();
      const auto main = info.GetMainChar();
      // The main character is tested first, so Greetings is set only when there is someone to
      // speak. After that the old value is true and the greeting isn't repeated.
      if (main && !std::exchange(info.Greetings, true))
        VoiceMgr::Instance().PlayChar(eVOICECHAR::Greetings, main->TableID);
      GameSupport::OpenWebView_ServerRelocate(Text(kServerMove), Text(kServerMovePage));
    }
    SpecialBuyBtnCheck();
    SetMonthlyPack();
  }

  if (SceneObject* lastButton = kFacility ? kFacility->Child("Root5") : nullptr) lastButton->SwitchOn(true);
  if (kFacility) ShowDispatch(*kFacility, info.netFlag());
  _IsBackgroundEnable = false;
  SetStateBackgroundChangBtn();
  _BackgroundList->UpdateList(true);
  ShowWelcomeButtons();
}

void UIMainPanel::ShowWelcomeButtons() {
  const AppMgr& app = AppMgr::Instance();
  const bool japan = app.configData->m_ServiceType == eServiceType::Japan;
  const bool welcome = !japan && app.HasContentFlag(eContentType::USER_WELCOME);
  // Only the parent is switched on; the comeback button itself is switched off below in every
  // case.
  if (welcome && kUserComebackBtn && kUserComebackBtn->object().parent())
    kUserComebackBtn->object().parent()->SwitchOn(true);
  WidgetExtensions::SetActive(kUserWelcomeBtn, welcome);
  WidgetExtensions::SetActive(kUserComebackBtn, false);
  // Passes and contests of factions need a server.
  const bool online = GameInfo::Instance().netFlag();
  WidgetExtensions::SetActive(kInfluenceBtn, online && !japan && GameSupport::GetCurrentInfluenceMissionSet(true));
}

void UIMainPanel::OnNetReflashLoginBonus(int result, const PktMsgType*) {
  if (result != 0) return;
  NotificationManager::Instance().CheckNotification(NotificationManager::eTYPE::MAIL);  // it came as a letter
  EndCharInfoShowDailyLoginPopup();
}

void UIMainPanel::EndCharInfoShowDailyLoginPopup() {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->ShowDailyLoginPopup(true);
  SendReqCommunityInfoGet();
}

// ---- A purchase that the store confirmed, and the server hasn't seen yet

bool UIMainPanel::ReceiptChackFlag() {
  // With a purchase waiting, ShowReviewPopup is left to OnRestoreIAP. Otherwise it is called at
  // once, unless something is being bought right now.
  if (IAPManager::Instance().CreditWaiting(Bound(this, &UIMainPanel::OnRestoreIAP))) return true;
  if (!IAPManager::Instance().IsBuying) GameSupport::ShowReviewPopup();
  return false;
}

// The result isn't looked at: a purchase that failed doesn't hold back the community info that
// InitComponent left to this callback.
void UIMainPanel::OnRestoreIAP(int, const PktMsgType*) {
  GameSupport::ShowReviewPopup();
  SendReqCommunityInfoGet();
}

// ---- What is asked in the background, one after the other

void UIMainPanel::SendReqCommunityInfoGet() {
  GameInfo& info = GameInfo::Instance();
  if (info.netFlag()) info.Send_ReqCommunityInfoGet(Bound(this, &UIMainPanel::OnNetAckCommunityInfoGet));
}

void UIMainPanel::OnNetAckCommunityInfoGet(int result, const PktMsgType*) {
  // A failed answer ends the chain before the push token, whereas the next callback sends the
  // token whatever its own result.
  if (result == 0) GameInfo::Instance().Send_ReqUpdateGllaMission(Bound(this, &UIMainPanel::OnNetAckUpdateGllaMission));
}

void UIMainPanel::OnNetAckUpdateGllaMission(int, const PktMsgType*) {
  LocalPushNotificationManager::Instance().SendPushToken();
}

// ---- What it shows

void UIMainPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  const ServerData& server = info.ServerData();
  const bool campaign =
      FirstRecord(server.GuerrillaCampList,
                  [](const GuerrillaCampData& each) { return GameSupport::IsGuerrillaCampaign(each); }) ||
      FirstRecord(server.GuerrillaMissionList,
                  [](const GuerrillaMissionData& each) { return GameSupport::IsGuerrillaMission(each, false); });
  WidgetExtensions::SetActive(kCampaignBtn, campaign);
  FLocalizeString::SetLabel(kStoryAheadLb, StoryAhead());
  WidgetExtensions::SetActive(kPassBtn, info.netFlag() && GameSupport::GetActivePassMission() != 0);
  SpecialBuyBtnCheck();
  SetMonthlyPack();
  RefreshNotices();
  GridIcon->Arrange();
}

void UIMainPanel::RefreshNotices() {
  for (const Part<FList>* list : {&_NoticeBaseListInstance, &_NoticeFacilityListInstance, &_NoticeBuffListInstance})
    (*list)->UpdateList(true);
}

void UIMainPanel::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  // A press outside the interface closes the menu. HideFacilityMenu returns by itself when the
  // menu is shut or a clip is playing, so neither is tested here.
  if (input && _bmenufacility && input->GetButtonDown(eKeyKind::Select) && !input->IsOverUI()) HideFacilityMenu();

  // Seconds until the slow part below runs again; it starts at 0, so the first frame does the
  // work. From 1, frames of 0.4 s leave 0.6 and 0.2, and the third, at -0.2, goes through.
  _UpdateInterval -= Clock::FrameTime();
  if (_UpdateInterval > 0) return;
  _UpdateInterval = 1;
  TellWhetherProgressIsKept();
  // Less than one tick left makes it look for an offer again; otherwise the label alone is
  // refreshed, without reading Preferences and tables.
  if (_specialRemainTimeSpan.ticks < 1)
    SpecialBuyBtnCheck();
  else
    SetSpecialRemainTime();
  SetMonthlyPack();
}

// The disk may be full by now.
void UIMainPanel::TellWhetherProgressIsKept() {
  constexpr int kNothingIsKept = 936;
  // Only the change from kept to not kept is told, so a lasting failure gives one message and not
  // one each second. Once keeping works again, the next failure is told anew.
  const bool wasKept = std::exchange(_isKept, Preferences::Kept());
  if (wasKept && !_isKept) MessagePopup::OK(eTEXTID::TITLE_NOTICE, kNothingIsKept, {});
}

// The picture of a card that the offer brings.
static Texture* PictureOfOffer() {
  // Follows the banner to its store entry, then to a product and its card. A break on the way, or
  // a product that isn't a card, gives null.
  const auto banner = FirstRecord(GameInfo::Instance().ServerData().BannerList,
                                  [](const BannerData& each) { return each.BannerType == +eBannerType::SPECIAL_BUY; });
  const GameTable::Store::Param* store = banner ? Tables::Game().FindStore(banner->BannerTypeValue) : nullptr;
  if (!store) return nullptr;
  const GameTable::Random::Param* product = Tables::Game().FindRandom(store->ProductIndex);
  const GameTable::Card::Param* card =
      product && product->ProductType == +eREWARDTYPE::CARD ? Tables::Game().FindCard(product->ProductIndex) : nullptr;
  if (!card) return nullptr;
  return LoadIcon("Item/" + card->Icon + ".png");
}

void UIMainPanel::SpecialBuyBtnCheck() {
  const bool runs = GameSupport::SpecialBuyPopupWithRemainTime();
  kSpecialBuyBtn->SwitchOn(runs);
  if (!runs) return;
  long long ticks = 0;
  // The stored number is a moment in ticks, not a length: SetSpecialRemainTime subtracts the
  // present time from it.
  ToNumber(Preferences::GetText("SPECIAL_BUY_POPUP_REMAIN_TIME"), ticks);
  _specialRemainTime = {ticks};
  // Without a picture the texture already there stays.
  if (Texture* picture = PictureOfOffer()) kSpecialTex->texture = picture;
  SetSpecialRemainTime();
}

void UIMainPanel::SetSpecialRemainTime() {
  constexpr int kMinutesAndSeconds = 231;
  _specialRemainTimeSpan = _specialRemainTime - DateTime::Now();
  if (_specialRemainTimeSpan.ticks < 1) return SpecialBuyBtnCheck();  // which hides it
  FLocalizeString::SetLabel(kSpecialRemainTimeLb, kMinutesAndSeconds,
                            {_specialRemainTimeSpan.minutes(), _specialRemainTimeSpan.seconds()});
}

void UIMainPanel::SetMonthlyPack() {
  constexpr int kMonthlyPass = 2;
  if (!kMonthlyPackObj) return;
  const bool held = GameSupport::IsHaveMonthlyData(kMonthlyPass);
  kMonthlyPackObj->SwitchOn(held);
  // The record goes together with the pass, so a pass bought later is looked up afresh and doesn't
  // show the old end.
  if (!held) return _monthlyData.reset();
  const bool endsSoon = GameSupport::PremiumMonthlyDateFlag(kMonthlyPass);
  kMonthlyPackBuyObj->SwitchOn(endsSoon);
  kMonthlyPackNormalObj->SwitchOn(!endsSoon);
  // Looked up once and kept while the pass is held. If nothing is found, the label stays as it is
  // and the next call tries again.
  if (!_monthlyData) _monthlyData = GameInfo::Instance().UserMonthlyData().GetMonthlyDataWithStoreID(kMonthlyPass);
  if (!_monthlyData) return;
  FLocalizeString::SetLabel(
      kMonthlyPackEndTimeLabel,
      GameSupport::GetRemainTimeString(_monthlyData->MonthlyEndTime, GameSupport::GetCurrentServerTime()));
}
