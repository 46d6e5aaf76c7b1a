#pragma once
#include <functional>

#include "game/ui/framework/Screen.h"
#include "game/ui/framework/TicketDisplay.h"
#include "game/ui/framework/UIGoodsUnit.h"

// The bar with the player's goods, over the screens of the lobby. What it shows besides gold, cash and tickets, the
// screen below it says by its goods type.
class UIGoodsPopup : public FComponent {
  CLASS(UIGoodsPopup, FComponent)
 public:
  Part<SceneObject> kRow;  // stands where the top bar has its goods
  Part<UIGoodsUnit> kSkillPointGoodsUnit, kRoomPointGoodsUnit, kPointGoodsUnit;
  Part<UIGoodsUnit> kCashGoodsUnit, kGoldGoodsUnit;
  Part<UIGoodsUnit> kTicketAPGoodsUnit, kTicketBPGoodsUnit;
  Part<UIGoodsUnit> kArenaGoldGoodsUnit, kFriendPointGoodsUnit, kDesireGoodsUnit, WPGoodsUnit,
      kEventStorePointGoodsUnit;
  Part<TextLabel> kTicketAPRemainLabel, kTicketBPRemainLabel;  // time until the next ticket
  Part<SceneObject> kTicketBP;
  Part<SceneObject> kCashPlusBtnObj;
  std::function<void()> OnPostAnimationEvent;  // after each new layout

  void ShowGoodsStatePlay(ePOPUPGOODSTYPE e, int paneldepth);
  void HideGoodsStatePlay();
  void OnAnimationEvent();  // lays it out; clip 2 calls it in its middle
  void ShowBPTicket(bool show) { kTicketBP->SwitchOn(show); }
  static void SetGoodsColor(UIGoodsUnit* goods, bool isActive);

  void OnClick_CashPlusBtn();
  void OnClick_TicketAPPlusBtn();
  void OnClick_TicketBPPlusBtn();

  void Plan(ScreenPlan& plan) const override;
  void OnEnabled() override;
  void OnDestroyed() override;
  void Renewal(bool bChildren) override;

 private:
  TicketDisplay AP();
  TicketDisplay BP();
  void OnTimeTicketAPTime();
  void OnTimeTicketBPTime();

  ePOPUPGOODSTYPE _goodstype = ePOPUPGOODSTYPE::BASE;
  int _setdepth = 0;
  int _tickettimeAPid = 0, _tickettimeBPid = 0;  // of the timers that run
};
DESCRIBE(UIGoodsPopup, kRow, kSkillPointGoodsUnit, kRoomPointGoodsUnit, kPointGoodsUnit, kCashGoodsUnit, kGoldGoodsUnit,
         kTicketAPGoodsUnit, kTicketBPGoodsUnit, kArenaGoldGoodsUnit, kFriendPointGoodsUnit, kDesireGoodsUnit,
         WPGoodsUnit, kEventStorePointGoodsUnit, kTicketAPRemainLabel, kTicketBPRemainLabel, kTicketBP, kCashPlusBtnObj)
OPERATIONS(UIGoodsPopup, OnAnimationEvent, OnClick_CashPlusBtn, OnClick_TicketAPPlusBtn, OnClick_TicketBPPlusBtn)
