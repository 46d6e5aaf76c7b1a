/*
 * Checks that money paid in the store becomes goods exactly once, even if a run ends, a request is
 * in the way or the server fails. A receipt and its store row wait in the preferences until the
 * goods are credited; CreditWaiting takes up such a receipt and tells whether there was one.
 * Buying and crediting go on over several frames, so frames are run after each step. Ended runs
 * are played by destroying one Purchase and making another on the same data folder.
 */
#include "engine/base/Random.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/net/records/StoreRecords.h"
#include "game/ui/title/IAPManager.h"
#include "tests/support/AccountFixture.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/RememberingStore.h"
#include "tests/support/TemporaryFolder.h"

namespace {

constexpr int kCash300 = 2011, kCash60 = 2010, kPass = 2030;

// One run of an offline account. With a folder its data outlasts the object, so a later Purchase
// on the same folder continues it.
struct Purchase {
  explicit Purchase(const std::string& folder = "") : run(folder) {
    run.info().StoreList().clear();
    // A limit of 1,000 on every sale keeps the repeated buying in these tests from being refused.
    for (const auto& sale : run.info().ServerData().StoreSaleList) sale->LimitType = 1, sale->LimitValue = 1'000;
    Frames();
  }

  void Frames(int count = 5) {
    for (; count > 0; --count) run.engine.Frame(0.02f);
  }
  // Appends each result to said, so the text shows the order of the results and whether a callback
  // ran twice.
  void Buy(int row) {
    IAPManager::Instance().Buy(
        *Tables::Game().FindStore(row), [this](int, const PktMsgType*) { said += "credited "; },
        [this] { said += "failed "; });
    Frames();
  }
  std::int64_t& Cash() { return run.Goods(eGOODSTYPE::CASH); }

  OfflineAccount run;
  std::string said;
};

TEST(Purchase, WhatIsPaidIsCreditedOnce) {
  Purchase player;
  player.Cash() = 0;
  player.Buy(kCash300);
  EXPECT_EQ(player.Cash(), 300);
  EXPECT_EQ(player.said, "credited ");
  // Both entries must go once the goods are there; a leftover receipt could be credited again.
  EXPECT_FALSE(Preferences::Has("IAPBuyReceipt") || Preferences::Has("IAPBuyStoreID"));
  EXPECT_FALSE(IAPManager::Instance().CreditWaiting({}));

  for (LocalStore::Outcome outcome : {LocalStore::Outcome::Cancel, LocalStore::Outcome::Fail}) {
    LocalStore::Current().outcome = outcome;
    player.Buy(kCash300);
  }
  LocalStore::Current().outcome = LocalStore::Outcome::Sell;
  player.Buy(kPass);  // nobody could give it
  EXPECT_EQ(LocalStore::Current().purchases.size(), 3u);
  EXPECT_EQ(player.Cash(), 300);
  // Four attempts give one credit and three failures, each reported once.
  EXPECT_EQ(player.said, "credited failed failed failed ");
  EXPECT_FALSE(IAPManager::Instance().IsBuying);
  EXPECT_FALSE(Preferences::Has("IAPBuyStoreID"));
}

TEST(Purchase, WhatWaitsOutlivesAnAccountThatStartsOver) {
  Purchase player;
  // Written by hand to match a run that ended after the payment and before the credit.
  Preferences::SetText("IAPBuyReceipt", "paid");
  Preferences::SetInt("IAPBuyStoreID", kCash300);
  Preferences::SetText("IAPSettledReceipts", "7 ");
  IAPManager::EraseAllButPurchases();
  // Other data is erased, so the receipt found below was spared on purpose and not because nothing
  // was erased.
  EXPECT_FALSE(Preferences::Has("UserData_Level"));
  player.Cash() = 0;
  EXPECT_TRUE(IAPManager::Instance().CreditWaiting({}));
  player.Frames();
  EXPECT_EQ(player.Cash(), 300);
}

TEST(Purchase, ItWaitsForARequestThatRuns) {
  Purchase player;
  player.Cash() = 0;
  // Stands for another request still without a reply. The credit must wait until it is cleared,
  // though the payment itself has gone through.
  player.run.info().AddProtocolData(ePacketType::Lobby, 1, 0, {});
  player.Buy(kCash300);
  EXPECT_EQ(player.Cash(), 0);
  player.run.info().ClearProtocolData();
  player.Frames();
  EXPECT_EQ(player.Cash(), 300);
}

TEST(Purchase, AnEndedRunLosesNothingAndGivesNothingTwice) {
  const TemporaryFolder folder;
  {
    Purchase player(folder.path);
    player.Cash() = 0;
    // Saves the account with no cash, so that the next run loads a known amount.
    player.run.server().SaveLocalData();
    player.run.info().AddProtocolData(ePacketType::Lobby, 1, 0, {});
    player.Buy(kCash300);  // paid, and the run ends
  }
  for (int start = 0; start < 2; ++start) {
    Purchase player(folder.path);
    // The first start finds the receipt and credits it; the second must find nothing and still
    // show 300.
    EXPECT_EQ(IAPManager::Instance().CreditWaiting({}), start == 0);
    player.Frames();
    EXPECT_EQ(player.Cash(), 300);
  }
}

// The end may come before the store has taken the money, or heard that the game knows, or before the goods came.
TEST(Purchase, AHundredEndedRunsGiveWhatWasPaidAndNoMore) {
  const TemporaryFolder folder;
  // The store's record of payments is a file, since it has to outlive the runs just as a real
  // store would.
  const std::string ledger = folder.path + "/ledger";
  {
    Purchase player(folder.path);
    player.Cash() = 0;
    player.run.server().SaveLocalData();
    player.Frames();
  }
  int paid = 0;
  for (int start = 0; start < 100; ++start) {
    Purchase player(folder.path);
    RememberingStore::Open(ledger).hears = Random::Whole(0, 3) != 0;
    // Two runs in three have a request in the way, so their purchases can't be credited before
    // they end.
    if (start % 3 != 0) player.run.info().AddProtocolData(ePacketType::Lobby, 1, 0, {});  // another request runs
    IAPManager::Instance().Init();
    // The random numbers of frames make the runs end at different points between payment and
    // credit.
    player.Frames(Random::Whole(0, 3));
    IAPManager::Instance().CreditWaiting({});
    player.Frames(Random::Whole(0, 3));
    if (IAPManager::Instance().IAPNULL_CHECK())
      IAPManager::Instance().Buy(*Tables::Game().FindStore(start % 2 == 0 ? kCash300 : kCash60), {}, {});
    player.Frames(Random::Whole(0, 6));
  }
  Purchase player(folder.path);
  RememberingStore::Open(ledger);
  const auto payments = RememberingStore::Payments(ledger);
  // The expected sum comes from the store's record, independent of what the game believes it was
  // paid.
  for (const auto& [receipt, payment] : payments) paid += payment.first == "cash_300" ? 300 : 60;
  // A pass may settle just one receipt, so there is one pass more than there are payments.
  for (std::size_t i = 0; i <= payments.size(); ++i) {
    IAPManager::Instance().Init();
    player.Frames(2);
    IAPManager::Instance().CreditWaiting({});
    player.Frames(2);
  }
  // Guards the test itself: with few payments the sums could agree without showing much.
  EXPECT_GT(payments.size(), 30u);
  EXPECT_EQ(player.Cash(), paid);
  // Read anew after the settling: the store must have heard of every receipt, or it would offer it
  // again.
  for (const auto& [receipt, payment] : RememberingStore::Payments(ledger)) EXPECT_TRUE(payment.second) << receipt;
}

TEST(Purchase, TwoUnaskedReceiptsAreBothCredited) {
  Purchase player;
  player.Cash() = 0;
  LocalStore::Current().unfinished = {"cash_300", "cash_60"};
  IAPManager::Instance().Init();
  player.Frames();
  EXPECT_TRUE(IAPManager::Instance().CreditWaiting({}));
  player.Frames();
  // One receipt is credited at a time, so the second still waits after this.
  EXPECT_EQ(player.Cash(), 300);
  IAPManager::Instance().Init();
  player.Frames();
  player.Buy(kCash60);  // the earlier one first, then this one
  // 300 from before, 60 for the waiting receipt and 60 for the new purchase make 420.
  EXPECT_EQ(player.Cash(), 420);
}

TEST_F(AccountFixture, AReceiptThatTheServerCouldNotTakeIsSentAgain) {
  GameTable::Store::Param& row = Add(tables.Stores, 7);
  row.PurchaseType = +eREWARDTYPE::GOODS;
  row.PurchaseIndex = +eGOODSTYPE::GOODS;
  row.AOS_ID = "gems 1";
  IAPManager& store = IAPManager::Instance();
  store.Init();
  engine.Frame(0.02f);
  int credited = 0;
  store.Buy(row, [&](int, const PktMsgType*) { ++credited; }, {});
  for (int i = 0; i < 5; ++i) engine.Frame(0.02f);
  // The receipt is on its way to the server, and the error that follows is the reply to it.
  ASSERT_TRUE(info.IsProtocolData());
  info.RecvNotiCommonErr(150'000);
  EXPECT_FALSE(store.IsBuying);
  // A failure ends the buying but keeps the row's number, which is needed to send the receipt
  // again.
  EXPECT_EQ(Preferences::GetInt("IAPBuyStoreID"), 7);
  store.Buy(row, {}, {});  // the earlier one first, and that fails again
  for (int i = 0; i < 5; ++i) engine.Frame(0.02f);
  info.RecvNotiCommonErr(150'000);

  ASSERT_TRUE(store.CreditWaiting([&](int, const PktMsgType*) { ++credited; }));
  for (int i = 0; i < 5; ++i) engine.Frame(0.02f);
  // The reply is delivered twice, and the second one must not credit anything.
  for (int reply = 0; reply < 2; ++reply) info.RecvAckStorePurchaseInApp({});
  EXPECT_EQ(credited, 1);
  EXPECT_FALSE(Preferences::Has("IAPBuyReceipt") || store.IsBuying);
  EXPECT_EQ(LocalStore::Current().purchases.size(), 1u) << "nothing is paid that was given up";
}

}  // namespace
