#include "game/ui/framework/UIGoodsPopup.h"

#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FGlobalTimer.h"

// Texts
constexpr int kWhiteNumber = 271;

REGISTER_CLASS(UIGoodsPopup)

void UIGoodsPopup::Plan(ScreenPlan& plan) const {
  plan.FullScreen().Clips({"open", "close", "change"}).ClipCall("OnAnimationEvent");
}

void UIGoodsPopup::ShowGoodsStatePlay(ePOPUPGOODSTYPE e, int paneldepth) {
  _goodstype = e;
  _setdepth = paneldepth;
  if (!object().Live()) return SetUIActive(true, true);
  if (!bClose() && !IsPlayAnimtion(0)) {
    PlayAnimtion(2);
    return;
  }
  // It just opens or closes.
  if (bClose()) SetUIActive(true, true);
  OnAnimationEvent();
}

void UIGoodsPopup::HideGoodsStatePlay() {
  _goodstype = ePOPUPGOODSTYPE::BASE;
  SetUIActive(false, true);
}

void UIGoodsPopup::OnEnabled() {
  OnAnimationEvent();
  Base::OnEnabled();
}

// Each unit is shown and hidden with the object that holds it.
static void ShowUnit(const Part<UIGoodsUnit>& unit, bool shown) {
  if (unit) unit->object().parent()->SwitchOn(shown);
}

void UIGoodsPopup::OnAnimationEvent() {
  using enum ePOPUPGOODSTYPE;
  const ePOPUPGOODSTYPE type = _goodstype;
  const auto either = [type](ePOPUPGOODSTYPE with, ePOPUPGOODSTYPE without) { return type == with || type == without; };
  const bool desire = either(DESIREPOINT, DESIREPOINT_NONE_BTN);
  SetPanelDepth(_setdepth);
  ShowUnit(kTicketAPGoodsUnit, !desire);
  ShowUnit(kTicketBPGoodsUnit, either(BASEBP, BASEBP_NONE_BTN));
  ShowUnit(kSkillPointGoodsUnit, either(SKILLPOINT, SKILLPOINT_NONE_BTN));
  ShowUnit(kRoomPointGoodsUnit, either(ROOMPOINT, ROOMPOINT_NONE_BTN));
  ShowUnit(kPointGoodsUnit, either(MPOINT, MPOINT_NONE_BTN) || desire);
  ShowUnit(kArenaGoldGoodsUnit, either(ARENAPOINT, ARENAPOINT_NONE_BTN));
  ShowUnit(kFriendPointGoodsUnit, either(FRIENDPOINT, FRIENDPOINT_NONE_BTN));
  ShowUnit(kDesireGoodsUnit, desire);
  ShowUnit(WPGoodsUnit, type == AWAKEN_SKILL_POINT);
  ShowUnit(kEventStorePointGoodsUnit, type == EVENTSTORE_POINT);
  kCashPlusBtnObj->SwitchOn(!NameOf(type).ends_with("_NONE_BTN"));
  Renewal(true);
  if (OnPostAnimationEvent) OnPostAnimationEvent();
}

void UIGoodsPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  const UserData& user = info.UserData();
  if (user.Level == 0) return;  // no account yet

  const auto uid = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::CharSelUID, 0);
  const auto character = info.GetCharData(uid);
  FLocalizeString::SetLabel(
      kSkillPointGoodsUnit->kTextLabel,
      character ? FLocalizeString::Instance().GetText(kWhiteNumber, {character->PassviePoint}) : "");

  const auto show = [&user](const Part<UIGoodsUnit>& unit, eGOODSTYPE type) {
    unit->InitGoodsUnit(type, user.Goods[static_cast<std::size_t>(+type)], false, false);
  };
  show(kRoomPointGoodsUnit, eGOODSTYPE::ROOMPOINT);
  show(kPointGoodsUnit, eGOODSTYPE::SUPPORTERPOINT);
  show(kGoldGoodsUnit, eGOODSTYPE::GOLD);
  show(kCashGoodsUnit, eGOODSTYPE::CASH);
  show(kArenaGoldGoodsUnit, eGOODSTYPE::BATTLECOIN);
  show(kFriendPointGoodsUnit, eGOODSTYPE::FRIENDPOINT);
  show(kDesireGoodsUnit, eGOODSTYPE::DESIREPOINT);
  kDesireGoodsUnit->SetText(user.Goods[+eGOODSTYPE::DESIREPOINT], info.GameConfig().LimitMaxDP);
  show(WPGoodsUnit, eGOODSTYPE::AWAKEPOINT);
  kEventStorePointGoodsUnit->InitGoodsUnit_EventStore();
  if (ShowTicket(AP()) && _tickettimeAPid == 0)
    _tickettimeAPid = FGlobalTimer::Instance().AddTimer(1, Bound(this, &UIGoodsPopup::OnTimeTicketAPTime), false);
  if (ShowTicket(BP()) && _tickettimeBPid == 0)
    _tickettimeBPid = FGlobalTimer::Instance().AddTimer(1, Bound(this, &UIGoodsPopup::OnTimeTicketBPTime), false);
}

// Tickets

UIGoodsPopup::Ticket UIGoodsPopup::AP() {
  return {kTicketAPGoodsUnit,
          kTicketAPRemainLabel,
          eGOODSTYPE::AP,
          GameSupport::GetMaxAP(true),
          GameInfo::Instance().UserData().APRemainTime,
          _tickettimeAPid};
}

UIGoodsPopup::Ticket UIGoodsPopup::BP() {
  const GameInfo& info = GameInfo::Instance();
  return {kTicketBPGoodsUnit,
          kTicketBPRemainLabel,
          eGOODSTYPE::BP,
          info.GameConfig().BPMaxCount,
          GameInfo::Instance().UserData().BPRemainTime,
          _tickettimeBPid};
}

bool UIGoodsPopup::ShowTicket(const Ticket& ticket) {
  const auto now = static_cast<int>(GameInfo::Instance().UserData().Goods[static_cast<std::size_t>(+ticket.type)]);
  const bool fillsUp = now < ticket.max;
  ticket.unit->InitGoodsUnit(ticket.type, now, ticket.max);
  SceneObject& label = ticket.unit->kTextLabel->object();
  label.SetLocalPosition({label.local().position.x, fillsUp ? 6.0f : 0.0f, 0});  // the time stands below it
  ticket.remain->object().SwitchOn(fillsUp);
  if (fillsUp) {
    const DateTime time = GameSupport::GetCurrentServerTime();
    FLocalizeString::SetLabel(ticket.remain, GameSupport::GetRemainTimeString(ticket.next, time));
  }
  return fillsUp;
}

void UIGoodsPopup::CountDown(const Ticket& ticket) {
  if (ShowTicket(ticket)) return;
  FGlobalTimer::Instance().RemoveTimer(ticket.timer);
  ticket.timer = 0;
  Renewal(true);
}

void UIGoodsPopup::OnTimeTicketAPTime() {
  CountDown(AP());
}

void UIGoodsPopup::OnTimeTicketBPTime() {
  CountDown(BP());
}

void UIGoodsPopup::OnDestroyed() {
  for (int* timer : {&_tickettimeAPid, &_tickettimeBPid}) {
    if (*timer && FGlobalTimer::HasInstance()) FGlobalTimer::Instance().RemoveTimer(*timer);
    *timer = 0;
  }
  Base::OnDestroyed();
}

// Buttons

void UIGoodsPopup::OnClick_CashPlusBtn() {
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
  const Colour colour = isActive ? Colour{1, 1, 1, 1} : Colour{0.4f, 0.4f, 0.4f, 0.5f};
  goods->kIconSpr->colour = colour;
  goods->kTextLabel->colour = colour;
}
