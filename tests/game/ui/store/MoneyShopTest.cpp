#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/store/UIPackagePopup.h"
#include "game/ui/store/UIStorePanel.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "tests/support/LobbyVisit.h"

namespace {

class MoneyShopTest : public LobbyVisit {
 protected:
  MoneyShopTest() { run.Goods(eGOODSTYPE::CASH) = 0; }

  static UIPackagePopup& Packages() { return *Screens().GetActiveUI<UIPackagePopup>("PackagePopup"); }
  std::int64_t& Crystals() { return run.Goods(eGOODSTYPE::CASH); }
  void TapTab(const Part<FTab>& tab, int index) {
    ASSERT_EQ(Hand::Tap(tab->object(), "OnClickTab", index), "");
    Seconds(0.3f);
  }
  void CloseRewards() {
    ASSERT_TRUE(Screens().IsActiveUI("RewardListPopup"));
    for (int i = 0; i < 5 && Screens().IsActiveUI("RewardListPopup"); ++i) {
      Screens().GetActiveUI("RewardListPopup")->OnClickClose();
      Seconds(0.5f);
    }
  }
};

TEST_F(MoneyShopTest, APackageBringsEachOfItsThingsOnceAndIsSoldOut) {
  Tap("MainPanel", "OnClick_PackageBtn");
  Seconds(0.5f);
  ASSERT_EQ(Packages().Packages(), 2);  // the first one, and the monthly pack
  const std::int64_t gold = Gold();
  Tap("PackagePopup", "OnClick_BuyBtn");
  Seconds(0.3f);
  Tap("MessagePopup", "OnClickNo");
  EXPECT_EQ(LocalStore::Current().purchases.size(), 0u);

  Seconds(0.3f);
  for (LocalStore::Outcome outcome : {LocalStore::Outcome::Cancel, LocalStore::Outcome::Sell}) {
    LocalStore::Current().outcome = outcome;
    Tap("PackagePopup", "OnClick_BuyBtn");
    Seconds(0.3f);
    Tap("MessagePopup", "OnClickYes");
    Seconds(0.5f);
    if (outcome == LocalStore::Outcome::Cancel) {
      EXPECT_EQ(Told(), Says(3212));
    }
  }
  EXPECT_EQ(Gold(), gold + 20'000);
  EXPECT_EQ(run.info().GetItemIDCount(2001), 3);
  EXPECT_EQ(run.info().GetItemIDCount(1002), 10);
  CloseRewards();
  ASSERT_TRUE(Screens().IsActiveUI("PackagePopup"));
  EXPECT_EQ(Packages().kPrice->kBuyLabel->text, Says(1580));
  EXPECT_FALSE(Offers("PackagePopup", "OnClick_BuyBtn"));
  EXPECT_FALSE(Preferences::Has("IAPBuyReceipt"));
}

TEST_F(MoneyShopTest, CrystalsComeForACostumeThatSheOwns) {
  constexpr int kCostume = 1002, kWardrobePack = 2006;
  run.server().AddCostume(kCostume);
  GameSupport::PaymentAgreement_Package(kWardrobePack, "PackagePopup");
  Seconds(0.5f);
  EXPECT_EQ(Packages().kPackageInfoNameLabel->text, Says(57026));
  Tap("PackagePopup", "OnClick_BuyBtn");
  Seconds(0.3f);
  Tap("PackageBuyPopup", "OnClick_YesBtn");
  Seconds(0.5f);
  EXPECT_EQ(Crystals(), 200 + 300);
  CloseRewards();
}

TEST_F(MoneyShopTest, CrystalsAreBoughtAndCounted) {
  GameSupport::PaymentAgreement_Cash();
  Seconds(0.5f);
  FComponent* shop = Screens().GetActiveUI("CashBuyPopup");
  ASSERT_TRUE(shop);
  for (const int bought : {1, 2}) {
    const auto& rows = shop->object().Below<FList>()->ListItem();
    ASSERT_EQ(Hand::Tap(*rows.at(1).mGameObject, "OnClick_BuyBtn"), "");
    Seconds(0.3f);
    Tap("StoreBuyPopup", "OnClick_BuyBtn");
    Seconds(0.5f);
    EXPECT_EQ(Crystals(), 300 * bought);
    EXPECT_EQ(run.info().UserData().HardCash, 300 * bought);
    CloseRewards();
  }
}

TEST_F(MoneyShopTest, AHundredDrawsGrantAWish) {
  constexpr int kTenDraws = 5;
  run.info().ServerData().StoreSaleList.clear();
  run.info().UserData().ItemSlotCnt = 1'000;
  Gold() = 100'000;
  Crystals() = 300 * 10;
  for (int draws = 0; draws < 100; draws += 10) {
    run.info().Send_ReqStorePurchase(kTenDraws, false, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(run.Goods(eGOODSTYPE::DESIREPOINT), draws + 10);
  }
  Card(10);  // she is known, so that no greeting follows
  UIValue::Instance().SetValue(Param::GachaTab, std::string("DESIRE"));
  Tap("MainPanel", "OnClick_GachaBtn");
  Seconds(2);
  const std::size_t cards = run.info().CardList().size();
  auto& wishes = *Screens().GetActiveUI<UIGachaPanel>("GachaPanel")->_DesireListInstance;
  const auto wish = [&] {
    ASSERT_EQ(Hand::Tap(wishes.ListItem().at(0).mGameObject->Own<PushButton>()), "");
    Seconds(0.5f);
  };
  wish();
  Tap("StoreBuyPopup", "OnClick_BuyBtn");
  Seconds(1);
  EXPECT_EQ(run.info().CardList().size(), cards + 1);
  EXPECT_EQ(run.Goods(eGOODSTYPE::DESIREPOINT), 0);
  EXPECT_EQ(Gold(), 50'000);
  Told();
  wish();
  EXPECT_FALSE(Screens().IsActiveUI("StoreBuyPopup"));
  EXPECT_EQ(Told(), Says(108));  // too few points
}

TEST_F(MoneyShopTest, AnEventsThingsBuyItsWares) {
  constexpr int kToken = 38001, kTicket = 2003, kEvent = 5;
  auto sale = std::make_shared<StoreSaleData>();
  sale->TableID = 251, sale->DiscountRate = 20, sale->LimitValue = 60;  // again in an hour
  run.info().ServerData().StoreSaleList = {sale};
  run.server().AddItem(kToken, 20);
  Tap("MainPanel", "OnClick_StoreBtn");
  Seconds(2);
  const UIStorePanel& store = *Screens().GetActiveUI<UIStorePanel>("StorePanel");
  TapTab(store.kMainTab, kEvent);
  const auto row = [&store] { return store._EventStoreListInstance->ListItem().at(1).mGameObject; };
  const auto buy = [&] {
    ASSERT_EQ(Hand::Tap(row()->Own<PushButton>()), "");
    Seconds(0.3f);
    Tap("StoreBuyPopup", "OnClick_BuyBtn");
    Seconds(0.5f);
  };
  EXPECT_TRUE(row()->Own<UIEventStoreListSlot>()->kDiscountObj->ownSwitch());
  buy();
  EXPECT_EQ(run.info().GetItemIDCount(kToken), 12);
  EXPECT_FALSE(row()->Own<UIEventStoreListSlot>()->kDiscountObj->ownSwitch());
  EXPECT_TRUE(row()->Own<UIEventStoreListSlot>()->kRemainTimeObj->ownSwitch());
  Told();
  buy();
  EXPECT_EQ(run.info().GetItemIDCount(kToken), 2);
  EXPECT_EQ(run.info().GetItemIDCount(kTicket), 2);
}

}  // namespace
