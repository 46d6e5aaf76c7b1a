/*
 * Runs the bar above the lobby's panels as a small state machine driven by clips. A change of
 * panel stores the wanted state and starts a clip; the clip's event then lays out the goods for
 * that state and refreshes the figures. The state asked for and the state last laid out are kept
 * apart, and the choice of the GACHA clip depends on both. A refresh also starts the ticket
 * displays, whose timers call for another refresh when a countdown ends. The layout step decides
 * first which goods are visible, and the store's tab then overrides part of that.
 */
#include "game/ui/lobby/UITopPanel.h"

#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIGoodsPopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/store/UIStorePanel.h"

REGISTER_CLASS(UITopPanel)

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

void UITopPanel::Plan(ScreenPlan& plan) const {
  plan.FullScreen().ClipCall("OnAnimationEvent");
  // The names stand in the order of eTOPANIM, because SetTopStatePlay passes the enum's value as
  // the clip's index: BACK is 3, and so is "back" counted from 0. A new clip has to go in at the
  // same place in both.
  plan.Clips({"in", "out", "user-info", "back", "gacha", "facility-in", "facility-out"});
}

// ---- Its layouts

void UITopPanel::SetTopStatePlay(eTOPSTATE e) {
  // Only the wish is stored here. The goods stay as they are until OnAnimationEvent reads it, so a
  // second call before that replaces the first.
  _topstate = e;
  eTOPANIM clip = eTOPANIM::BACK;
  switch (e) {
    case eTOPSTATE::MAIN:
      clip = eTOPANIM::USERINFO;
      break;
    case eTOPSTATE::GACHA:
      // _prevState is the last state laid out, not the last one asked for. Coming from MAIN, the
      // bar keeps the BACK clip even for GACHA.
      if (_prevState != eTOPSTATE::MAIN) clip = eTOPANIM::GACHA;
      break;
    case eTOPSTATE::OUT:
      clip = eTOPANIM::OUT_TOPPANEL;
      break;
    case eTOPSTATE::FACILITY_IN:
      clip = eTOPANIM::FACILITY_IN;
      break;
    case eTOPSTATE::FACILITY_OUT:
      clip = eTOPANIM::FACILITY_OUT;
      break;
    default:
      break;
  }
  if (clip == eTOPANIM::GACHA && IsPlayAnimtion(+clip)) return RewindAnimation(+clip);
  PlayAnimtion(+clip);
}

void UITopPanel::OnCreated() {
  Base::OnCreated();
  NotificationManager::Instance().TakeMarks(object());
}

void UITopPanel::OnEnabled() {
  // Lays out for the stored state at once, so a bar that is enabled without a clip doesn't keep
  // the goods of an earlier state.
  OnAnimationEvent();
  Base::OnEnabled();
}

void UITopPanel::OnAnimationEvent() {
  const eTOPSTATE state = _topstate;
  const bool gacha = state == eTOPSTATE::GACHA, store = state == eTOPSTATE::STORE;
  // A state with no entry in kXPosList leaves the root where it last stood. With five entries, for
  // instance, ITEM (5) moves nothing.
  if (const auto index = static_cast<std::size_t>(+state); index < kXPosList.size())
    kGoodsRoot->SetLocalPosition({static_cast<float>(kXPosList[index]), 0, 0});
  kCashGoodsUnit->ShowField(true);
  kGoldGoodsUnit->ShowField(true);
  kTicketAPGoodsUnit->ShowField(!gacha);
  kTicketBPGoodsUnit->ShowField(state == eTOPSTATE::STAGE);
  kSkillPointGoodsUnit->ShowField(state == eTOPSTATE::CHAR);
  kPointGoodsUnit->ShowField(gacha || store || state == eTOPSTATE::ITEM);
  kDesireGoodsUnit->ShowField(gacha);
  WPGoodsUnit->ShowField(state == eTOPSTATE::AWAKEN_SKILL);
  DirectiveGoodsUnit->ShowField(state == eTOPSTATE::ARENA_TOWER);
  kRoomPointGoodsUnit->ShowField(false);
  // On the store's friend tab, ShowStoreGoods turns this one on again during the Renewal below.
  kFriendPointGoodsUnit->ShowField(false);
  kOptionBtn.Show(!gacha && !store && state != eTOPSTATE::ROOM);
  _prevState = state;
  // Has to come last: it ends with the store's tab overriding the visibility set above.
  Renewal(true);
}

// ---- What it shows

void UITopPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Stands before the check for an account, so the relocation sign is brought up to date even
  // while the level is 0.
  InitServerRelocate();
  if (GameInfo::Instance().UserData().Level == 0) return;  // no account yet
  ShowAccount();
  ShowGoods();
  AP().Show(Bound(this, &UITopPanel::OnTimeTicketAPTime), true);
  BP().Show(Bound(this, &UITopPanel::OnTimeTicketBPTime), true);
  ShowConnection();
  ShowStoreGoods();
  NotificationManager::Instance().CheckNotification(NotificationManager::eTYPE::SHOP_MPOINT);
}

void UITopPanel::ShowAccount() {
  const UserData& user = GameInfo::Instance().UserData();
  kIconTex->texture = GameSupport::GetUserMarkIconTexture();
  FLocalizeString::SetLabel(kLevelLabel, std::to_string(user.Level));
  FLocalizeString::SetLabel(kNameLabel, user.NickName);
  const float level = GameSupport::GetAccountLevelExpGauge(user.Level, user.Exp);
  kGaugeUnit->InitGaugeUnit(level);
  // The gauge takes a fraction and the text a percentage: 0.25 fills a quarter and reads as 25.
  kGaugeUnit->SetText(Text(+eTEXTID::PERCENT_ONETWO_POINT_TEXT, {level * 100}));
}

void UITopPanel::ShowGoods() {
  constexpr int kDirective = 10052;
  GameInfo& info = GameInfo::Instance();
  // Skill points belong to a character, not to the account. The selected one counts, then the main
  // one; with neither, the label keeps its former text.
  auto character =
      info.GetCharDataByTableID(UIValue::Instance().GetValueOr<int>(UIValue::EParamType::CharSelTableID, 0));
  if (!character) character = info.GetMainChar();
  if (character)
    FLocalizeString::SetLabel(kSkillPointGoodsUnit->kTextLabel, +eTEXTID::GOODSTEXT_W, {character->PassviePoint});

  kGoldGoodsUnit->ShowOwned(eGOODSTYPE::GOLD);
  kCashGoodsUnit->ShowOwned(eGOODSTYPE::CASH);
  kPointGoodsUnit->ShowOwned(eGOODSTYPE::SUPPORTERPOINT);
  kRoomPointGoodsUnit->ShowOwned(eGOODSTYPE::ROOMPOINT);
  kFriendPointGoodsUnit->ShowOwned(eGOODSTYPE::FRIENDPOINT);
  kDesireGoodsUnit->ShowOwned(eGOODSTYPE::DESIREPOINT);
  // Follows ShowOwned so that the text that stays gives the amount together with its limit.
  kDesireGoodsUnit->SetText(info.UserData().Goods[+eGOODSTYPE::DESIREPOINT], info.GameConfig().LimitMaxDP);
  WPGoodsUnit->ShowOwned(eGOODSTYPE::AWAKEPOINT);
  DirectiveGoodsUnit->InitGoodsUnit(eGOODSTYPE::NONE, info.GetItemIDCount(kDirective), false, false);
  kEventStorePointGoodsUnit->InitGoodsUnit_EventStore();
}

// The store's tabs take other goods.
void UITopPanel::ShowStoreGoods() {
  enum { kFriendTab = 4, kEventTab };
  // Hidden before the checks, so that every early return below leaves it off.
  kEventStorePointGoodsUnit->ShowField(false);
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || lobby->PanelType() != ePANELTYPE::STORE) return;
  const auto* store = lobby->GetActiveUI<UIStorePanel>("StorePanel");
  if (!store) return;
  const int tab = store->MainTab();
  kFriendPointGoodsUnit->ShowField(tab == kFriendTab);
  kEventStorePointGoodsUnit->ShowField(tab == kEventTab);
  // Just one of the three shows for a tab: tab 5 shows the event unit, tab 4 the friend unit, and
  // tab 0 this one.
  kPointGoodsUnit->ShowField(tab != kFriendTab && tab != kEventTab);
}

void UITopPanel::ShowConnection() {
  const bool told = AppMgr::Instance().DebugInfo, connected = GameInfo::Instance().IsConnect();
  for (const Part<SceneObject>& sign : kSvrOnList) sign->SwitchOn(told && connected);
  for (const Part<SceneObject>& sign : kSvrOffList) sign->SwitchOn(told && !connected);
}

TicketDisplay UITopPanel::AP() {
  // The display is a temporary built at each use. The timer's id is a member of the panel that is
  // handed in, separately for AP and BP.
  return {kTicketAPGoodsUnit, kTicketAPRemainLabel, eGOODSTYPE::AP, _tickettimeAPid};
}
TicketDisplay UITopPanel::BP() {
  return {kTicketBPGoodsUnit, kTicketBPRemainLabel, eGOODSTYPE::BP, _tickettimeBPid};
}
void UITopPanel::OnTimeTicketAPTime() {
  // While CountDown returns true nothing else happens. At false the whole panel is renewed, and
  // that calls Show again with this same callback.
  if (!AP().CountDown()) Renewal(true);
}
void UITopPanel::OnTimeTicketBPTime() {
  if (!BP().CountDown()) Renewal(true);
}

void UITopPanel::OnDestroyed() {
  // The timers' callbacks are bound to this panel, so they are stopped before the base takes it
  // down.
  AP().Stop();
  BP().Stop();
  Base::OnDestroyed();
}

void UITopPanel::SetGoodsColor(UIGoodsUnit* goods, bool isActive) {
  UIGoodsPopup::SetGoodsColor(goods, isActive);
}

// ---- Buttons

void UITopPanel::OnClick_CashPlusBtn() {
  GameSupport::PaymentAgreement_Cash();
}
void UITopPanel::OnClick_MailBtn() {
  OpenScreen("MailBoxPopup");
}
void UITopPanel::OnClick_OptionBtn() {
  OpenScreen("MenuPopup");
}
void UITopPanel::OnClick_TicketAPPlusBtn() {
  GameSupport::BuyAP(GameInfo::Instance().GameConfig().TicketAPStoreID);
}
void UITopPanel::OnClick_TicketBPPlusBtn() {
  GameSupport::BuyBP(GameInfo::Instance().GameConfig().TicketBPStoreID);
}
void UITopPanel::OnClick_BackBtn() {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->BackBtnEvent();
}
void UITopPanel::OnClick_UserInfoBtn() {
  UIValue::Instance().SetValue(UIValue::EParamType::UserInfoPopup, 0);
  OpenScreen("UserInfoPopup");
}

void UITopPanel::DoorToLobby() {
  Lobby::Instance().MoveToLobby();
  OpenPanel(ePANELTYPE::MAIN);
}

// ---- The move to another server, in Japan

void UITopPanel::InitServerRelocate() {
  const AppMgr& app = AppMgr::Instance();
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  const bool offered = lobby && lobby->PanelType() == ePANELTYPE::MAIN && app.configData &&
                       app.configData->m_ServiceType == Config::eServiceType::Japan &&
                       app.HasContentFlag(eContentType::SERVER_RELOCATE);
  const bool waits = GameInfo::Instance().IsServerRelocate;
  kServerRelocateObj->SwitchOn(offered);
  kServerRelocateBefore->SwitchOn(!waits);
  kServerRelocateAfter->SwitchOn(waits);
}

void UITopPanel::OnClick_ServerRelocate() {
  constexpr int kWillMove = 6006;
  GameInfo& info = GameInfo::Instance();
  if (!info.netFlag()) return Toast(Refusal::kNeedsServer);
  // Without a pending move the server is asked first, and the agreement opens from the reply. With
  // one, the player only sees the two IDs of the move.
  if (!info.IsServerRelocate)
    return info.Send_ReqGetTotalRelocateCntToNotComplete(Bound(this, &UITopPanel::ShowServerAgreePopup));
  MessagePopup::OK(eTEXTID::OK, Text(kWillMove, {info.UserData().UUID, info.ServerRelocateID}));
}

void UITopPanel::ShowServerAgreePopup(int result, const PktMsgType*) {
  // Any other result opens nothing.
  if (result == 0) OpenScreen("ServerAgreePopup");
}
