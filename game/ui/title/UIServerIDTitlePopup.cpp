/*
 * Asks for the id and the password that were set when the move was booked, and sends them to the
 * server if FaultOf finds nothing wrong. A result of 0 closes the popup and shows a message, whose
 * callback starts the login through TitleUIManager.
 */
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/WaitPopup.h"
#include "game/ui/title/AccountEntries.h"
#include "game/ui/title/TitleUIManager.h"

struct PktMsgType;

// In the title of the new server: takes over the account that was booked for its move in Japan.
class UIServerIDTitlePopup : public FComponent {
  CLASS(UIServerIDTitlePopup, FComponent)
 public:
  Part<TextEntry> InputId, kPW1stInput;

  void OnClick_Apply();
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnDisabled() override;

 private:
  void OnNetAckRelocateUserComplate(int result, const PktMsgType* reply);
};
DESCRIBE(UIServerIDTitlePopup, InputId, kPW1stInput)
OPERATIONS(UIServerIDTitlePopup, OnClick_Apply, OnClick_CloseBtn)
REGISTER_CLASS(UIServerIDTitlePopup)

void UIServerIDTitlePopup::OnDisabled() {
  Base::OnDisabled();
  // Both entries are emptied whenever the popup goes, so the next opening starts blank.
  InputId->Clear();
  kPW1stInput->Clear();
}

void UIServerIDTitlePopup::OnClick_Apply() {
  if (bClose()) return;
  const std::string id = InputId->value, password = kPW1stInput->value;
  const std::string fault = FaultOf({{"ID", id}, {AccountEntry::kPassword, password}});
  // The first fault found is shown instead of sending anything, and the entries stay for
  // correction.
  if (!fault.empty()) return MessagePopup::OK(eTEXTID::OK, fault);
  GameInfo::Instance().Send_ReqRelocateUserComplate(id, password,
                                                    Bound(this, &UIServerIDTitlePopup::OnNetAckRelocateUserComplate));
}

void UIServerIDTitlePopup::OnNetAckRelocateUserComplate(int result, const PktMsgType*) {
  constexpr int kMoveComplete = 6010, kAccountIsHere = 6011;
  // A refused id or password leaves the popup and its entries as they are.
  if (result != 0) return;
  GameInfo::Instance().StopTimeOut();
  // The popup and the waiting display go before the message comes, so that it alone is left to
  // answer.
  OnClickClose();
  WaitPopup::Hide();
  MessagePopup::OK(kMoveComplete, kAccountIsHere, eTEXTID::OK, [] {
    // The message is answered some time later, so the manager is looked up then and not kept from
    // before.
    if (TitleUIManager* title = TitleUIManager::Instance()) title->OnClick_Start();
  });
}
