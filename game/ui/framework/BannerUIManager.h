#pragma once
#include "game/data/ServerData.h"
#include "game/ui/framework/PageDots.h"
#include "game/ui/framework/Screen.h"

// The banners that the servers show now, one after another, with a dot for each.
class BannerUIManager : public FUnit {
  CLASS(BannerUIManager, FUnit)
 public:
  Part<FList> _listInstance;
  float kBannerScrollTime = 3;       // seconds until the next one comes by itself
  float kCircleInterval = 1;         // between dots
  Part<SceneObject> kSelectCircle;   // marks the dot of the banner in view
  Part<SceneObject> kReleaseCircle;  // the template of a dot

  void SetPositionSelect(int i);
  void OnClick_BannerLeftBtn();
  void OnClick_BannerRigthBtn();
  void OnDragFinished() { SetPositionSelect(_index); }
  void OnPressMoving();
  int Index() const { return _index; }

  void Plan(ScreenPlan& plan) const override;
  void OnFirstFrame() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void _UpdateBannerListSlot(int index, SceneObject* cell);
  int _GetBannerElementCount() const { return static_cast<int>(_bannerlist.size()); }

  std::vector<std::shared_ptr<BannerData>> _bannerlist;
  PageDots _dots;
  int _index = 0;
  int _timeid = -1;
};
DESCRIBE(BannerUIManager, _listInstance, kBannerScrollTime, kCircleInterval, kSelectCircle, kReleaseCircle)
OPERATIONS(BannerUIManager, OnClick_BannerLeftBtn, OnClick_BannerRigthBtn)
