/*
 * Runs an awakening for whatever thing the derived popup takes. InitComponent takes it, Renewal
 * shows it with its cost, the button checks and sends, and a successful reply starts ShowResult.
 * While that waits, _showEffect blocks closing by hand and a second request.
 */
#include "game/ui/equipment/UIGradeUpPopup.h"

#include "game/data/GameTable_Equipment.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/Requirements.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"

void UIGradeUpPopup::InitComponent() {
  _showEffect = false;
  _taken = Take();
}

void UIGradeUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_taken) return;
  ShowThing();
  // The button relies on this answer later, so it is as fresh as the last Renewal.
  _bmat = ShowRequirements(Cost(), kMatItemList, kGoldGoodsUnit);
}

void UIGradeUpPopup::OnClickClose() {
  if (_showEffect) return;
  if (_manager) _manager->InitComponent(TheKind().info);
  Base::OnClickClose();
}

void UIGradeUpPopup::OnClick_LevelUpBtn() {
  if (!_taken || _showEffect || bClose() || Refused()) return;
  const GameTable::ItemReqList::Param* cost = Cost();
  // No cost row means no further step; this has to be asked before cost->Gold is read.
  if (!cost) return Toast(Refusal::kNoFurther);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, cost->Gold)) return;
  if (!_bmat) return Toast(Refusal::kNoMaterials);
  Send(Bound(this, &UIGradeUpPopup::OnNetWake));
}

void UIGradeUpPopup::OnNetWake(int result, const PktMsgType*) {
  if (result == 0) Run(ShowResult(), "ShowResult");
}

// The popup goes behind the scene, or behind the result where there is no scene.
Routine UIGradeUpPopup::ShowResult() {
  _showEffect = true;
  if (DirectorUIManager::Instance().LoadItemWakeUp())
    PlayScene();
  else if (_manager)
    _manager->ShowUI(TheKind().result, true);
  co_yield Seconds(1);
  _showEffect = false;
  // Base is called directly: this class's own OnClickClose would set up the info screen itself,
  // which RenewThing looks after here.
  Base::OnClickClose();
  RenewThing(TheKind().info, TheKind().choice);
  Take();  // her panel may have put another weapon into the view
}

void UIResultGradeUpPopup::OnClick_ConfirmBtn() {
  if (Director::IsPlaying)
    DirectorUIManager::Instance().StopItemWakeUp();
  else
    OnClickClose();
}
