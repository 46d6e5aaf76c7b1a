/*
 * Plays the store's panel: buying heroines and supplies, opening and closing wardrobes, moving
 * between tabs and coming in from other screens. The fixture's constructor empties the sales, asks
 * for tab 0 and opens the store, so a test begins in front of the heroines with 1,000 crystals.
 * Wares stand in one of two lists, and Shown, RowAt and TapRow work on the one that is live, so a
 * tab must be tapped before its rows are used. Purchases there are confirmed in StoreBuyPopup,
 * while things for rooms have a popup of their own.
 */
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/ui/store/StoreBuyPopup.h"
#include "game/ui/store/UIBuyRoomPopup.h"
#include "game/ui/store/UIStorePanel.h"
#include "tests/support/LobbyVisit.h"

namespace {

class StorePanelTest : public LobbyVisit {
 protected:
  // The order is that of the tab buttons, since the value is used as the index for OnClickTab and
  // kBtnList.
  enum Tab : std::uint8_t { kHeroines, kCostumes, kSupplies, kGrowth, kFriends, kEvent };

  StorePanelTest() {
    run.Goods(eGOODSTYPE::CASH) = 1'000;
    run.info().ServerData().StoreSaleList.clear();
    UIValue::Instance().SetValue(Param::StoreTab, 0);
    Tap("MainPanel", "OnClick_StoreBtn");
    Seconds(2);
  }
  static UIStorePanel& Store() { return *Screens().GetActiveUI<UIStorePanel>("StorePanel"); }
  void TapTab(Tab tab) {
    ASSERT_EQ(Hand::Tap(Store().kMainTab->object(), "OnClickTab", tab), "");
    Seconds(0.3f);
  }
  static FList& Shown() {
    return Store()._StoreListInstance->Live() ? *Store()._StoreListInstance : *Store()._StoreListSMInstance;
  }
  template <class Row>
  static Row& RowAt(std::size_t index) {
    // The index counts the list's cells and not its wares; once a list is scrolled, the first cell
    // can hold a later ware.
    return *Shown().ListItem().at(index).mGameObject->Own<Row>();
  }
  void TapRow(std::size_t index) {
    ASSERT_EQ(Hand::Tap(Shown().ListItem().at(index).mGameObject->Own<PushButton>()), "");
    Seconds(0.5f);
  }
  // Only adds to the server's data. A store that is already showing the ware has to be drawn
  // again, by InitComponent or by a tap on the tab.
  void Sale(int storeid, int rate) {
    auto sale = std::make_shared<StoreSaleData>();
    sale->TableID = storeid, sale->DiscountRate = rate, sale->LimitType = 1, sale->LimitValue = 1;
    run.info().ServerData().StoreSaleList.push_back(sale);
  }
  // Without its colour.
  static std::string Price(const Part<UIGoodsUnit>& unit) {
    std::string digits;
    // A colour is eight characters in front and may hold digits of its own, so it is cut off
    // before digits are collected: [FF8000]1,200 gives 1200.
    for (const char c : unit->kTextLabel->text.substr(unit->kTextLabel->text.starts_with('[') ? 8 : 0))
      if (c >= '0' && c <= '9') digits += c;
    return digits;
  }
};

TEST_F(StorePanelTest, AHeroineOnSaleCostsWhatHerRowSaysAndFightsAtOnce) {
  constexpr std::size_t kWessa = 3;
  Sale(104, 30);
  Store().InitComponent();
  // 30 percent off leaves 420 of 600, and row, question and bill must agree: 1,000 crystals become
  // 580.
  EXPECT_EQ(Price(RowAt<UIStoreListSlot>(kWessa).kGoodsUnit), "420");
  EXPECT_TRUE(RowAt<UIStoreListSlot>(kWessa).kSaleValueLabel->Live());
  TapRow(kWessa);
  const FComponent* question = Screens().GetActiveUI("StoreBuyPopup");
  ASSERT_TRUE(question);
  EXPECT_EQ(Price(question->object().Below<UIStoreListSlot>()->kGoodsUnit), "420");
  Tap("StoreBuyPopup", "OnClick_CancelBtn");
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), 1'000);

  Seconds(0.5f);
  TapRow(kWessa);
  Tap("StoreBuyPopup", "OnClick_BuyBtn");
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), 580);
  EXPECT_NE(Told().find("Wessa"), std::string::npos);
  const auto wessa = run.info().GetCharDataByTableID(4);
  ASSERT_TRUE(wessa);
  EXPECT_TRUE(run.info().GetWeaponData(wessa->EquipWeaponUID)) << "she can fight with it";
  EXPECT_TRUE(RowAt<UIStoreListSlot>(kWessa).kGetGO->Live());
  TapRow(kWessa);
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::CHARINFO);
  EXPECT_EQ(UIValue::Instance().GetValueOr<std::int64_t>(Param::CharSelUID, 0), wessa->CUID);
}

TEST_F(StorePanelTest, AWareLeavesTheOpenStoreWhenItsTimeIsOver) {
  const auto at = [](int hour) { SetClock(DateTime::Of(2026, 12, 27, hour, 1), {}); };
  at(10);
  const auto wares = Tables::Client().FindAllStoreDisplayGoods([](const auto& ware) { return ware.StoreID == 104; });
  // The table is changed in place, for each ware with this StoreID. The hour named is still part
  // of the sale: at 10:01 the ware is there, at 11:01 it is gone.
  for (const auto* ware : wares)
    const_cast<GameClientTable::StoreDisplayGoods::Param*>(ware)->HideConType = "2026122710";  // the last hour
  Seconds(1);
  const int before = Shown().TotalItemCount();
  at(11);
  Seconds(1);
  EXPECT_EQ(Shown().TotalItemCount(), before - 1);
}

TEST_F(StorePanelTest, AWardrobeOpensAndClosesAndLeadsToItsWearer) {
  Sale(301003, 30);
  TapTab(kCostumes);
  const int wardrobes = Shown().TotalItemCount();
  EXPECT_TRUE(RowAt<UIStoreListSlot>(0).kSaleMark->Live());
  EXPECT_FALSE(RowAt<UIStoreListSlot>(1).kSaleMark->Live());
  TapRow(0);
  EXPECT_EQ(Shown().TotalItemCount(), 3) << "the wardrobe and two costumes";
  EXPECT_EQ(Price(RowAt<UIStoreListSlot>(2).kGoodsUnit), "315");
  // With a wardrobe open, going back closes it and stays in the store.
  Screens().BackBtnEvent();
  Seconds(0.5f);
  EXPECT_EQ(Shown().TotalItemCount(), wardrobes);

  // Nobody wears Nadrel's yet: the store offers herself.
  TapRow(1);
  // The tap before opened the second wardrobe; this one lands on the first costume in it, which
  // now stands in row 1.
  TapRow(1);
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(Store().MainTab(), kHeroines);
  TapTab(kCostumes);
  TapRow(0);
  TapRow(2);
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::CHARINFO);
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::CharCostumeID, 0), 1003);
}

TEST_F(StorePanelTest, AWardrobeThatWasLeftOpenIsNotInTheWayOfWhatIsAskedFor) {
  TapTab(kCostumes);
  TapRow(0);
  TapRow(1);
  Seconds(1);
  ASSERT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::CHARINFO);
  Screens().BackBtnEvent();
  Seconds(1);
  EXPECT_EQ(Shown().TotalItemCount(), 3) << "it is still open";
  TapRow(1);
  Seconds(1);
  // Here tabs are counted from one, so "3" is kSupplies, whose index is 2.
  GameSupport::MoveUI("UIPANEL", "STORE", "3", "");
  Seconds(1);
  EXPECT_EQ(Store().MainTab(), kSupplies);
  EXPECT_TRUE(Store()._StoreListSMInstance->Live());
  EXPECT_EQ(Shown().TotalItemCount(), 8);
  // One step back has to be enough: a wardrobe still remembered as open would use it up.
  Screens().BackBtnEvent();
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::MAIN);
}

TEST_F(StorePanelTest, TheTabOfAnEventThatIsOverGivesWay) {
  TapTab(kEvent);
  EXPECT_EQ(Store().MainTab(), kEvent);
  Screens().BackBtnEvent();
  Seconds(1);
  // The event's tab was the last one shown. Without gacha categories it is gone, so the store must
  // choose a tab that exists instead of opening an empty one.
  run.info().ServerData().GachaCategoryList.clear();
  Tap("MainPanel", "OnClick_StoreBtn");
  Seconds(2);
  EXPECT_EQ(Store().MainTab(), kHeroines);
  EXPECT_GT(Shown().TotalItemCount(), 0);
}

TEST_F(StorePanelTest, NothingAsksForPointsOfFriendsWhereThereAreNone) {
  const auto& tabs = Store().kMainTab->kBtnList;
  EXPECT_FALSE(tabs[kFriends]->Live());
  EXPECT_TRUE(tabs[kEvent]->Live());
  UIValue::Instance().SetValue(Param::StoreTab, kFriends);
  // Called directly, so that the panel reads the requested tab again without being left.
  Store().OnEnabled();
  EXPECT_EQ(Store().MainTab(), kHeroines);
}

TEST_F(StorePanelTest, WhereThingsComeFromLeadsToAScreenThatShowsSomething) {
  for (const GameClientTable::Acquisition::Param& place : Tables::Client().Acquisitions) {
    SCOPED_TRACE(place.Value1 + " " + place.Value2);
    // Each place starts from the main panel, otherwise the panel left by the one before would pass
    // for an arrival.
    Screens().SetPanelType(LobbyUIManager::ePANELTYPE::MAIN);
    Seconds(1);
    GameSupport::MoveUI(place.Type, place.Value1, place.Value2, place.Value3);
    Seconds(2);
    EXPECT_TRUE(Screens().PanelType() != LobbyUIManager::ePANELTYPE::MAIN || Told() != "");
    if (Screens().PanelType() == LobbyUIManager::ePANELTYPE::STORE) {
      EXPECT_GT(Shown().TotalItemCount(), 0);
    }
  }
}

TEST_F(StorePanelTest, SuppliesAreBoughtWithWhatTheyCost) {
  TapTab(kSupplies);
  constexpr std::size_t kWhetstones = 2;  // ten for 3,000 gold
  // The item's slot inside the row has a button of its own, which explains the item; the row's
  // button asks about buying.
  ASSERT_EQ(Hand::Tap(RowAt<UIStoreListSlotSM>(kWhetstones).kItemListSlot->Own<PushButton>()), "");
  Seconds(0.5f);
  EXPECT_TRUE(Screens().IsActiveUI("ItemInfoPopup")) << "the thing itself tells more";
  Tap("ItemInfoPopup", "OnClick_BackBtn");
  Seconds(1);

  TapRow(kWhetstones);
  Tap("StoreBuyPopup", "OnClick_BuyBtn");
  EXPECT_EQ(run.info().GetItemIDCount(1001), 10);
  EXPECT_EQ(Gold(), 97'000);
  EXPECT_NE(Told().find("Small Whetstone"), std::string::npos);

  // One gold short of the price of 3,000.
  Gold() = 2'999;
  TapRow(kWhetstones);
  Tap("StoreBuyPopup", "OnClick_BuyBtn");
  EXPECT_EQ(run.info().GetItemIDCount(1001), 10);
  EXPECT_EQ(Told(), "Not enough gold.");
}

TEST_F(StorePanelTest, WhoBuysAtTheEndOfAListStaysThere) {
  constexpr int kManual = 1034;  // a row that is reached by scrolling
  run.Goods(eGOODSTYPE::SUPPORTERPOINT) = 1'000;
  TapTab(kGrowth);
  Shown().SetFocus(Shown().TotalItemCount() - 1, true);
  Seconds(0.5f);
  const auto& cells = Shown().ListItem();
  // A cell that is switched off is passed over before its ware is asked for.
  const auto row = std::ranges::find_if(cells, [](const auto& cell) {
    return cell.mGameObject->ownSwitch() &&
           cell.mGameObject->template Own<UIStoreListSlotSM>()->StoreTable()->ProductIndex == kManual;
  });
  ASSERT_NE(row, cells.end());
  const int first = cells.front().mIndex;
  // If the list hadn't scrolled, the first index would be 0 before and after, and the last check
  // would prove nothing.
  EXPECT_GT(first, 0);
  ASSERT_EQ(Hand::Tap(row->mGameObject->Own<PushButton>()), "");
  Seconds(0.5f);
  Tap("StoreBuyPopup", "OnClick_BuyBtn");
  EXPECT_EQ(run.info().GetItemIDCount(kManual), 1);
  EXPECT_EQ(Shown().ListItem().front().mIndex, first);
}

TEST_F(StorePanelTest, TheQuestionShowsEachWareInItsOwnRowAndAnswersOnce) {
  int bought = 0, refused = 0;
  const auto ask = [&](int product) {
    const auto* ware = Tables::Client().FindStoreDisplayGoods([=](const auto& row) { return row.StoreID == product; });
    StoreBuyPopup::Show(
        *ware, FComponent::ePOPUPGOODSTYPE::MPOINT_NONE_BTN, [&] { ++bought; }, [&] { ++refused; });
    Seconds(0.5f);
    const SceneObject& question = Screens().GetActiveUI("StoreBuyPopup")->object();
    std::string rows;
    if (question.Below<UIStoreListSlot>(true)->Live()) rows += "big ";
    if (question.Below<UIStoreListSlotSM>(true)->Live()) rows += "small ";
    if (question.Below<UIStoreMonthlySlot>(true)->Live()) rows += "monthly ";
    return rows;
  };
  EXPECT_EQ(ask(104), "big ");
  Tap("StoreBuyPopup", "OnClick_BuyBtn");
  EXPECT_EQ(ask(200), "small ");
  Screens().OnEscape();
  Seconds(0.5f);
  EXPECT_EQ(ask(2024), "monthly ");
  Tap("StoreBuyPopup", "OnClick_CancelBtn");
  // Escape and Cancel both count as a refusal, and the exact numbers show that no question answers
  // twice.
  EXPECT_EQ(bought, 1);
  EXPECT_EQ(refused, 2);
}

TEST_F(StorePanelTest, ARoomsThingCostsGoodsAndRoomPoints) {
  const GameTable::StoreRoom::Param& ware = *Tables::Game().FindStoreRoom(2);
  auto& question = dynamic_cast<UIBuyRoomPopup&>(*Screens().GetUI("BuyRoomPopup"));
  // One point too few: the popup stays and the gold isn't touched, so the second tap can use the
  // same question. Exactly enough then suffices and leaves 0.
  run.Goods(eGOODSTYPE::ROOMPOINT) = ware.NeedRoomPoint - 1;
  question.Show(Store(), ware);
  Seconds(0.5f);
  Tap("BuyRoomPopup", "OnBtnBuy");
  EXPECT_TRUE(Screens().IsActiveUI("BuyRoomPopup"));
  EXPECT_EQ(Gold(), 100'000);
  Seconds(4);

  run.Goods(eGOODSTYPE::ROOMPOINT) = ware.NeedRoomPoint;
  Tap("BuyRoomPopup", "OnBtnBuy");
  Seconds(0.5f);
  EXPECT_FALSE(Screens().IsActiveUI("BuyRoomPopup"));
  EXPECT_EQ(Gold(), 100'000 - ware.PurchaseValue);
  EXPECT_EQ(run.Goods(eGOODSTYPE::ROOMPOINT), 0);
}

}  // namespace
