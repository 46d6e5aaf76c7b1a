/*
 * Checks how sales, purchases and a shop row's own conditions decide what goods cost and whether
 * they are shown. Sale() puts an offer into the server's list and Buy() writes the account's
 * purchase record; the rules in GameSupport are then asked by store id or by table row.
 */
#include "game/data/StoreData.h"
#include "tests/game/rules/RulesFixture.h"

class StoreTest : public RulesFixture {
 protected:
  void Sale(int storeid, int limitType, int limit) {
    StoreSaleData sale;
    sale.TableID = storeid, sale.DiscountRate = 20, sale.LimitType = limitType, sale.LimitValue = limit;
    server.StoreSaleList.push_back(std::make_shared<StoreSaleData>(sale));
  }
  // Sets the record instead of adding to it, so Buy(1, 2) followed by Buy(1, 3) leaves 3. The
  // value is a bought count under limit type 1 and a time under type 0.
  void Buy(int storeid, std::int64_t value) {
    if (auto bought = info.GetStoreData(storeid))
      bought->TypeVal = value;
    else
      info.StoreList().push_back(std::make_shared<StoreData>(storeid, value));
  }
};

TEST_F(StoreTest, ASaleEndsWithItsCountOrReturnsWithItsTime) {
  Add(tables.Stores, 1).SaleType = 1;
  Add(tables.Stores, 2).SaleType = 1;
  EXPECT_FALSE(GameSupport::IsStoreSaleApply(1) || GameSupport::IsStoreCountFlag(1));
  Sale(1, 1, 3);
  EXPECT_TRUE(GameSupport::IsStoreSaleApply(1));
  EXPECT_EQ(GameSupport::GetLimitedCnt(1), 3);
  EXPECT_EQ(GameSupport::GetStoreDiscountRate(1), 20);
  // What is left is the limit of 3 less the count bought, without a floor: 4 bought gives -1. The
  // flag needs more than zero left.
  for (auto [bought, left] : {std::pair(2, 1), {3, 0}, {4, -1}}) {
    Buy(1, bought);
    EXPECT_EQ(GameSupport::IsStoreCountFlag(1), left > 0) << bought;
    EXPECT_EQ(GameSupport::GetLimitedCnt(1), left);
  }

  // It is noon in universal time, 21:00 at the server.
  Sale(2, 0, 1440);
  // The sale applies once the stored time lies behind the server's clock; the very same instant is
  // still too early. 13:01 would lie ahead if universal time were used.
  for (auto [again, applies] :
       {std::pair(20240501'205959000, true), {20240501'210000000, false}, {20240501'130100000, true}, {0L, true}}) {
    Buy(2, again);
    EXPECT_EQ(GameSupport::IsStoreSaleApply(2), applies) << again;
  }
  EXPECT_TRUE(GameSupport::IsStoreCountFlag(99));
}

TEST_F(StoreTest, AProductHasOnePriceUntilItsSaleIsUsedUp) {
  struct Case {
    eREWARDTYPE paid;
    int full, rate, price;
  };
  // The expected prices fit a discount cut down to a whole number: 33 percent of 150 is 49.5, so
  // 49 comes off and 101 remains.
  for (const Case& c :
       {Case{eREWARDTYPE::GOODS, 100, 30, 70}, Case{eREWARDTYPE::GOODS, 150, 33, 101},
        Case{eREWARDTYPE::GOODS, 150, 100, 0}, Case{eREWARDTYPE::ITEM, 10, 33, 7}, Case{eREWARDTYPE::ITEM, 1, 90, 1}}) {
    GameTable::Store::Param product;
    product.ID = 1, product.PurchaseType = +c.paid, product.PurchaseValue = c.full;
    EXPECT_EQ(GameSupport::PriceOf(product), c.full);
    Sale(1, 1, 3);
    server.StoreSaleList.back()->DiscountRate = c.rate;
    EXPECT_EQ(GameSupport::PriceOf(product), c.price) << c.full << " less " << c.rate;
    Buy(1, 3);
    EXPECT_EQ(GameSupport::PriceOf(product), c.full);
    // Without this the next round would start with three bought and no discount left.
    info.StoreList().clear();
    server.StoreSaleList.clear();
  }
}

TEST_F(StoreTest, GoodsAreShownByWhatTheAccountHas) {
  user.Level = 9;
  Add(tables.Characters, 4);
  GiveCharacter(1, 4);
  info.UserMarkList() = {5};
  info.CostumeList() = {6};
  Buy(8, 1);
  struct Case {
    int show, hide;
    const char* condition;
    int value;
    bool shown;
  };
  // A level of 9 is less than 10 but not less than 9. Owning the product in the hide column, here
  // 8, overrules the condition and keeps the goods visible. The costume condition matches only
  // with its trailing space.
  for (const Case& c : {Case{0, 0, "", 0, true}, Case{7, 0, "", 0, false}, Case{8, 0, "", 0, true},
                        Case{0, 0, "HCT_RankLess", 10, false}, Case{0, 0, "HCT_RankLess", 9, true},
                        Case{0, 8, "HCT_RankLess", 10, true}, Case{0, 7, "HCT_RankLess", 10, false},
                        Case{0, 0, "HCT_HaveChar", 4, false}, Case{0, 0, "HCT_HaveChar", 5, true},
                        Case{0, 0, "HCT_HaveUserMark", 5, false}, Case{0, 0, "HCT_HaveCostume ", 6, false},
                        Case{0, 0, "HCT_HaveCostume", 6, true}, Case{0, 0, "2020010100", 0, true}}) {
    GameClientTable::StoreDisplayGoods::Param row;
    row.ShowHaveStoreID = c.show, row.HideHaveStoreID = c.hide;
    row.HideConType = c.condition, row.HideConValue = c.value;
    EXPECT_EQ(GameSupport::IsShowStoreDisplay(row), c.shown) << c.condition << c.value;
  }
}

TEST_F(StoreTest, GoodsOfATimeEndWithTheirHourOrTheirTab) {
  GameClientTable::StoreDisplayGoods::Param row;
  // True means still on offer: at 21:00 the hour 21 counts as running and 20 as over.
  for (auto [condition, runs] : {std::pair("HCT_RankLess", true),
                                 {"", true},
                                 {"2024050121", true},
                                 {"2024050120", false},
                                 {"2024050122", true}}) {
    row.HideConType = condition;
    EXPECT_EQ(GameSupport::IsStoreGoodsTimeExpire(row), runs) << condition;
  }

  row.StoreID = 30;
  EXPECT_FALSE(GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(row));
  auto tab = std::make_shared<GachaCategoryData>();
  tab->StoreID3 = 30;
  tab->EndDate = GameSupport::GetCurrentServerTime().AddSeconds(1);
  // The null entry has to be skipped. The list shares the tab, so the later change of its end
  // reaches the rule.
  server.GachaCategoryList = {nullptr, tab};
  EXPECT_TRUE(GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(row));
  tab->EndDate = GameSupport::GetCurrentServerTime();
  EXPECT_FALSE(GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(row));
  EXPECT_EQ(GameSupport::GetGachaCategoryData(30), tab);
  EXPECT_EQ(GameSupport::GetGachaCategoryData(31), nullptr);
}
