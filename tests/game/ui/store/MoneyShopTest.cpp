/*
 * Plays the shops that sell packages, crystals, wishes, arena wares and event wares, by tapping
 * the screens and then reading balances, item counts and notices back from the run. What is on
 * offer comes from the server data: a test writes banners, sales or a monthly pack there before it
 * opens the screen that shows them. Tapping a button and answering the question it raises are
 * separate steps with Seconds between them, so that screens have time to appear or go. Sales for
 * money end in LocalStore, whose outcome a test can choose.
 */
#include "engine/base/DateTime.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/UserMonthlyData.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/lobby/NoticeMark.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/UIPackagePopup.h"
#include "game/ui/store/UIStorePanel.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "tests/support/LobbyVisit.h"

namespace {

class MoneyShopTest : public LobbyVisit {
 protected:
  // Crystals start at zero, so sums such as 200 + 300 or 60 a day are compared with the whole
  // balance and not with a difference.
  MoneyShopTest() { run.Goods(eGOODSTYPE::CASH) = 0; }

  static UIPackagePopup& Packages() { return *Screens().GetActiveUI<UIPackagePopup>("PackagePopup"); }
  std::int64_t& Crystals() { return run.Goods(eGOODSTYPE::CASH); }
  void TapTab(const Part<FTab>& tab, int index) {
    ASSERT_EQ(Hand::Tap(tab->object(), "OnClickTab", index), "");
    Seconds(0.3f);
  }
  void CloseRewards() {
    ASSERT_TRUE(Screens().IsActiveUI("RewardListPopup"));
    // Rewards may come as several popups in a row, so it closes until none is active. The limit of
    // five, two and a half seconds in all, ends the loop even if one stays.
    for (int i = 0; i < 5 && Screens().IsActiveUI("RewardListPopup"); ++i) {
      Screens().GetActiveUI("RewardListPopup")->OnClickClose();
      Seconds(0.5f);
    }
  }
};

TEST_F(MoneyShopTest, APackageBringsEachOfItsThingsOnceAndIsSoldOut) {
  Tap("MainPanel", "OnClick_PackageBtn");
  Seconds(0.5f);
  ASSERT_EQ(Packages().Packages(), 1);  // nobody sells the monthly pack offline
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
  // The gold was noted before all three attempts, the refused question, the cancelled sale and the
  // real one, so a second payout anywhere would make this more than 20,000.
  EXPECT_EQ(Gold(), gold + 20'000);
  EXPECT_EQ(run.info().GetItemIDCount(2001), 3);
  EXPECT_EQ(run.info().GetItemIDCount(1002), 10);
  CloseRewards();
  ASSERT_TRUE(Screens().IsActiveUI("PackagePopup"));
  EXPECT_EQ(Packages().kPrice->kBuyLabel->text, Says(1580));
  EXPECT_FALSE(Offers("PackagePopup", "OnClick_BuyBtn"));
  EXPECT_FALSE(Preferences::Has("IAPBuyReceipt"));
}

// The server says in banners what is special about a package, and until when.
TEST_F(MoneyShopTest, ABannerPutsAPackageInItsPlace) {
  constexpr int kPack = 2001;
  const DateTime now = GameSupport::GetCurrentServerTime();
  auto banner = std::make_shared<BannerData>();
  banner->BannerType = +eBannerType::PACKAGE_BG;
  banner->BannerTypeValue = kPack;
  banner->FunctionValue2 = "Char";
  banner->StartDate = now.AddDays(-2);
  banner->EndDate = now.AddDays(-1);
  // The list shares this very object, so changing the banner's fields further down changes the
  // server's data without a new list.
  run.info().ServerData().BannerList = {banner};
  GameSupport::PaymentAgreement_Package(kPack, "PackagePopup");
  Seconds(0.5f);
  EXPECT_EQ(Packages().kPackageTab->kSelectTab, 1) << "a heroine's package whose time is over";
  EXPECT_EQ(Packages().Packages(), 1);
  Tap("PackagePopup", "OnClick_CloseBtn");
  Seconds(0.5f);

  // For the same package, now with a banner that runs from two days ago until tomorrow, "gacha"
  // leads to tab 0, and the way to buy is the gacha button instead of the usual one.
  banner->FunctionValue2 = "gacha";
  banner->EndDate = now.AddDays(1);
  GameSupport::PaymentAgreement_Package(kPack, "PackagePopup");
  Seconds(0.5f);
  EXPECT_EQ(Packages().kPackageTab->kSelectTab, 0);
  EXPECT_FALSE(Offers("PackagePopup", "OnClick_BuyBtn"));
  Tap("PackagePopup", "OnClick_GachaBtn");
  Seconds(0.3f);
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_EQ(run.info().GetItemIDCount(2001), 3);
  EXPECT_EQ(run.info().RewardList().size(), 3u) << "in the order of the show";
}

TEST_F(MoneyShopTest, WhoeverHesitatesUntilASaleIsOverPaysNothing) {
  constexpr int kPack = 2001;
  const DateTime now = GameSupport::GetCurrentServerTime();
  auto banner = std::make_shared<BannerData>();
  banner->BannerType = +eBannerType::PACKAGE_BG, banner->BannerTypeValue = kPack;
  banner->StartDate = now.AddDays(-1), banner->EndDate = now.AddMinutes(1);
  run.info().ServerData().BannerList = {banner};
  GameSupport::PaymentAgreement_Package(kPack, "PackagePopup");
  Seconds(0.5f);
  Tap("PackagePopup", "OnClick_BuyBtn");
  Seconds(0.3f);
  // The question was opened while the sale had a minute left. Moving the end to a minute ago lets
  // it run out between question and answer, so the time must be checked again on Yes.
  banner->EndDate = now.AddMinutes(-1);
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_TRUE(LocalStore::Current().purchases.empty());
  EXPECT_EQ(Told(), Says(3009));
}

TEST_F(MoneyShopTest, APackageThatComesBackIsSoldOutOnlyUntilThen) {
  constexpr int kPack = 2001;
  auto sale = std::make_shared<StoreSaleData>();
  sale->TableID = kPack, sale->LimitValue = 1'440;  // once a day
  run.info().ServerData().StoreSaleList = {sale};
  auto bought = run.info().StoreList().emplace_back(std::make_shared<StoreData>(kPack, 0));
  // The entry's time is the moment when the package comes back, not when it was bought. An hour
  // ago and 25 hours ago both sell again, although an hour is far less than the 1,440 minutes of
  // the limit; an hour ahead is still sold out.
  for (const int minutes : {-60, -1'500, 60}) {
    bought->SetTime(GameSupport::GetCurrentRealServerTime().AddMinutes(minutes));
    GameSupport::PaymentAgreement_Package(kPack, "PackagePopup");
    Seconds(0.5f);
    EXPECT_EQ(Packages().kPrice->Sells(), minutes < 0);
    EXPECT_FALSE(Packages().kLimitedObj->ownSwitch()) << "nobody counts how often";
    Tap("PackagePopup", "OnClick_CloseBtn");
    Seconds(0.5f);
  }
}

TEST_F(MoneyShopTest, AMonthsPackCanBeExtendedBeforeItsEnd) {
  constexpr int kPremium = 2, kMonthly = 2022, kExtended = 2023;
  auto pack = std::make_shared<MonthlyData>();
  pack->MonthlyTableID = kPremium;
  run.info().UserMonthlyData().MonthlyDataList = {pack};
  // With 20 days left the running pack can't be bought again and its price is dimmed. With 3 days
  // left the extension is shown and its price isn't dimmed. Either way two packages are listed.
  for (const auto& [days, listed] : {std::pair(20, kMonthly), {3, kExtended}}) {
    pack->MonthlyEndTime = GameSupport::GetCurrentServerTime().AddDays(days);
    GameSupport::PaymentAgreement_Package(listed, "PackagePopup");
    Seconds(0.5f);
    EXPECT_EQ(Packages().Packages(), 2);
    EXPECT_EQ(Packages().MonthlyExtendObj->ownSwitch(), listed == kExtended);
    EXPECT_EQ(Packages().kPrice->kBuyDimdObj->ownSwitch(), listed == kMonthly);
    Tap("PackagePopup", "OnClick_CloseBtn");
    Seconds(0.5f);
  }
  run.info().UserMonthlyData().MonthlyDataList.clear();
}

TEST_F(MoneyShopTest, CrystalsComeForACostumeThatSheOwns) {
  constexpr int kCostume = 1002, kWardrobePack = 2006;
  run.info().UserData().Level = 16;
  // She has to own the costume before the package is bought, as crystals then take its place. From
  // zero, 200 + 300 must be the whole balance of 500.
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

TEST_F(MoneyShopTest, CrystalsArePresentsThatComeBack) {
  constexpr int kNextIn = 1059;
  const auto after = [](double hours) { SetClock(DateTime::UtcNow().AddMinutes(hours * 60), {}); };
  GameSupport::PaymentAgreement_Cash();
  Seconds(0.5f);
  FComponent* shop = Screens().GetActiveUI("CashBuyPopup");
  ASSERT_TRUE(shop);
  // A mark that isn't found counts as off, so the EXPECT_TRUE before the first purchase is what
  // proves that there is one.
  const auto isMarked = [] {
    for (const NoticeMark* mark : Screens().GetUI("TopPanel")->object().BelowAll<NoticeMark>(true))
      if (mark->kind == NotificationManager::eTYPE::SHOP_MPOINT) return mark->object().ownSwitch();
    return false;
  };
  EXPECT_TRUE(isMarked());
  const auto buy = [&](std::size_t row) {
    return Hand::Tap(*shop->object().Below<FList>()->ListItem().at(row).mGameObject, "OnClick_BuyBtn");
  };
  // Each round takes the present and lets 21 hours pass, 1,260 minutes and so less than a full
  // day, after which it must be on offer again. Nothing is spent in between: the balance goes from
  // 60 to 120.
  for (const int days : {1, 2}) {
    ASSERT_EQ(buy(0), "");
    Seconds(0.3f);
    Tap("StoreBuyPopup", "OnClick_BuyBtn");
    Seconds(0.5f);
    EXPECT_EQ(Crystals(), 60 * days);
    EXPECT_EQ(run.info().UserData().HardCash, 60 * days);
    CloseRewards();
    EXPECT_FALSE(isMarked());
    auto* price = shop->object().Below<FList>()->ListItem().at(0).mGameObject->Below<UIMoneyPriceUnit>();
    ASSERT_TRUE(price);
    EXPECT_FALSE(price->Sells());
    // The label also holds the time that is left, which changes, so only the first four bytes are
    // compared.
    EXPECT_EQ(price->kBuyLabel->text.substr(0, 4), Says(kNextIn).substr(0, 4));
    after(21);  // it is looked at all the time
    Seconds(0.3f);
    EXPECT_TRUE(price->Sells());
  }
  for (const std::size_t later : {1, 2, 3, 4}) {
    auto* price = shop->object().Below<FList>()->ListItem().at(later).mGameObject->Below<UIMoneyPriceUnit>();
    EXPECT_EQ(price->Sells(), false) << later;
  }
}

TEST_F(MoneyShopTest, AHundredDrawsGrantAWish) {
  // 5 is the store's number for the purchase, not a count of draws.
  constexpr int kTenDraws = 5;
  run.info().ServerData().StoreSaleList.clear();
  run.info().UserData().ItemSlotCnt = 1'000;
  Gold() = 100'000;
  Crystals() = 300 * 10;
  // Ten rounds at 300 crystals use up the 3,000, and each adds ten points: 10 after the first, 100
  // after the last, which is what one wish costs.
  for (int draws = 0; draws < 100; draws += 10) {
    run.info().Send_ReqStorePurchase(kTenDraws, false, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(run.Goods(eGOODSTYPE::DESIREPOINT), draws + 10);
  }
  Card(10);  // she is known, so that no greeting follows
  UIValue::Instance().SetValue(Param::GachaTab, std::string("DESIRE"));
  Tap("MainPanel", "OnClick_GachaBtn");
  Seconds(2);
  // Counted after the draws and after Card(10), so that the one card more is the wish's own.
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
  // Takes the notices so far, so that the next Told() holds only the refusal.
  Told();
  wish();
  EXPECT_FALSE(Screens().IsActiveUI("StoreBuyPopup"));
  EXPECT_EQ(Told(), Says(108));  // too few points
}

TEST_F(MoneyShopTest, TheArenasStoreOpensWithTheGrade) {
  UIValue::Instance().SetValue(Param::ArenaStoreTab, 1);
  FComponent* store = Screens().ShowUI("ArenaStorePopup", true);
  Seconds(0.5f);
  TapCell("ArenaStorePopup", 0);
  EXPECT_EQ(Told(), Says(3173, {Says(56004)})) << "from Silver on";
  ASSERT_EQ(Hand::Tap(store->object(), "OnClickTab", 0), "");
  Seconds(0.3f);
  EXPECT_EQ(Cells("ArenaStorePopup"), 2) << "nothing for badges, which only a server has";
  run.Goods(eGOODSTYPE::BATTLECOIN) = 90;
  // The ware costs 50: the first purchase leaves 40 of 90, the second can't be paid and must
  // change neither the coins nor the 3 items.
  for (const int left : {40, 40}) {
    TapCell("ArenaStorePopup", 1);
    Tap("StoreBuyPopup", "OnClick_BuyBtn");
    EXPECT_EQ(run.Goods(eGOODSTYPE::BATTLECOIN), left);
    EXPECT_EQ(run.info().GetItemIDCount(1012), 3) << "a refusal brings nothing, and doesn't say that it did";
    EXPECT_NE(Told(), "");
  }
  Tap("ArenaStorePopup", "OnClick_BackBtn");
  EXPECT_FALSE(UIValue::Instance().ContainsKey(Param::ArenaStoreTab));
}

TEST_F(MoneyShopTest, AnEventsThingsBuyItsWares) {
  constexpr int kToken = 38001, kTicket = 2003, kEvent = 5;
  SetClock(DateTime::Of(2026, 12, 21, 12), TimeSpan::Seconds(9 * 3600));  // in Seoul
  Seconds(1.2f);                                                          // the server's offers of that hour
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
  // The discount holds for one purchase: 10 tokens less 20 percent are 8, so 20 become 12. The
  // second costs the full 10 and leaves 2.
  EXPECT_EQ(run.info().GetItemIDCount(kToken), 12);
  EXPECT_FALSE(row()->Own<UIEventStoreListSlot>()->kDiscountObj->ownSwitch());
  EXPECT_TRUE(row()->Own<UIEventStoreListSlot>()->kRemainTimeObj->ownSwitch());
  const DateTime now = GameSupport::GetCurrentServerTime();
  EXPECT_EQ(row()->Own<UIEventStoreListSlot>()->kRemainTimeLabel->text,
            Says(1059, {GameSupport::GetRemainTimeString(now.AddMinutes(60), now)}));
  Told();
  buy();
  EXPECT_EQ(run.info().GetItemIDCount(kToken), 2);
  EXPECT_EQ(run.info().GetItemIDCount(kTicket), 2);
}

}  // namespace
