/*
 * Shows which outside services the account is linked to and adds further links. The labels are
 * filled from the user's AccountLinkList, and the same list stops a sign-in to a service that is
 * linked already. After a successful sign-in the link is sent to the server, with the service kept
 * in a field until the reply. A good reply names that service in a toast and closes the popup.
 */
#include <algorithm>

#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/AccountSignIn.h"

// In the lobby: links the account to outside services, each of which brings it back on another device.
class UIAccountDateConnectPopup : public AccountSignIn {
  CLASS(UIAccountDateConnectPopup, AccountSignIn)
 public:
  Part<SceneObject> kJapanOnlyObj, kGlobalObj, kSteamObj;
  Part<TextLabel> kAOSLabel, kTwitterLabel, kLineLabel;
  Part<TextLabel> kGlobal_AOSLabel, kGlobal_LineLabel, kGlobal_FacebookLabel;
  Part<TextLabel> kSteam_FacebookLabel;

  void OnClick_CloseBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 protected:
  void SocialLogin(eAccountType type) override;
  void SocialLoginSuccess(eAccountType type, const std::string& linkid) override;

 private:
  static const AccounLinkData* GetConnectState(eAccountType type);  // none while it isn't linked
  static void SetConnectState(eAccountType type, const Part<TextLabel>& label);
  void OnNetAddLinkAccountAuth(int result, const PktMsgType* reply);

  // The reply handler doesn't read the service from the reply, so SocialLoginSuccess must store it
  // here before it sends.
  eAccountType _accounttype = eAccountType::DEFAULT;  // the one that is being linked
};
DESCRIBE(UIAccountDateConnectPopup, kJapanOnlyObj, kGlobalObj, kSteamObj, kAOSLabel, kTwitterLabel, kLineLabel,
         kGlobal_AOSLabel, kGlobal_LineLabel, kGlobal_FacebookLabel, kSteam_FacebookLabel)
OPERATIONS(UIAccountDateConnectPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIAccountDateConnectPopup)

void UIAccountDateConnectPopup::InitComponent() {
  ShowServices(kJapanOnlyObj, kGlobalObj, kSteamObj);
}

void UIAccountDateConnectPopup::Renewal(bool bChildren) {
  using enum eAccountType;
  // The three layouts repeat some services, so one service can feed two labels: LINE sets both
  // kLineLabel and kGlobal_LineLabel. All seven are set whichever layout is showing, and a new
  // label needs its own line here.
  Base::Renewal(bChildren);
  SetConnectState(GOOGLE_PLAY, kAOSLabel);
  SetConnectState(TWITTER, kTwitterLabel);
  SetConnectState(LINE, kLineLabel);
  SetConnectState(GOOGLE_PLAY, kGlobal_AOSLabel);
  SetConnectState(LINE, kGlobal_LineLabel);
  SetConnectState(FACEBOOK, kGlobal_FacebookLabel);
  SetConnectState(FACEBOOK, kSteam_FacebookLabel);
}

// Searches by the Type member and returns the first match. The pointer leads into the user's own
// list, so it must not be kept across a change to that list; the callers here just test it for
// null.
const AccounLinkData* UIAccountDateConnectPopup::GetConnectState(eAccountType type) {
  const std::vector<AccounLinkData>& links = GameInfo::Instance().UserData().AccountLinkList;
  const auto found = std::ranges::find(links, type, &AccounLinkData::Type);
  return found == links.end() ? nullptr : &*found;
}

void UIAccountDateConnectPopup::SetConnectState(eAccountType type, const Part<TextLabel>& label) {
  constexpr int kLink = 1035, kLinked = 1036;
  FLocalizeString::SetLabel(label, GetConnectState(type) ? kLinked : kLink);
}

void UIAccountDateConnectPopup::SocialLogin(eAccountType type) {
  // A click on a linked service does nothing, so its existing link isn't requested a second time.
  if (!GetConnectState(type)) Base::SocialLogin(type);
}

void UIAccountDateConnectPopup::SocialLoginSuccess(eAccountType type, const std::string& linkid) {
  GameInfo& info = GameInfo::Instance();
  if (info.IsProtocolData()) return;
  _accounttype = type;
  info.Send_ReqAddLinkAccountAuth(type, linkid, Bound(this, &UIAccountDateConnectPopup::OnNetAddLinkAccountAuth));
}

void UIAccountDateConnectPopup::OnNetAddLinkAccountAuth(int result, const PktMsgType*) {
  constexpr int kWasLinked = 3095;
  // A failed request leaves the popup open for another try. On success it closes, so the labels
  // aren't redrawn here but at the next Renewal.
  if (result != 0) return;
  Toast(kWasLinked, {NameOfService(_accounttype)});
  OnClickClose();
}
