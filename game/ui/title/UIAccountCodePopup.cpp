/*
 * Takes a transfer code and a password, checks both locally and asks the server for the account
 * behind them. The request ends either in the reply handler, which stops the timeout, or in the
 * timeout callback. Both paths close this popup and the connect popup and take down the wait
 * display. A good reply then goes on through the title's OnClick_Start, while a refusal or a
 * timeout shows a message.
 */
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/WaitPopup.h"
#include "game/ui/title/AccountEntries.h"
#include "game/ui/title/TitleUIManager.h"

struct PktMsgType;

// One text serves two cases: a toast when the server refuses the request, and a message box when
// no reply comes in time.
constexpr int kConnectionEnded = 110050;

// In the title: brings back an account by its transfer code and password.
class UIAccountCodePopup : public FComponent {
  CLASS(UIAccountCodePopup, FComponent)
 public:
  Part<TextEntry> kCodeInputField, kPasswordInputField;

  void OnClick_CodeBtn() { PlayTitleSound(0); }  // the field itself takes the letters
  void OnClick_PasswordBtn() { PlayTitleSound(0); }
  void OnClick_LoadBtn();
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnDisabled() override;

 private:
  void OnNetGetUserInfoFromAccountLink(int result, const PktMsgType* reply);
  void TimeOutCallback();
  void CloseAccountConnectPopup();
};
DESCRIBE(UIAccountCodePopup, kCodeInputField, kPasswordInputField)
OPERATIONS(UIAccountCodePopup, OnClick_CodeBtn, OnClick_PasswordBtn, OnClick_LoadBtn, OnClick_CloseBtn)
REGISTER_CLASS(UIAccountCodePopup)

void UIAccountCodePopup::OnDisabled() {
  Base::OnDisabled();
  kCodeInputField->Clear();
  kPasswordInputField->Clear();
}

void UIAccountCodePopup::OnClick_LoadBtn() {
  constexpr std::size_t kCodeLength = 9;
  if (bClose()) return;
  PlayTitleSound(0);
  const std::string code = kCodeInputField->value, password = kPasswordInputField->value;
  // The code gets 9 as both its lower and its upper limit, so 8 or 10 characters are a fault; the
  // password is left to the default limits of AccountEntry.
  const std::string fault =
      FaultOf({{AccountEntry::kTransferCode, code, kCodeLength, kCodeLength}, {AccountEntry::kPassword, password}});
  if (!fault.empty()) return MessagePopup::OK(eTEXTID::OK, fault);

  GameInfo& info = GameInfo::Instance();
  // The timeout is armed before the request goes out, so the whole wait is covered by it.
  info.StartTimeoutCheckSend(Bound(this, &UIAccountCodePopup::TimeOutCallback));
  info.Send_ReqGetUserInfoFromAccountLink(eAccountType::DEFAULT, code, password,
                                          Bound(this, &UIAccountCodePopup::OnNetGetUserInfoFromAccountLink));
  WaitPopup::Show(true);
}

void UIAccountCodePopup::OnNetGetUserInfoFromAccountLink(int result, const PktMsgType*) {
  GameInfo::Instance().StopTimeOut();
  // Closing comes before the result is looked at, so a refused code also ends with both popups
  // gone.
  CloseAccountConnectPopup();
  OnClickClose();
  WaitPopup::Hide();
  if (result != 0) return Toast(kConnectionEnded);
  if (TitleUIManager* title = TitleUIManager::Instance()) title->OnClick_Start();
}

void UIAccountCodePopup::TimeOutCallback() {
  if (TitleUIManager* title = TitleUIManager::Instance()) title->OnMsg_Exit();
  CloseAccountConnectPopup();
  OnClickClose();
  WaitPopup::Hide();
  MessagePopup::OK(eTEXTID::TITLE_NOTICE, kConnectionEnded);
}

void UIAccountCodePopup::CloseAccountConnectPopup() {
  if (_manager && _manager->IsActiveUI("AccountConnectPopup")) _manager->HideUI("AccountConnectPopup", false);
}
