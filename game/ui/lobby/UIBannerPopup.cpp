/*
 * Shows the login packages as pages of a list, with a row of dots to tell which one is in view.
 * InitComponent picks the banners out of the server's list and sorts them; the list, the dots and
 * the choice of the first page all depend on that vector, so it has to be complete before they are
 * set up. The arrows and the drag events share _index as the current page and keep the marked dot
 * in step with it. A tap on a page hands its package on to GameSupport.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/PageDots.h"
#include "game/ui/framework/Screen.h"

// A package that is on offer, as large as the screen allows.
class UIBannerListSlot : public FSlot {
  CLASS(UIBannerListSlot, FSlot)
 public:
  Part<TextureView> kBannerTex;

  void UpdateSlot(const std::shared_ptr<BannerData>& banner);
  void OnClick_Slot();

 private:
  // Shared with the popup's list, so a tap still finds its banner after that list was cleared and
  // built again.
  std::shared_ptr<BannerData> _bannerdata;
};
DESCRIBE(UIBannerListSlot, kBannerTex)
OPERATIONS(UIBannerListSlot, OnClick_Slot)
REGISTER_CLASS(UIBannerListSlot)

void UIBannerListSlot::UpdateSlot(const std::shared_ptr<BannerData>& banner) {
  _bannerdata = banner;
  ShowServerPicture(*kBannerTex, banner->UrlImage, true);
}

void UIBannerListSlot::OnClick_Slot() {
  if (!_bannerdata) return;
  const std::string& screen = _bannerdata->FunctionValue2;
  // A banner may name its own screen; without one the usual package popup is used.
  GameSupport::PaymentAgreement_Package(_bannerdata->BannerTypeValue, screen.empty() ? "PackagePopup" : screen);
}

// The packages on offer, which a log-in shows: one at a time, with a dot for each.
class UIBannerPopup : public FComponent {
  CLASS(UIBannerPopup, FComponent)
 public:
  Part<FList> _BannerPopupListInstance;
  Part<SceneObject> kSelectCircle;   // marks the dot of the page in view
  Part<SceneObject> kReleaseCircle;  // the template of a dot

  void OnCreated() override;
  void InitComponent() override;
  void SetPositionSelect(int i);
  void OnClick_LeftBtn() { Turn(-1); }
  void OnClieck_RightBtn() { Turn(1); }
  void OnClick_ShowPackagePopup() { OnClickClose(); }
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  void Turn(int step);
  // OnPressMoving has kept _index up to date during the drag, so this brings the list to rest on
  // that page.
  void OnDragFinished() { SetPositionSelect(_index); }
  void OnPressMoving();
  int FirstPage() const;
  int _GetBannerElementCount() { return static_cast<int>(_bannerdataList.size()); }
  void _UpdateBannerListSlot(int index, UIBannerListSlot& slot) { slot.UpdateSlot(_bannerdataList[index]); }

  std::vector<std::shared_ptr<BannerData>> _bannerdataList;
  PageDots _bannerCircleList;
  int _index = 0;
};
DESCRIBE(UIBannerPopup, _BannerPopupListInstance, kSelectCircle, kReleaseCircle)
OPERATIONS(UIBannerPopup, OnClick_LeftBtn, OnClieck_RightBtn, OnClick_ShowPackagePopup, OnClick_BackBtn,
           OnClick_CloseBtn)
REGISTER_CLASS(UIBannerPopup)

void UIBannerPopup::OnCreated() {
  Base::OnCreated();
  FList& list = *_BannerPopupListInstance;
  // The list asks for its rows through these two methods, so it must be updated whenever
  // _bannerdataList changes.
  list.Shows(this, &UIBannerPopup::_GetBannerElementCount, &UIBannerPopup::_UpdateBannerListSlot);
  list.ScrollView->onDragFinished.Add(Bound(this, &UIBannerPopup::OnDragFinished));
  list.ScrollView->onPressMoving.Add(Bound(this, &UIBannerPopup::OnPressMoving));
}

// The rank arrives as text and is compared as a number: as text, "10" would come before "9".
static int OrderOf(const BannerData& banner) {
  int order = 0;
  ToNumber(banner.FunctionValue1, order);
  return order;
}

void UIBannerPopup::InitComponent() {
  constexpr float kGap = 1;
  _bannerdataList.clear();
  for (const std::shared_ptr<BannerData>& banner : GameInfo::Instance().ServerData().BannerList)
    if (banner->BannerType == +eBannerType::LOGIN_PACKAGE_BG) _bannerdataList.push_back(banner);
  // A stable sort, so banners of equal rank keep the server's order.
  std::stable_sort(_bannerdataList.begin(), _bannerdataList.end(),
                   [](const auto& a, const auto& b) { return OrderOf(*a) < OrderOf(*b); });
  _BannerPopupListInstance->UpdateList(true);
  _bannerCircleList.Make(_bannerdataList.size(), *kReleaseCircle, *kSelectCircle, kGap);
  SetPositionSelect(FirstPage());
}

// The first one that is still for sale.
int UIBannerPopup::FirstPage() const {
  constexpr int kPackages = 3;
  using Row = GameClientTable::StoreDisplayGoods::Param;
  // Goes through the pages in display order. A banner without a row among the packages is passed
  // over, as is one whose row isn't to be shown.
  for (std::size_t i = 0; i < _bannerdataList.size(); ++i) {
    const Row* package = Tables::Client().FindStoreDisplayGoods([&](const Row& row) {
      return row.PanelType == kPackages && row.StoreID == _bannerdataList[i]->BannerTypeValue;
    });
    if (package && GameSupport::IsShowStoreDisplay(*package)) return static_cast<int>(i);
  }
  // With none for sale the first page is used; for an empty list SetPositionSelect turns the 0
  // away.
  return 0;
}

void UIBannerPopup::SetPositionSelect(int i) {
  // Also covers the empty list, where the count is 0 and no index is in range.
  if (i < 0 || i >= _GetBannerElementCount()) return;
  _index = i;
  if (_BannerPopupListInstance->RowCount() > 0) _BannerPopupListInstance->SetFocus(i, false, 0.5f);
  kSelectCircle->SwitchOn(true);
  _bannerCircleList.Mark(i, *kSelectCircle);
}

void UIBannerPopup::Turn(int step) {
  const int count = _GetBannerElementCount();
  // The count is a divisor below, so 0 must leave here. During a drag the arrows do nothing, since
  // the finger moves the list.
  if (count == 0 || _BannerPopupListInstance->ScrollView->dragging()) return;
  // Adding count keeps the sum from going negative, as % would keep the sign. With 3 pages, left
  // from 0 gives (0 - 1 + 3) % 3 = 2, and right from 2 gives 6 % 3 = 0.
  SetPositionSelect((_index + step + count) % count);
}

void UIBannerPopup::OnPressMoving() {
  // Only the index and the dot follow here; setting the list's focus would pull it away from the
  // finger.
  _index = _bannerCircleList.PageInView(*_BannerPopupListInstance, _GetBannerElementCount());
  _bannerCircleList.Mark(_index, *kSelectCircle);
}
