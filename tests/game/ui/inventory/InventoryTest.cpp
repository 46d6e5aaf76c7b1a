/*
 * Plays through the inventory: selling, locking, sorting and filtering. The tests make weapons in
 * the account, open the panel and tap cells, and the helpers find the cell for a thing by its
 * place in the panel's current list, so they stay right after the list was sorted or filtered. The
 * checks read both sides, the panel's own state and the account. Selling and locking are modes of
 * the panel that are begun by a menu button and ended by confirming, cancelling or going to
 * another tab.
 */
#include "engine/render/Window.h"
#include "game/data/GameConfig.h"
#include "game/ui/inventory/UIItemFilterPopup.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "tests/support/LobbyVisit.h"

namespace {

class InventoryTest : public LobbyVisit {
 protected:
  using Tab = UIItemPanel::eTabType;

  // The panel must be open, since the pointer is used unchecked. It is asked for at each call and
  // not kept.
  UIItemPanel& Inventory() { return *Screens().GetActiveUI<UIItemPanel>("ItemPanel"); }
  void TapTab(Tab tab) {
    ASSERT_EQ(Hand::Tap(Inventory().kMainTab->object(), "OnClickTab", +tab), "");
    Seconds(0.3f);
  }
  // The thing has to be in the list as it is now. One that was filtered out would give the place
  // behind the last entry.
  template <class T>
  void TapThing(const RecordList<T>& list, const std::shared_ptr<T>& thing) {
    TapCell("ItemPanel", std::ranges::find(list, thing) - list.begin());
  }
};

TEST_F(InventoryTest, ThePlayerLooksAtHerThingsAndSellsSome) {
  // The weapon that the first heroine holds, which the sale below has to leave alone.
  const auto held = run.info().GetWeaponData(run.info().CharList().front()->EquipWeaponUID);
  const auto spare = Weapon(1003), locked = Weapon(1004);
  locked->Lock = true;
  run.server().AddItem(1001, 4);

  Tap("MainPanel", "OnClick_ItemBtn");
  Seconds(2);
  ASSERT_TRUE(Screens().IsActiveUI("ItemPanel"));
  EXPECT_EQ(Inventory().WeaponList().front(), held) << "what is in use comes first";
  TapThing(Inventory().WeaponList(), spare);
  EXPECT_TRUE(Screens().IsActiveUI("WeaponInfoPopup"));
  Tap("WeaponInfoPopup", "OnClick_BackBtn");
  Seconds(1);

  // Neither what is held nor what is locked can be sold.
  Tap("ItemPanel", "OnClick_ItemMenu01Btn");
  // All three are tapped, but the selection may take in only the spare one.
  for (const auto& weapon : {held, locked, spare}) TapThing(Inventory().WeaponList(), weapon);
  EXPECT_EQ(Inventory().SelItemList(), std::vector{spare->WeaponUID});
  const std::int64_t before = Gold();
  Tap("ItemPanel", "OnClick_SellOK");
  Seconds(0.5f);
  Tap("SellPopup", "OnClick_SellBtn");
  // The question doesn't come for every sale, so it is answered only if it is there.
  if (Screens().IsActiveUI("MessagePopup")) Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_FALSE(run.info().GetWeaponData(spare->WeaponUID));
  EXPECT_EQ(Gold(), before + spare->TableData->SellPrice);
  // After the sale the panel stays in selling mode with an empty selection, ready for more.
  EXPECT_TRUE(Inventory().IsSellPopup() && Inventory().SelItemList().empty());

  // Of a stack, some.
  TapTab(Tab::TabType_ItemMat);
  EXPECT_FALSE(Inventory().IsSellPopup());
  TapCell("ItemPanel", 0);
  Seconds(0.5f);
  Tap("ItemInfoPopup", "OnClick_SelBtn");
  Seconds(0.5f);
  // The count starts at 1, so two taps make it 3, and of the 4 pieces 1 is left.
  for (int taps = 0; taps < 2; ++taps) Tap("SellSinglePopup", "OnClick_PlusBtn");
  Tap("SellSinglePopup", "OnClick_SellBtn");
  Seconds(1);
  EXPECT_EQ(run.info().ItemList().front()->Count, 1);
  // Both popups have to close, the one for the count and the details beneath it.
  EXPECT_FALSE(Screens().IsActiveUI("SellSinglePopup") || Screens().IsActiveUI("ItemInfoPopup"));
}

TEST_F(InventoryTest, ThingsAreSoldInAnUprightWindowToo) {
  // Higher than wide, and set before the panel opens, so that it is laid out for this shape from
  // the start.
  Window::Current().PlayerResized({900, 1100});
  const auto spare = Weapon(1003);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::ITEM);
  Seconds(2);
  Tap("ItemPanel", "OnClick_ItemMenu01Btn");
  TapThing(Inventory().WeaponList(), spare);
  Tap("ItemPanel", "OnClick_SellOK");
  EXPECT_TRUE(Screens().IsActiveUI("SellPopup"));
}

TEST_F(InventoryTest, LocksThatNobodyConfirmsAreTakenBack) {
  const auto weapon = Weapon(1003);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::ITEM);
  Seconds(2);
  // The tap locks the weapon at once, before anything was confirmed. That is why leaving the mode
  // in any other way has to undo it.
  const auto mark = [&] {
    Tap("ItemPanel", "OnClick_ItemMenu02Btn");
    TapThing(Inventory().WeaponList(), weapon);
    EXPECT_TRUE(weapon->Lock);
  };
  mark();
  Tap("ItemPanel", "OnClick_LockCancel");
  EXPECT_FALSE(weapon->Lock);
  mark();
  // Going to another tab counts as a cancel.
  TapTab(Tab::TabType_Gem);
  EXPECT_FALSE(weapon->Lock);
  // Back to the weapons, since mark taps a cell of their list.
  TapTab(Tab::TabType_Weapon);
  mark();
  Tap("ItemPanel", "OnClick_LockOk");
  Seconds(1);
  EXPECT_FALSE(Inventory().IsLockPopup());
  // Asked from the account by its id, so that it is the stored weapon which is locked, not just
  // the one at hand.
  EXPECT_TRUE(run.info().GetWeaponData(weapon->WeaponUID)->Lock);
}

TEST_F(InventoryTest, ThingsAreSortedAndNarrowedDown) {
  const auto low = Weapon(1002), high = Weapon(1004);
  // Gives low the higher level, so that sorting by level and the first order disagree about the
  // two.
  low->Level = 9;
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::ITEM);
  Seconds(2);
  const auto isBefore = [&](const auto& a, const auto& b) {
    const auto& list = Inventory().WeaponList();
    return std::ranges::find(list, a) < std::ranges::find(list, b);
  };
  EXPECT_TRUE(isBefore(high, low));
  Tap("ItemPanel", "OnClick_OrderBtn");
  EXPECT_TRUE(isBefore(low, high));
  // The direction turned round before is kept, so by level the lowest come first now and low, with
  // 9, goes behind high.
  Tap("ItemPanel", "OnClick_SortBtn");
  EXPECT_EQ(Inventory().SortType(), UIItemPanel::eSortType::Level);
  EXPECT_TRUE(isBefore(high, low));
  // The list is filled up to whole lines, so its size can be more than the number of weapons.
  EXPECT_EQ(Inventory().WeaponList().size() % Inventory()._ItemListInstance->ColumnCount(), 0u);

  // One that rises moves up; from its details the next one is that behind it.
  const auto shown = [] { return UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::WeaponUID, 0); };
  Tap("ItemPanel", "OnClick_OrderBtn");
  ASSERT_TRUE(isBefore(low, high));
  // Opens the details of high, which stay open while the list beneath them is sorted anew.
  Inventory().SeleteItem(high->WeaponUID);
  Seconds(0.5f);
  // 10 against the 9 of low, with the highest first: high moves ahead. The arrow must then go by
  // the new order, in which low is the next one.
  high->Level = 10;
  Inventory().InitComponent();
  ASSERT_TRUE(isBefore(high, low));
  Tap("WeaponInfoPopup", "OnClick_Arrow_RBtn");
  EXPECT_EQ(shown(), low->WeaponUID);
  Tap("WeaponInfoPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  // Level 1 fits the filter set below, while low with its 9 drops out.
  high->Level = 1;

  Inventory().SetFilterWeapon(eFilterFlag::ALL, eLvFilter::LV_1, eSkillLvFilter::ALL, eWakeFilter::ALL,
                              eFilterFlag::ALL);
  EXPECT_EQ(std::ranges::count(Inventory().WeaponList(), low), 0);
  EXPECT_EQ(std::ranges::count(Inventory().WeaponList(), high), 1);
}

TEST_F(InventoryTest, AFilterHoldsUntilAnotherTabOpens) {
  const auto low = Weapon(1002), high = Weapon(1004);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::ITEM);
  Seconds(2);
  const auto listed = [&](const auto& weapon) { return std::ranges::count(Inventory().WeaponList(), weapon) == 1; };
  // Gives null when the popup didn't open, which the first use checks before it goes on.
  const auto open = [&] {
    Tap("ItemPanel", "OnClick_FilterBtn");
    Seconds(0.5f);
    return Screens().GetActiveUI<UIItemFilterPopup>("ItemFilterPopup");
  };
  UIItemFilterPopup* filter = open();
  ASSERT_TRUE(filter);
  for (int taps = 0; taps < 2; ++taps)  // the last one stays chosen
    EXPECT_EQ(Hand::Tap(filter->kRareTab->object(), "OnClickTab", high->TableData->Grade), "");
  Tap("ItemFilterPopup", "OnClick_ConfirmBtn");
  Seconds(0.5f);
  EXPECT_TRUE(listed(high) && !listed(low));

  // Then by heroine: another one's.
  open();
  // filter is still the pointer from the first time: the popup is the same one when it opens
  // again.
  EXPECT_EQ(Hand::Tap(filter->kWeaponTypeList->ListItem()[1].mGameObject->Own<PushButton>()), "");
  Tap("ItemFilterPopup", "OnClick_ConfirmBtn");
  Seconds(0.5f);
  EXPECT_FALSE(listed(high));
  // The tap on the tab drops the grade and the heroine together, so both weapons are listed again.
  TapTab(Tab::TabType_Weapon);
  EXPECT_TRUE(listed(high) && listed(low));
}

}  // namespace
