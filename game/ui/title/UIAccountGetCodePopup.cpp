/*
 * Shows the account's transfer code, copies it to the clipboard and sets the password that is used
 * with it. The code and the PasswordSet flag both live in the shared UserData. A new password is
 * checked locally before it is sent, and a good reply sets the flag and calls Renewal, so the
 * field's placeholder changes at once. The typed password is cleared when the popup is disabled.
 */
#include "engine/services/Device.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/AccountEntries.h"

struct PktMsgType;

// In the lobby: the code that brings the account to another device, and the password that goes with it.
class UIAccountGetCodePopup : public FComponent {
  CLASS(UIAccountGetCodePopup, FComponent)
 public:
  Part<TextLabel> kCodeLabel;
  Part<TextEntry> _passwordInputField;

  void OnClick_ApplyBtn();
  void OnClick_CopyToUserAccountID();
  void OnClick_CloseBtn() { OnClickClose(); }

  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  void OnNetAccountSetPassword(int result, const PktMsgType* reply);
};
DESCRIBE(UIAccountGetCodePopup, kCodeLabel, _passwordInputField)
OPERATIONS(UIAccountGetCodePopup, OnClick_ApplyBtn, OnClick_CopyToUserAccountID, OnClick_CloseBtn)
REGISTER_CLASS(UIAccountGetCodePopup)

void UIAccountGetCodePopup::Renewal(bool bChildren) {
  constexpr int kIsSet = 1049;
  Base::Renewal(bChildren);
  const UserData& user = GameInfo::Instance().UserData();
  FLocalizeString::SetLabel(kCodeLabel, user.AccountCode);
  // The password itself is never shown from the user's data; the placeholder just tells that one
  // exists.
  _passwordInputField->placeholder = user.PasswordSet ? Text(kIsSet) : "";
  // The field is set to its own value, so text the player has already typed survives the renewal.
  _passwordInputField->Set(_passwordInputField->value);
}

void UIAccountGetCodePopup::OnClick_ApplyBtn() {
  constexpr int kForbiddenCharacters = 3092;
  if (bClose()) return;
  const AccountEntry password{AccountEntry::kPassword, _passwordInputField->value};
  // Length is checked before characters, so an entry with both faults reports just its length.
  // That fault is a passing toast, while forbidden characters bring up a box to confirm.
  if (const std::string fault = password.WrongLength(); !fault.empty()) return MessageToastPopup::Show(fault);
  if (password.HasForbidden())
    return MessagePopup::OK(eTEXTID::OK, Text(kForbiddenCharacters, {std::string(password.name)}));
  GameInfo::Instance().Send_ReqAccountSetPassword(password.text,
                                                  Bound(this, &UIAccountGetCodePopup::OnNetAccountSetPassword));
}

void UIAccountGetCodePopup::OnNetAccountSetPassword(int result, const PktMsgType*) {
  constexpr int kWasSet = 3089;
  if (result != 0) return;
  // The flag is changed here by hand and before Renewal, which reads it to choose the placeholder;
  // in the other order the field would still look as if no password were set.
  GameInfo::Instance().UserData().PasswordSet = true;
  Toast(kWasSet);
  Renewal(true);
}

void UIAccountGetCodePopup::OnClick_CopyToUserAccountID() {
  constexpr int kWasCopied = 3175, kTransferCode = 901;
  // The code is copied from the user's data and not from the label, so the clipboard doesn't
  // depend on what is drawn.
  Device::Current().SetClipboard(GameInfo::Instance().UserData().AccountCode);
  Toast(kWasCopied, {Text(kTransferCode)});
}

void UIAccountGetCodePopup::OnDisabled() {
  Base::OnDisabled();
  _passwordInputField->Clear();
}
