/*
 * Signs the player in to an outside service and asks the server for the account linked to it, or
 * opens the popup for a transfer code instead. The sign-in itself is left to the base class, which
 * hands its outcome to SocialLoginSuccess. That starts the timeout, sends the request and shows
 * the wait display. A good reply closes the popup and goes on through the title's OnClick_Start; a
 * timeout disconnects and shows a message.
 */
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/WaitPopup.h"
#include "game/ui/title/AccountSignIn.h"
#include "game/ui/title/TitleUIManager.h"

// In the title: brings back an account by a service that it was linked to, or by its transfer code.
class UIAccountConnectPopup : public AccountSignIn {
  CLASS(UIAccountConnectPopup, AccountSignIn)
 public:
  Part<SceneObject> kJapanOnlyObj, kGlobalObj, SteamObj;

  void OnClick_CodeBtn();
  void OnClick_CancelBtn() { OnClickClose(); }

  void InitComponent() override;

 protected:
  void SocialLogin(eAccountType type) override;
  void SocialLoginSuccess(eAccountType type, const std::string& linkid) override;

 private:
  void OnNetGetUserInfoFromAccountLink(int result, const PktMsgType* reply);
  void TimeOutCallback();
};
DESCRIBE(UIAccountConnectPopup, kJapanOnlyObj, kGlobalObj, SteamObj)
OPERATIONS(UIAccountConnectPopup, OnClick_CodeBtn, OnClick_CancelBtn)
REGISTER_CLASS(UIAccountConnectPopup)

void UIAccountConnectPopup::InitComponent() {
  ShowServices(kJapanOnlyObj, kGlobalObj, SteamObj);
}

void UIAccountConnectPopup::OnClick_CodeBtn() {
  PlayTitleSound(0);
  // This popup stays open beneath the code popup, which is why that one hides it by name when its
  // own request ends.
  if (_manager) _manager->ShowUI("AccountCodePopup", true);
}

void UIAccountConnectPopup::SocialLogin(eAccountType type) {
  // Adds just the click sound; the base class does the signing in.
  PlayTitleSound(0);
  Base::SocialLogin(type);
}

void UIAccountConnectPopup::SocialLoginSuccess(eAccountType type, const std::string& linkid) {
  GameInfo& info = GameInfo::Instance();
  info.StartTimeoutCheckSend(Bound(this, &UIAccountConnectPopup::TimeOutCallback));
  // The linked id takes the place of the transfer code, and the service type tells the server how
  // to read it. No password goes with it, since the service has already identified the player.
  info.Send_ReqGetUserInfoFromAccountLink(type, linkid, "",
                                          Bound(this, &UIAccountConnectPopup::OnNetGetUserInfoFromAccountLink));
  WaitPopup::Show(true);
}

void UIAccountConnectPopup::OnNetGetUserInfoFromAccountLink(int result, const PktMsgType*) {
  if (result != 0) return;
  // The timeout is stopped first, so TimeOutCallback can't later disconnect a player who is
  // already on her way into the game.
  GameInfo::Instance().StopTimeOut();
  OnClickClose();
  WaitPopup::Hide();
  if (TitleUIManager* title = TitleUIManager::Instance()) title->OnClick_Start();
}

void UIAccountConnectPopup::TimeOutCallback() {
  constexpr int kConnectionEnded = 110050;
  // The connection is dropped before the message appears, so the player isn't left on one that has
  // stopped answering. Without a network manager there is nothing to drop, and the popup still
  // closes.
  if (NetMgr* network = NETStatic::Mgr()) network->DoDisConnectByActiveNet(false);
  OnClickClose();
  WaitPopup::Hide();
  MessagePopup::OK(eTEXTID::TITLE_NOTICE, kConnectionEnded);
}
