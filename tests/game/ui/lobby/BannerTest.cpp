/*
 * Follows two kinds of banner to where they lead: the one on the main panel to a draw, and those
 * of the package popup to their store. Both tests go through TapInView, which walks the list's
 * cells and taps the first button that nothing hinders.
 */
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/BannerUIManager.h"
#include "game/ui/store/UIPackagePopup.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "tests/support/LobbyVisit.h"

namespace {

// Taps the one that the player sees.
bool TapInView(const FList& list) {
  for (const FList::CListViewItem& cell : list.ListItem()) {
    const PushButton* button = cell.mGameObject ? cell.mGameObject->Own<PushButton>() : nullptr;
    if (button && Hand::Hindrance(*button).empty()) return Hand::Tap(button).empty();
  }
  // Reached when no cell has a free button, so callers can tell a missing target from a tap.
  return false;
}

TEST_F(LobbyVisit, ABannerLeadsToTheDrawItShows) {
  auto* banners = Screens().GetActiveUI("MainPanel")->object().Below<BannerUIManager>();
  ASSERT_TRUE(banners && banners->Index() == 0);
  Seconds(1);
  ASSERT_TRUE(TapInView(*banners->_listInstance));
  Seconds(2);
  const auto* draws = Screens().GetActiveUI<UIGachaPanel>("GachaPanel");
  ASSERT_TRUE(draws);
  EXPECT_EQ(draws->SeleteTab(), 0);
}

TEST_F(LobbyVisit, PackagesOnOfferAreTurnedOneByOneInTheirOrder) {
  auto& banners = run.info().ServerData().BannerList;
  banners.clear();
  // Filed as 3, 1, 2 so that the popup has to sort by FunctionValue1 to show store 1 first.
  for (const auto& [order, store] : {std::pair{"3", 3}, {"1", 1}, {"2", 2}}) {
    auto banner = std::make_shared<BannerData>();
    banner->BannerType = +eBannerType::LOGIN_PACKAGE_BG;
    banner->FunctionValue1 = order;
    banner->BannerTypeValue = store;
    banners.push_back(banner);
  }
  Screens().ShowUI("BannerPopup", true);
  Seconds(1);
  const auto tapped = [this] {
    const FComponent* popup = Screens().GetActiveUI("BannerPopup");
    // 0 is none of the three stores, so a failed tap fails the comparison.
    if (!popup || !TapInView(*popup->object().Below<FList>())) return 0;
    Seconds(0.5f);
    Seconds(0.5f);
    Screens().HideUI("PackagePopup", false);
    Seconds(0.5f);
    return Screens().GetUI<UIPackagePopup>("PackagePopup")->PackageStoreID;
  };
  EXPECT_EQ(tapped(), 1);
  Tap("BannerPopup", "OnClick_LeftBtn");
  Seconds(1);
  // Left from the first banner wraps round to the last, store 3. Two steps right then pass 1 and
  // stop at 2.
  EXPECT_EQ(tapped(), 3);
  Tap("BannerPopup", "OnClieck_RightBtn");
  Tap("BannerPopup", "OnClieck_RightBtn");
  Seconds(1);
  EXPECT_EQ(tapped(), 2);
  Tap("BannerPopup", "OnClick_CloseBtn");
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("BannerPopup"));
}

}  // namespace
