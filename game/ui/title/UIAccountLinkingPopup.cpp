/*
 * Offers three ways on from the account: linking it to services, getting a transfer code, and
 * resetting this device. The first two need the server, and each opens its screen after a good
 * result. The reset asks for confirmation, then clears the local data and returns to the title.
 */
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/FSaveData.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/title/IAPManager.h"

struct PktMsgType;

// What can be done with the account: take it to another device, or start over on this one.
class UIAccountLinkingPopup : public FComponent {
  CLASS(UIAccountLinkingPopup, FComponent)
 public:
  void OnClick_AccountLinkingBtn();
  void OnClick_CodeBtn();
  void OnClick_InitBtn();
  void OnClick_BackBtn() { OnClickClose(); }

 private:
  void OnNetLinkAccountList(int result, const PktMsgType* reply);
  void OnNetAccountCode(int result, const PktMsgType* reply);
  static void OnMsg_DataInit();
};
OPERATIONS(UIAccountLinkingPopup, OnClick_AccountLinkingBtn, OnClick_CodeBtn, OnClick_InitBtn, OnClick_BackBtn)
REGISTER_CLASS(UIAccountLinkingPopup)

void UIAccountLinkingPopup::OnClick_AccountLinkingBtn() {
  GameInfo& info = GameInfo::Instance();
  // Without a server connection the player gets a refusal, and no request is sent.
  if (!info.netFlag()) return Toast(Refusal::kNeedsServer);
  info.Send_ReqLinkAccountList(Bound(this, &UIAccountLinkingPopup::OnNetLinkAccountList));
}
void UIAccountLinkingPopup::OnNetLinkAccountList(int result, const PktMsgType*) {
  if (result == 0) OpenScreen("AccountDateConnectPopup");
}

void UIAccountLinkingPopup::OnClick_CodeBtn() {
  GameInfo& info = GameInfo::Instance();
  if (!info.netFlag()) return Toast(Refusal::kNeedsServer);
  // A code that is already known is not requested again. The reply handler is called directly with
  // result 0 and no reply, which works because it looks at nothing but the result.
  if (!info.UserData().AccountCode.empty()) return OnNetAccountCode(0, nullptr);
  info.Send_ReqAccountCode(Bound(this, &UIAccountLinkingPopup::OnNetAccountCode));
}
void UIAccountLinkingPopup::OnNetAccountCode(int result, const PktMsgType*) {
  if (result == 0) OpenScreen("AccountGetCodePopup");
}

// ---- Starting over

void UIAccountLinkingPopup::OnClick_InitBtn() {
  constexpr int kAccountIsReset = 3088, kSettingsAreReset = 3201;
  // There the service itself knows the player, and brings her account back.
  const bool keepsAccount =
      GameInfo::Instance().netFlag() && AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam;
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, keepsAccount ? kSettingsAreReset : kAccountIsReset, eTEXTID::OK,
                    eTEXTID::CANCEL, OnMsg_DataInit);
}

// Static, so the confirmation box can call it without holding on to this popup. The stored data is
// erased and the state in GameInfo reset before the move, so the title starts from the cleared
// state. Purchases are spared by the first call, and the move must stay last.
void UIAccountLinkingPopup::OnMsg_DataInit() {
  GameInfo& info = GameInfo::Instance();
  IAPManager::EraseAllButPurchases();
  FSaveData::Instance().Init();
  info.SetPktInitData();
  info.ClearCallBackList();
  info.MoveLobbyToTitle();
}
