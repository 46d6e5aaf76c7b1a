/*
 * Lays out the goods bar for the screen below it and keeps its amounts and ticket timers up to
 * date. ShowGoodsStatePlay stores the goods type and depth, and OnAnimationEvent turns them into a
 * layout, either at once or from within the change clip. Each layout ends in Renewal, which writes
 * the amounts and shows the tickets. While tickets fill up, the timers call back each second, and
 * a finished one leads to Renewal again.
 */
#include "game/ui/framework/UIGoodsPopup.h"

#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UITopPanel.h"

// Texts

REGISTER_CLASS(UIGoodsPopup)

void UIGoodsPopup::Plan(ScreenPlan& plan) const {
  plan.FullScreen().Clips({"open", "close", "change"}).ClipCall("OnAnimationEvent");
}

void UIGoodsPopup::ShowGoodsStatePlay(ePOPUPGOODSTYPE e, int paneldepth) {
  // Stored before anything is shown, since OnAnimationEvent reads both, whether it is called from
  // here, from OnEnabled or by the clip.
  _goodstype = e;
  _setdepth = paneldepth;
  if (!object().Live()) return SetUIActive(true, true);
  // An open bar that isn't still opening plays the change clip, and the new layout comes in when
  // that clip calls OnAnimationEvent.
  if (!bClose() && !IsPlayAnimtion(0)) {
    RewindAnimation(2);  // it may be changing already
    PlayAnimtion(2);
    return;
  }
  // It just opens or closes.
  if (bClose()) SetUIActive(true, true);
  // No change clip plays in this case, so the layout is done directly.
  OnAnimationEvent();
}

void UIGoodsPopup::HideGoodsStatePlay() {
  // The next time the bar is enabled without a new type, it has the plain layout.
  _goodstype = ePOPUPGOODSTYPE::BASE;
  SetUIActive(false, true);
}

void UIGoodsPopup::OnEnabled() {
  OnAnimationEvent();
  Base::OnEnabled();
}

void UIGoodsPopup::OnAnimationEvent() {
  using enum ePOPUPGOODSTYPE;
  const ePOPUPGOODSTYPE type = _goodstype;
  const auto either = [type](ePOPUPGOODSTYPE with, ePOPUPGOODSTYPE without) { return type == with || type == without; };
  const bool desire = either(DESIREPOINT, DESIREPOINT_NONE_BTN);
  SetPanelDepth(_setdepth);
  // The row is moved at each layout to where the top bar has its goods; if that bar isn't shown,
  // the row stays where it is.
  if (const auto* bar = ShownScreen<UITopPanel>("TopPanel")) kRow->SetLocalPosition(bar->kGoodsRoot->local().position);
  // Action points show for all types but the desire ones, which show the desire points and the
  // supporter points instead.
  kTicketAPGoodsUnit->ShowField(!desire);
  kTicketBPGoodsUnit->ShowField(either(BASEBP, BASEBP_NONE_BTN));
  kSkillPointGoodsUnit->ShowField(either(SKILLPOINT, SKILLPOINT_NONE_BTN));
  kRoomPointGoodsUnit->ShowField(either(ROOMPOINT, ROOMPOINT_NONE_BTN));
  kPointGoodsUnit->ShowField(either(MPOINT, MPOINT_NONE_BTN) || desire);
  kArenaGoldGoodsUnit->ShowField(either(ARENAPOINT, ARENAPOINT_NONE_BTN));
  kFriendPointGoodsUnit->ShowField(either(FRIENDPOINT, FRIENDPOINT_NONE_BTN));
  kDesireGoodsUnit->ShowField(desire);
  WPGoodsUnit->ShowField(type == AWAKEN_SKILL_POINT);
  kEventStorePointGoodsUnit->ShowField(type == EVENTSTORE_POINT);
  // This goes by the enumerator's name: ROOMPOINT_NONE_BTN hides the plus button, ROOMPOINT shows
  // it. A new type without the button must end the same way.
  kCashPlusBtnObj->SwitchOn(!NameOf(type).ends_with("_NONE_BTN"));
  Renewal(true);
  // Called last, so the listener finds the fields and amounts already set.
  if (OnPostAnimationEvent) OnPostAnimationEvent();
}

void UIGoodsPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  const UserData& user = info.UserData();
  if (user.Level == 0) return;  // no account yet

  const auto uid = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::CharSelUID, 0);
  const auto character = info.GetCharData(uid);
  // Skill points belong to the selected character, not to the account; if none is found the text
  // is empty.
  FLocalizeString::SetLabel(
      kSkillPointGoodsUnit->kTextLabel,
      character ? FLocalizeString::Instance().GetText(+eTEXTID::GOODSTEXT_W, {character->PassviePoint}) : "");

  kRoomPointGoodsUnit->ShowOwned(eGOODSTYPE::ROOMPOINT);
  kPointGoodsUnit->ShowOwned(eGOODSTYPE::SUPPORTERPOINT);
  kGoldGoodsUnit->ShowOwned(eGOODSTYPE::GOLD);
  kCashGoodsUnit->ShowOwned(eGOODSTYPE::CASH);
  kArenaGoldGoodsUnit->ShowOwned(eGOODSTYPE::BATTLECOIN);
  kFriendPointGoodsUnit->ShowOwned(eGOODSTYPE::FRIENDPOINT);
  kDesireGoodsUnit->ShowOwned(eGOODSTYPE::DESIREPOINT);
  // Must come after ShowOwned, which writes the bare amount; this replaces it with the amount and
  // its limit, or the text for full.
  kDesireGoodsUnit->SetText(user.Goods[+eGOODSTYPE::DESIREPOINT], info.GameConfig().LimitMaxDP);
  WPGoodsUnit->ShowOwned(eGOODSTYPE::AWAKEPOINT);
  kEventStorePointGoodsUnit->InitGoodsUnit_EventStore();
  // The TicketDisplay is a temporary, but it refers to members of this popup, so the timer's id
  // outlives it. The callback is bound to the popup for the same reason.
  AP().Show(Bound(this, &UIGoodsPopup::OnTimeTicketAPTime), false);
  BP().Show(Bound(this, &UIGoodsPopup::OnTimeTicketBPTime), false);
}

// Tickets

TicketDisplay UIGoodsPopup::AP() {
  return {kTicketAPGoodsUnit, kTicketAPRemainLabel, eGOODSTYPE::AP, _tickettimeAPid};
}

TicketDisplay UIGoodsPopup::BP() {
  return {kTicketBPGoodsUnit, kTicketBPRemainLabel, eGOODSTYPE::BP, _tickettimeBPid};
}

void UIGoodsPopup::OnTimeTicketAPTime() {
  // False means that the tickets are full, so everything is drawn anew.
  if (!AP().CountDown()) Renewal(true);
}

void UIGoodsPopup::OnTimeTicketBPTime() {
  if (!BP().CountDown()) Renewal(true);
}

void UIGoodsPopup::OnDestroyed() {
  // The timers' callbacks are bound to this popup, so they must end before it is gone.
  AP().Stop();
  BP().Stop();
  Base::OnDestroyed();
}

// Buttons

void UIGoodsPopup::OnClick_CashPlusBtn() {
  // During the tutorial the plus buttons do nothing.
  if (!GameSupport::IsTutorial()) GameSupport::PaymentAgreement_Cash();
}

void UIGoodsPopup::OnClick_TicketAPPlusBtn() {
  if (!GameSupport::IsTutorial()) GameSupport::BuyAP(GameInfo::Instance().GameConfig().TicketAPStoreID);
}

void UIGoodsPopup::OnClick_TicketBPPlusBtn() {
  if (!GameSupport::IsTutorial()) GameSupport::BuyBP(GameInfo::Instance().GameConfig().TicketBPStoreID);
}

void UIGoodsPopup::SetGoodsColor(UIGoodsUnit* goods, bool isActive) {
  if (!goods) return;
  // Inactive goods are darkened and half transparent, icon and text alike.
  const Colour colour = isActive ? Colour{1, 1, 1, 1} : Colour{0.4f, 0.4f, 0.4f, 0.5f};
  goods->kIconSpr->colour = colour;
  goods->kTextLabel->colour = colour;
}
