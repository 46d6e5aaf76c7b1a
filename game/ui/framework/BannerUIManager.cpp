#include "game/ui/framework/BannerUIManager.h"

#include <cmath>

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
  _listInstance->EventUpdate = Bound(this, &BannerUIManager::_UpdateBannerListSlot);
  _listInstance->EventGetItemCount = Bound(this, &BannerUIManager::_GetBannerElementCount);
  _listInstance->ScrollView->onDragFinished.Add(Bound(this, &BannerUIManager::OnDragFinished));
  _listInstance->ScrollView->onPressMoving.Add(Bound(this, &BannerUIManager::OnPressMoving));

  _index = 0;
  _bannerlist.clear();
  const DateTime now = GameSupport::GetCurrentServerTime();
  for (const std::shared_ptr<BannerData>& banner : GameInfo::Instance().ServerData().BannerList) {
    const bool shown = banner && (banner->BannerType == 0 || banner->BannerType == 1);
    if (shown && banner->StartDate <= now && now <= banner->EndDate) _bannerlist.push_back(banner);
  }
  _listInstance->UpdateList(true);
  MakeCircles();
}

void BannerUIManager::OnEnabled() {
  FGlobalTimer& timer = FGlobalTimer::Instance();
  if (_timeid != -1) timer.RemoveTimer(_timeid);
  _timeid = timer.AddTimer(kBannerScrollTime, Bound(this, &BannerUIManager::OnClick_BannerRigthBtn), false);
  if (!_listInstance || !_listInstance->EventUpdate) return;
  _listInstance->UpdateList(true);
  SetPositionSelect(_index);
}

void BannerUIManager::OnDisabled() {
  if (FGlobalTimer::HasInstance()) FGlobalTimer::Instance().RemoveTimer(_timeid);
  _timeid = -1;
}

// One dot for each banner, in a centred row.
void BannerUIManager::MakeCircles() {
  const std::size_t count = _bannerlist.size();
  if (mBannerCircleList.size() == count || !kReleaseCircle) return;
  while (mBannerCircleList.size() < count) {
    SceneObject* dot = CopyAsTemplate(*kReleaseCircle);
    dot->HangUnder(kReleaseCircle->parent(), false);
    dot->SetLocal({});
    dot->SetLayer(object().layer);
    dot->SwitchOn(true);
    if (PushButton* button = dot->Own<PushButton>())
      button->onTap.Set(Bound(this, [this, ref = Ref<SceneObject>(dot)] { OnClick_BannerCircleUnit(ref.get()); }));
    mBannerCircleList.emplace_back(dot);
  }
  while (mBannerCircleList.size() > count) {
    Remove(mBannerCircleList.front().get());
    mBannerCircleList.erase(mBannerCircleList.begin());
  }
  kReleaseCircle->SwitchOn(false);
  if (mBannerCircleList.empty()) return;

  const Widget* look = mBannerCircleList[0]->Own<Widget>();
  const float each = kCircleInterval + static_cast<float>(look ? look->width : 0);
  const float first = each * 0.5f - each * static_cast<float>(count) * 0.5f;
  for (std::size_t i = 0; i < count; ++i)
    mBannerCircleList[i]->SetLocalPosition(
        {first + each * static_cast<float>(i), kSelectCircle->local().position.y, 1});
  SetPositionSelect(0);
}

void BannerUIManager::MarkCircle(int i) {
  if (mBannerCircleList.empty()) return;
  const auto dot = std::min(static_cast<std::size_t>(i), mBannerCircleList.size() - 1);
  kSelectCircle->SetLocalPosition(mBannerCircleList[dot]->local().position);
}

void BannerUIManager::SetPositionSelect(int i) {
  if (i < 0 || i >= _GetBannerElementCount()) return;
  _index = i;
  if (_listInstance->RowCount() > 0) _listInstance->SetFocus(i, false, 0.5f);
  kSelectCircle->SwitchOn(true);
  FGlobalTimer::Instance().ResetTimer(_timeid);
  MarkCircle(i);
}

void BannerUIManager::OnClick_BannerLeftBtn() {
  const int count = _GetBannerElementCount();
  if (count > 0) SetPositionSelect((_index + count - 1) % count);
}

void BannerUIManager::OnClick_BannerRigthBtn() {
  const int count = _GetBannerElementCount();
  if (!object().Live() || count == 0 || _listInstance->ScrollView->dragging()) return;
  SetPositionSelect((_index + 1) % count);
}

void BannerUIManager::OnClick_BannerCircleUnit(SceneObject* dot) {
  auto found = std::find(mBannerCircleList.begin(), mBannerCircleList.end(), dot);
  if (dot && found != mBannerCircleList.end()) SetPositionSelect(static_cast<int>(found - mBannerCircleList.begin()));
}

void BannerUIManager::OnPressMoving() {
  if (!_listInstance || !_listInstance->ScrollView || _bannerlist.empty()) return;
  if (_bannerSlotSizeX == 0) {
    const Widget* cell = _listInstance->TargetItem->Own<Widget>();
    _bannerSlotSizeX = cell ? static_cast<float>(cell->width) : _listInstance->ItemSize.x;
  }
  const float x = _listInstance->ScrollView->object().local().position.x;
  const int index = x < 0 && _bannerSlotSizeX > 0 ? static_cast<int>(std::nearbyint(-x / _bannerSlotSizeX)) : 0;
  _index = std::min(index, _GetBannerElementCount() - 1);
  MarkCircle(_index);
}

void BannerUIManager::_UpdateBannerListSlot(int index, SceneObject* cell) {
  auto* slot = cell->Own<UIBannerSlot>();
  if (slot && index >= 0 && index < _GetBannerElementCount())
    slot->UpdateSlot(UIBannerSlot::ePosType::Banner, index, *_bannerlist[index]);
}
