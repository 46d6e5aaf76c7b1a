/*
 * Turns error numbers and notices sent by the server into popups, and picks what follows from the
 * error and the current scene: stay, start the title over, load the title scene or end the run.
 * The Recv methods take the packets, and NotiCommonErr clears away the waiting request before it
 * sorts the error. Popups hold the OnMsg methods as bound callbacks, so most ways out run once the
 * player has confirmed. OnMsg_TitleReset serves a title that is already showing, while
 * OnMsg_ToTitle also drops the requests and loads the title scene through MoveLobbyToTitle.
 */
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/battle/world/World.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/eVQNErrNum.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/framework/WaitPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/IAPManager.h"
#include "game/ui/title/TitleUIManager.h"

// Texts
constexpr int kConnectionLost = 3031, kToTitle = 3098, kOtherVersion = 3103, kUpdateTheGame = 3104,
              kClosesInHours = 3110, kClosesInMinutes = 3111, kClosesInSeconds = 3112, kLinkedElsewhere = 3142,
              kServerError = 3147, kMaintenanceBegan = 3151, kClosedForGood = 3152, kAllBooked = 6022;

// Takes a wide id because many server error numbers are text ids themselves, so callers pass
// either a constant from above or the raw error.
static std::string Text(std::uint64_t id, const TextArguments& arguments = {}) {
  return FLocalizeString::Instance().GetText(static_cast<int>(id), arguments);
}

static void Notice(eTEXTID title, const std::string& text, std::function<void()> ok = {}) {
  MessagePopup::OK(title, text, std::move(ok), true, false);
}

static bool InScene(AppMgr::eSceneType scene) {
  return AppMgr::Instance().SceneType == scene;
}

static void Quit() {
  Engine::Current().EndRun();
}

// Falls back to the number for an error without a known name, so the popup still has something to
// show.
static std::string MemberName(std::uint64_t error) {
  std::string name(NameOf(static_cast<eVQNErrNum>(error)));
  return name.empty() ? std::to_string(error) : name;
}

bool GameInfo::RecvNotiCommonErr(std::uint64_t error) {
  NotiCommonErr(error);
  return true;
}

// A case that returns leaves the next step to its popup. A case that breaks reaches the last line,
// which starts the title over without waiting for the button.
void GameInfo::NotiCommonErr(std::uint64_t error) {
  using enum eVQNErrNum;
  using enum eTEXTID;
  WaitPopup::Hide();
  // Has to be read before ClearProtocolData below, because it looks at the request at the front of
  // the queue to learn whether an in-app purchase failed.
  const bool credits =
      !_protocallist.empty() && _protocallist.front().PacketID == LobbyC2S::Common::ReqStorePurchaseInApp;
  if (credits) IAPManager::Instance().FailToUnLock();
  ClearProtocolData();
  StopTimeOut();

  auto toTitle = Bound(this, &GameInfo::OnMsg_ToTitle);
  auto number = static_cast<eVQNErrNum>(error);
  // Tests the flag and lowers it in one step. An error during a reconnect ends that attempt and
  // leads to the title whatever its number, and the next error goes through the switch again.
  if (std::exchange(_reconnect, false))
    return MessagePopup::MustOK(TITLE_NOTICE,
                                Text(number == SVR_USER_RELOGIN_ERR_NOT_FIND_INFO ? error : kConnectionLost), toTitle);

  bool inTitle = InScene(AppMgr::eSceneType::Title);
  auto startOver = Bound(this, &GameInfo::OnMsg_TitleReset);
  // Put on a line of its own under the message, so error 100050 adds a second line reading 100050.
  std::string code = "\n" + std::to_string(error);
  switch (number) {
    case SVR_DB_FUNC_ERR_ALREADY_EXIST_ACCOUNT_LINK:
      Notice(TITLE_NOTICE, Text(kLinkedElsewhere));
      break;  // the title starts over

    case SVR_DB_FUNC_ERR_ALREADY_EXIST_RELOCATE_USER:
    case SVR_DB_FUNC_ERR_ALREADY_EXIST_ID:
    case SVR_DB_FUNC_ERR_NOT_FIND_ID_FOR_INFO:
    case SVR_DB_FUNC_ERR_ALREADY_COMPLATE_RELOCATE_USER:
    case SVR_DB_FUNC_ERR_NOT_SAME_PASSWORD:
      // The texts for these errors lie 300,000 above the error number: a number of 100,005 would
      // look up text 400,005.
      return Notice(SERVERERROR, Text(300'000 + error));

    case SVR_DB_FUNC_ERR_NOT_ADD_OVER_RELOCATE_RESERVATION:
      // There is no lobby manager in some scenes, so the pointer is tested before the popup is
      // closed.
      if (LobbyUIManager* lobby = LobbyUIManager::Instance(); lobby && lobby->IsActiveUI("ServerIDPopup"))
        lobby->HideUI("ServerIDPopup");
      return Notice(TITLE_NOTICE, Text(kAllBooked));

    case SVR_COM_ERR_NOT_FIND_ACCOUNT_UUID:
      // Yes erases the stored account and logs in again through OnMsg_NewAccountYes, and no starts
      // the title over. Where new users are barred, the title shows its own popup instead and no
      // log-in is sent.
      if (!AppMgr::Instance().DisableCreateNewUser)
        return MessagePopup::YN(TITLE_NOTICE, 3097, Bound(this, &GameInfo::OnMsg_NewAccountYes), startOver);
      if (TitleUIManager* title = TitleUIManager::Instance()) title->ShowDisableCreateNewUserPopup(true);
      return;

    case SVR_USER_ERR_USER_SHIFT_SESSION_ABOUT_RECONNECT:
    case SVR_USER_ERR_EMPTY_USER_SHIFT_SESSION:
      // In the title a reset is enough. Elsewhere the text gains a line about going to the title,
      // and the button loads that scene.
      if (inTitle) return MessagePopup::MustOK(SERVERERROR, Text(error), startOver);
      return MessagePopup::MustOK(SERVERERROR, Text(error) + "\n" + Text(kToTitle), toTitle);

    case SVR_USER_LOGIN_ERR_NOT_INPUT_KEEP_ON_ID:
    case SVR_USER_LOGIN_ERR_NOT_INPUT_KEEP_ON_ACCOUNT_ID:
    case SVR_USER_LOGIN_ERR_INVALID_KEEP_ON_KIND:
    case SVR_USER_LOGIN_ERR_NOT_FIND_UUID_IN_KEEP_ON:
      // Put back to DEFAULT so the refused attempt leaves no account type behind.
      UsedAccountTypeInGetLink = eAccountType::DEFAULT;
      return Notice(SERVERERROR, Text(error) + code);

    case SVR_USER_RELOGIN_ERR_NOT_FIND_INFO:
      return MessagePopup::MustOK(TITLE_NOTICE, Text(error), toTitle);

    case SVR_STOR_PUC_ERR_NOT_DURING_SEASON_SALE:
    case SVR_STOR_PUC_ERR_NOT_OVER_CYCLEMINUTE:
    case SVR_STOR_PUC_ERR_ALREADY_OVER_LIMIT_COUNT:
    case SVR_STOR_INAPP_ERR_NOT_EXIST_RECEIPT:
    case SVR_STOR_INAPP_ERR_ALREADY_USE_RECEIPT_INFO:
    case SVR_STOR_INAPP_ERR_UNABLE_RECEIPT_VERIFY:
    case SVR_STOR_INAPP_ERR_CANCELED_APPROVAL:
      // The flag is captured by value because the button is pressed after this method has returned
      // and the queue has been cleared.
      return Notice(SERVERERROR, Text(error) + code, [credits] {  // wares for goods run out, too
        if (credits) IAPManager::Instance().ForgetPurchase();
      });

    case SVR_STOR_INAPP_ERR_NOT_SAME_PRODUCT_ID:
      IAPManager::Instance().IsBuying = false;
      return Notice(SERVERERROR, Text(error) + code);

    case SVR_STOR_INAPP_ERR_STEAM_INITTXN_FAILURE:
    case SVR_STOR_INAPP_ERR_STEAM_FINALIZETXN_FAILURE:
      IAPManager::Instance().IsBuying = false;
      // Shows the name of the enum member instead of a localized text, with the number below it.
      Notice(SERVERERROR, MemberName(error) + code);
      break;

    case COM_ERR_NOT_FIND_USER:
      return MessagePopup::MustOK(TITLE_NOTICE, Text(kConnectionLost), toTitle);
    case COM_ERR_FORCE_USER_KICK:
      // A kicked player gets no way back to the title: the popup's button ends the run.
      return MessagePopup::MustOK(TITLE_NOTICE, Text(kClosedForGood), Quit);

    case COM_ERR_NOT_FIND_CONDITION_ABOUT_TARGET:
      // The target of the action is gone, so the friend popup is renewed to match, but only in the
      // lobby scene.
      if (LobbyUIManager* lobby = LobbyUIManager::Instance(); lobby && InScene(AppMgr::eSceneType::Lobby))
        lobby->Renewal("FriendPopup");
      return Notice(SERVERERROR, Text(error) + code);

    default: {
      // Both ends of this range belong to it: 100,000 and 100,101 show their text and return, so
      // the title isn't reset. From 100,102 to 299,998 the text is looked up, and an empty one
      // gives way to the member name. Other numbers, such as 299,999, go straight to the member
      // name.
      if (error >= 100'000 && error <= 100'101) return Notice(TITLE_NOTICE, Text(error) + code);
      std::string text = error > 100'101 && error <= 299'998 ? Text(error) : std::string();
      Notice(SERVERERROR, (text.empty() ? MemberName(error) : text) + code);
    }
  }
  // Reached by the cases that break and by the end of the default case. Their notices carry no
  // callback, so the reset has to happen here.
  if (inTitle) OnMsg_TitleReset();
}

bool GameInfo::RecvNotiCheckVersionErr(const PktInfoVersion& pkt) {
  NotiCheckVersionErr(pkt);
  return true;
}

void GameInfo::NotiCheckVersionErr(const PktInfoVersion& pkt) {
  StopTimeOut();  // nobody answers the log-in any more
  bool inTitle = InScene(AppMgr::eSceneType::Title);
  const Config& config = AppMgr::Configuration();
  // The values fill the text in this order: main and sub version of this client, then main and sub
  // version from the packet.
  std::string text = Text(inTitle ? kUpdateTheGame : kOtherVersion,
                          {config.m_serverversionmain, config.m_serverversionsub, pkt.verMain_, pkt.verSub_});
  MessagePopup::MustOK(eTEXTID::SERVERERROR, text,
                       Bound(this, inTitle ? &GameInfo::OnMsg_TitleReset : &GameInfo::OnMsg_ToTitle));
}

// Clears the waiting popup, the request and the timeout as NotiCommonErr does, but stays in the
// scene and names the refused word.
bool GameInfo::RecvNotiEmbargoWordErr(const PktInfoStr& pkt) {
  WaitPopup::Hide();
  ClearProtocolData();
  StopTimeOut();
  Notice(eTEXTID::SERVERERROR, Text(kServerError, {pkt.str_}));
  return true;
}

// Zero means that maintenance has begun, and the popup's button ends the run. Other values give a
// toast in the largest unit that fits, rounded down: 7,199 seconds read as 1 hour, 3,599 as 59
// minutes and 59 as 59 seconds. The title ignores the notice altogether.
bool GameInfo::RecvNotiCloseServTime(std::uint32_t seconds) {
  if (InScene(AppMgr::eSceneType::Title)) return true;
  if (seconds == 0) {
    MessagePopup::MustOK(eTEXTID::TITLE_NOTICE, Text(kMaintenanceBegan), Quit);
    return true;
  }
  std::string text = seconds >= 3'600 ? Text(kClosesInHours, {seconds / 3'600})
                     : seconds >= 60  ? Text(kClosesInMinutes, {seconds / 60})
                                      : Text(kClosesInSeconds, {seconds});
  MessageToastPopup::Show(text, true);
  return true;
}

bool GameInfo::RecvNotiSvrReloadTableInfo(const PktInfoUserReflash& pkt) {
  SetPktInfoUserReflashData(pkt);
  return true;
}

void GameInfo::OnMsg_TitleReset() {
  if (NetMgr* manager = NETStatic::Mgr()) manager->DoDisConnectByActiveNet(false);
  if (TitleUIManager* title = TitleUIManager::Instance()) title->OnMsg_Exit();
}

// The requests are dropped before the connection, so none is left over for the next log-in.
void GameInfo::OnMsg_ToTitle() {
  ClearProtocolData();
  if (NetMgr* manager = NETStatic::Mgr()) manager->DoDisConnectByActiveNet(false);
  MoveLobbyToTitle();
}

// Shared by the return to the title and by quitting. Offline there is nothing to release.
void GameInfo::ReleaseConnections() {
  if (NetMgr* manager = NETStatic::Mgr(); manager && netFlag())
    manager->DoRelease(NetMgr::eConnectKind::DISCONNECT_LOGOUT);
}

void GameInfo::MoveLobbyToTitle() {
  ReleaseConnections();
  // Both values are stored before ShowUI and LoadScene, so they are in place for whatever reads
  // them while loading.
  UIValue::Instance().SetValue(UIValue::EParamType::LoadingType, 3);
  UIValue::Instance().SetValue(UIValue::EParamType::LoadingStage, -1);
  FManager* screens = GameUIManager::Instance();
  // The loading popup belongs to the manager of the current scene: the lobby's for lobby and
  // title, the battle's for the others. If that manager is null, the scene loads without the
  // popup.
  if (InScene(AppMgr::eSceneType::Lobby) || InScene(AppMgr::eSceneType::Title)) screens = LobbyUIManager::Instance();
  if (screens) screens->ShowUI("LoadingPopup", false);
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Title, "Title");
}

void GameInfo::OnMsg_NewAccountYes() {
  // With the key gone, StoredAccount yields 0 and the log-in goes out without an account, unless a
  // network test supplies one. The callback of the earlier log-in is used again.
  Preferences::Erase("User_AccountUUID");
  Send_ReqLogin(GetCallBackList("Send_ReqLogin", false));
}

void GameInfo::OnMsg_ShowResult() {
  World::Instance().ShowResultUI();
}

void GameInfo::OnQuitting() {
  // Goes before the base class shuts down, while the network manager can still be asked for.
  ReleaseConnections();
  Base::OnQuitting();
}
