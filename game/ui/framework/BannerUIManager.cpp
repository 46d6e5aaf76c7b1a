/*
 * Runs a strip of banners that moves on by timer, by button or by dragging. OnFirstFrame picks the
 * banners that are due and ties the list to its callbacks. OnEnabled and OnDisabled start and end
 * the timer, whose call goes to OnClick_BannerRigthBtn. SetPositionSelect is the common path for
 * timer and buttons, and it keeps _index, list and dots in step.
 */
#include "game/ui/framework/BannerUIManager.h"

#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FGlobalTimer.h"
#include "game/ui/lobby/UIBannerSlot.h"

REGISTER_CLASS(BannerUIManager)

void BannerUIManager::Plan(ScreenPlan& plan) const {
  plan.Cell("_listInstance", "UIBannerSlot").Size("_listInstance", 420, 130);
}

void BannerUIManager::OnFirstFrame() {
  if (!_listInstance) return;
  // The callbacks must be set before UpdateList, which needs the count and the cell filling.
  _listInstance->EventUpdate = Bound(this, &BannerUIManager::_UpdateBannerListSlot);
  _listInstance->EventGetItemCount = Bound(this, &BannerUIManager::_GetBannerElementCount);
  _listInstance->ScrollView->onDragFinished.Add(Bound(this, &BannerUIManager::OnDragFinished));
  _listInstance->ScrollView->onPressMoving.Add(Bound(this, &BannerUIManager::OnPressMoving));

  _index = 0;
  _bannerlist.clear();
  const DateTime now = GameSupport::GetCurrentServerTime();
  for (const std::shared_ptr<BannerData>& banner : GameInfo::Instance().ServerData().BannerList) {
    const bool shown = banner && (banner->BannerType == 0 || banner->BannerType == 1);
    // Both ends of the period count: a banner is taken at the very moment of StartDate and still
    // at that of EndDate.
    if (shown && banner->StartDate <= now && now <= banner->EndDate) _bannerlist.push_back(banner);
  }
  _listInstance->UpdateList(true);
  if (!kReleaseCircle) return;
  _dots.Make(_bannerlist.size(), *kReleaseCircle, *kSelectCircle, kCircleInterval,
             Bound(this, &BannerUIManager::SetPositionSelect));
  SetPositionSelect(0);
}

void BannerUIManager::OnEnabled() {
  FGlobalTimer& timer = FGlobalTimer::Instance();
  // A timer left from before is removed first, so two never run side by side.
  if (_timeid != -1) timer.RemoveTimer(_timeid);
  _timeid = timer.AddTimer(kBannerScrollTime, Bound(this, &BannerUIManager::OnClick_BannerRigthBtn), false);
  // Enabling can come before OnFirstFrame. EventUpdate is then still unset, and only the timer is
  // started.
  if (!_listInstance || !_listInstance->EventUpdate) return;
  _listInstance->UpdateList(true);
  SetPositionSelect(_index);
}

void BannerUIManager::OnDisabled() {
  // HasInstance is asked first, so that Instance is not called when there is no timer object any
  // more.
  if (FGlobalTimer::HasInstance()) FGlobalTimer::Instance().RemoveTimer(_timeid);
  _timeid = -1;
}

void BannerUIManager::SetPositionSelect(int i) {
  // This also turns away each index when there are no banners.
  if (i < 0 || i >= _GetBannerElementCount()) return;
  _index = i;
  if (_listInstance->RowCount() > 0) _listInstance->SetFocus(i, false, 0.5f);
  kSelectCircle->SwitchOn(true);
  // The time starts again with each change, so a banner chosen by button stays for its full span.
  FGlobalTimer::Instance().ResetTimer(_timeid);
  _dots.Mark(i, *kSelectCircle);
}

void BannerUIManager::OnClick_BannerLeftBtn() {
  const int count = _GetBannerElementCount();
  // Adding count keeps the value from going negative: with 5 banners, index 0 leads to (0 + 5 - 1)
  // % 5 = 4.
  if (count > 0) SetPositionSelect((_index + count - 1) % count);
}

void BannerUIManager::OnClick_BannerRigthBtn() {
  const int count = _GetBannerElementCount();
  // The timer calls this too, so it does nothing while the object is not live or the player is
  // dragging.
  if (!object().Live() || count == 0 || _listInstance->ScrollView->dragging()) return;
  SetPositionSelect((_index + 1) % count);
}

void BannerUIManager::OnPressMoving() {
  if (!_listInstance || !_listInstance->ScrollView || _bannerlist.empty()) return;
  // The index follows the page in view, without SetFocus, which would pull the list against the
  // finger.
  _index = _dots.PageInView(*_listInstance, _GetBannerElementCount());
  _dots.Mark(_index, *kSelectCircle);
}

void BannerUIManager::_UpdateBannerListSlot(int index, SceneObject* cell) {
  auto* slot = cell->Own<UIBannerSlot>();
  if (slot && index >= 0 && index < _GetBannerElementCount())
    slot->UpdateSlot(UIBannerSlot::ePosType::Banner, index, _bannerlist[index]);
}
