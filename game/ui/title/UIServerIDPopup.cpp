/*
 * Books the account's move in two popups. The first opens the terms as a web page; agreeing sends
 * a request, and a result of 0 closes it and opens the second. There Fault checks the id and the
 * password typed twice, the player confirms them, and the booking is sent. After a result of 0 a
 * message leads to OnBooked, which renews the top panel and closes. Both popups show the same
 * count through ShowMoves.
 */
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/WebPagePopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/title/AccountEntries.h"

// The name is enough, since the handlers here take the reply by pointer and look only at the
// result.
struct PktMsgType;

// ---- In Japan's lobby the account is booked for its move to another server, which takes so many at a time.

static int MostMoves() {
  const auto& rows = Tables::Game().ServerMergeSets;
  // The first row alone sets the limit. Without rows it is 0, which counts as fully booked both
  // for the label's colour and in Fault.
  return rows.empty() ? 0 : rows.begin()->MaxCount;
}
static int Moves() {
  return static_cast<int>(GameInfo::Instance().ServerMigrationCountOnWeek);
}

static void ShowMoves(const Part<TextLabel>& label) {
  constexpr int kBooked = 6021;
  // The colour changes as soon as the limit is reached: with a limit of 100, 99 moves still get
  // the first colour and 100 get the second.
  const char* colour = Moves() < MostMoves() ? "[FFFFFFFF]" : "[FF0000FF]";
  FLocalizeString::SetLabel(label, kBooked, {colour, Moves(), MostMoves()});
}

// First its terms.
class UIServerAgreePopup : public WebPagePopup {
  CLASS(UIServerAgreePopup, WebPagePopup)
 public:
  Part<TextLabel> LbCount;

  void OnClick_Agree();
  void OnClick_CloseBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowServerIdPopup(int result, const PktMsgType* reply);
};
DESCRIBE(UIServerAgreePopup, LbCount)
OPERATIONS(UIServerAgreePopup, OnClick_Agree, OnClick_CloseBtn)
REGISTER_CLASS(UIServerAgreePopup)

void UIServerAgreePopup::InitComponent() {
  constexpr int kTermsPage = 3230;
  OpenPage(Text(kTermsPage), {80, 112}, {160, 296});
}

void UIServerAgreePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  ShowMoves(LbCount);
}

void UIServerAgreePopup::OnClick_Agree() {
  if (bClose()) return;
  GameInfo::Instance().Send_ReqGetTotalRelocateCntToNotComplete(Bound(this, &UIServerAgreePopup::ShowServerIdPopup));
}

void UIServerAgreePopup::ShowServerIdPopup(int result, const PktMsgType*) {
  // After any other result the terms stay open, and the player can agree again.
  if (result != 0) return;
  OnClickClose();
  OpenScreen("ServerIDPopup");
}

// Then the id and the password by which the player finds it there.
class UIServerIDPopup : public FComponent {
  CLASS(UIServerIDPopup, FComponent)
 public:
  Part<TextEntry> InputId, kPW1stInput, kPW2ndInput;
  Part<TextLabel> LbCount;

  void OnClick_Apply();
  void OnClick_CloseBtn() { OnClickClose(); }

  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  std::string Fault() const;
  void OnNetAckRelocateUserInofSet(int result, const PktMsgType* reply);
  void OnBooked();
};
DESCRIBE(UIServerIDPopup, InputId, kPW1stInput, kPW2ndInput, LbCount)
OPERATIONS(UIServerIDPopup, OnClick_Apply, OnClick_CloseBtn)
REGISTER_CLASS(UIServerIDPopup)

void UIServerIDPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  ShowMoves(LbCount);
}

void UIServerIDPopup::OnDisabled() {
  Base::OnDisabled();
  // Neither the id nor the passwords are to be there when the popup is next opened.
  for (const Part<TextEntry>& entry : {InputId, kPW1stInput, kPW2ndInput}) entry->Clear();
}

std::string UIServerIDPopup::Fault() const {
  constexpr int kAllBooked = 6022, kPasswordsDiffer = 6014;
  const std::string &id = InputId->value, &first = kPW1stInput->value, &second = kPW2ndInput->value;
  // Full booking is reported before the entries are judged, but only once all three are filled in.
  // While one is empty, FaultOf has the first word.
  if (!id.empty() && !first.empty() && !second.empty() && Moves() >= MostMoves()) return Text(kAllBooked);
  const std::string fault = FaultOf({{"ID", id}, {AccountEntry::kPassword, first}, {AccountEntry::kPassword, second}});
  // The passwords are compared only when FaultOf finds nothing wrong. An empty result means that
  // the booking may go on.
  return !fault.empty() || first == second ? fault : Text(kPasswordsDiffer);
}

void UIServerIDPopup::OnClick_Apply() {
  constexpr int kWriteThisDown = 6015;
  if (bClose()) return;
  if (const std::string fault = Fault(); !fault.empty()) return MessagePopup::OK(eTEXTID::OK, fault);
  // Copies, so that the request sends just what the player was shown and confirmed, whatever
  // becomes of the entries in between.
  const std::string id = InputId->value, password = kPW1stInput->value;
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, Text(kWriteThisDown, {id, password}), Bound(this, [this, id, password] {
                           GameInfo::Instance().Send_ReqRelocateUserInfoSet(
                               id, password, Bound(this, &UIServerIDPopup::OnNetAckRelocateUserInofSet));
                         }));
}

void UIServerIDPopup::OnNetAckRelocateUserInofSet(int result, const PktMsgType*) {
  constexpr int kIsBooked = 6005;
  // After any other result the popup stays open with its entries, ready for another try. After a
  // booking it closes only once the message is answered.
  if (result == 0) MessagePopup::OK(eTEXTID::OK, kIsBooked, Bound(this, &UIServerIDPopup::OnBooked));
}

void UIServerIDPopup::OnBooked() {
  RenewLobby({"TopPanel"});
  OnClickClose();
}
