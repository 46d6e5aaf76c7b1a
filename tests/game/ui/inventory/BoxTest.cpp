/*
 * Opens boxes from the inventory and checks what is used up and what comes out. OpenBox puts a box
 * into the account and taps its way to the box's popup; the test then chooses a count or a thing,
 * Yes answers the question that follows, and CloseRewards waits for the rewards and checks that
 * only the inventory is left open. That last state is what the next OpenBox in the same test
 * starts from. Some tests renew the lobby in the middle of a choice, which must not lose it. The
 * last one uses the same choice popup for a weapon's look.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stores.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "tests/support/LobbyVisit.h"

namespace {

class BoxTest : public LobbyVisit {
 protected:
  // From the inventory, where the box is the only thing.
  void OpenBox(int row, int count = 1) {
    // Added before the panel opens or is renewed, since the cell to tap is taken from the panel's
    // list.
    run.server().AddItem(row, count);
    if (!Screens().IsActiveUI("ItemPanel")) {
      Tap("MainPanel", "OnClick_ItemBtn");
      Seconds(2);
      ASSERT_EQ(Hand::Tap(Screens().GetActiveUI<UIItemPanel>("ItemPanel")->kMainTab->object(), "OnClickTab",
                          +UIItemPanel::eTabType::TabType_ItemMat),
                "");
      Seconds(0.3f);
    } else {
      // The panel is still open from the box before and lists the old things, so it has to read
      // them again and redraw. Its tab needn't be tapped a second time.
      Screens().InitComponent("ItemPanel");
      Screens().Renewal("ItemPanel");
    }
    const auto& items = Screens().GetActiveUI<UIItemPanel>("ItemPanel")->ItemList();
    // A cell has the same number as its thing has in the list, so the distance from the start is
    // the cell to tap.
    const auto box = std::ranges::find(items, row, &ItemData::TableID);
    ASSERT_NE(box, items.end());
    TapCell("ItemPanel", box - items.begin());
    Seconds(0.5f);
    ASSERT_TRUE(Screens().IsActiveUI("ItemPackageInfoPopup"));
  }
  void Yes() {
    Seconds(0.5f);
    Tap("MessagePopup", "OnClickYes");
    Seconds(1);
  }
  std::vector<RewardData>& Rewards() { return run.info().RewardList(); }
  // The rewards are looked at, and nothing else is left open.
  void CloseRewards() {
    // Looks every 0.2 seconds, 100 times at most, so up to 20 seconds. If the popup never comes,
    // the tap after it is what fails.
    for (int waits = 0; waits < 100 && !Screens().IsActiveUI("RewardListPopup"); ++waits) Seconds(0.2f);
    Tap("RewardListPopup", "OnClick_CloseBtn");
    Seconds(8);  // who is new says hello
    EXPECT_FALSE(Screens().IsActiveUI("ItemPackageInfoPopup") || Screens().IsActiveUI("ChoiceitemPopup"));
    EXPECT_TRUE(Screens().IsActiveUI("ItemPanel"));
  }
};

TEST_F(BoxTest, EachKindIsOpenedInItsOwnWay) {
  OpenBox(2007, 25);
  EXPECT_FALSE(Offers("ItemPackageInfoPopup", "OnClick_RunBtn"));
  Tap("ItemPackageInfoPopup", "OnClick_ItemUseCntMax");
  // One more after the greatest count changes nothing: 25 less MatCount are left, not one fewer.
  Tap("ItemPackageInfoPopup", "OnClick_ItemUseCntPlus");
  Tap("ItemPackageInfoPopup", "OnClick_ItemUseCnt");
  Yes();
  EXPECT_EQ(run.info().GetItemIDCount(2007), 25 - Tables::Config().MatCount);
  CloseRewards();

  // The popup opens again for the boxes that are left, and closes without using any.
  TapCell("ItemPanel", 0);
  Tap("ItemPackageInfoPopup", "OnClick_BackBtn");
  Seconds(1);

  OpenBox(2009);
  // The four things inside are listed, and all four are given, as the size of the rewards shows
  // further down.
  EXPECT_EQ(Cells("ItemPackageInfoPopup"), 4);
  Tap("ItemPackageInfoPopup", "OnClick_RunBtn");
  Yes();
  EXPECT_EQ(Rewards().size(), 4u);
  CloseRewards();
  EXPECT_EQ(run.info().GetItemIDCount(2009), 0);

  OpenBox(2005);
  Tap("ItemPackageInfoPopup", "OnClick_RunBtn");
  Yes();
  CloseRewards();
  EXPECT_EQ(run.info().GetItemIDCount(2005), 0);
}

TEST_F(BoxTest, AnHourThatPassesChangesNothingChosen) {
  OpenBox(2007, 5);
  // The count starts at 1, so one tap makes it 2, and 5 - 2 leaves 3.
  Tap("ItemPackageInfoPopup", "OnClick_ItemUseCntPlus");
  Tap("ItemPackageInfoPopup", "OnClick_ItemUseCnt");
  // The lobby is renewed while the question is open. Yes must still use the 2 that were chosen
  // before.
  RenewLobby();
  Yes();
  EXPECT_EQ(run.info().GetItemIDCount(2007), 3);
  CloseRewards();

  OpenBox(2009);
  GameSupport::OpenRewardTableDataInfoPopup({+eREWARDTYPE::ITEM, 1001, 1});  // one of its contents is looked at
  RenewLobby();
  Seconds(0.5f);
  Tap("ItemInfoPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  EXPECT_EQ(Cells("ItemPackageInfoPopup"), 4);
  EXPECT_TRUE(Offers("ItemPackageInfoPopup", "OnClick_RunBtn"));
}

// Of those that charge, many are used at once.
TEST_F(BoxTest, AnHourThatPassesKeepsTheCountOfCharges) {
  // Found by its type instead of a fixed id, so the test holds for whichever row of the tables
  // charges BP.
  const auto* charge = Tables::Game().FindItem([](const GameTable::Item::Param& row) {
    return row.Type == +eITEMTYPE::USE && row.SubType == +eITEMSUBTYPE::USE_BP_CHARGE;
  });
  ASSERT_TRUE(charge);
  run.Goods(eGOODSTYPE::BP) = 0;
  Open("ItemInfoPopup", Param::ItemUID, run.server().AddItem(charge->ID, 5));
  Tap("ItemInfoPopup", "OnClick_ItemUseCntPlus");
  // 2 of the 5 are chosen, and the renewal comes before the answer, so 3 have to be left.
  Tap("ItemInfoPopup", "OnClick_ItemUseCnt");
  RenewLobby();
  Yes();
  EXPECT_EQ(run.info().GetItemIDCount(charge->ID), 3);
}

TEST_F(BoxTest, OneThingIsChosen) {
  OpenBox(2006);
  Tap("ItemPackageInfoPopup", "OnClick_RunBtn");
  Seconds(0.5f);
  EXPECT_EQ(Cells("ChoiceitemPopup"), 4);
  // The button is switched on only while something is chosen, so it tells whether there is a
  // choice.
  const auto isChosen = [] { return Button("ChoiceitemPopup", "OnClick_ChangeBtn")->switchedOn(); };
  EXPECT_FALSE(isChosen());
  TapCell("ChoiceitemPopup", 1);
  EXPECT_TRUE(isChosen());
  TapCell("ChoiceitemPopup", 1);
  EXPECT_FALSE(isChosen()) << "a second tap takes it back";
  TapCell("ChoiceitemPopup", 2);
  Tap("ChoiceitemPopup", "OnClick_ChangeBtn");
  Yes();
  ASSERT_EQ(run.info().GemList().size(), 1u);
  EXPECT_EQ(run.info().GemList().front()->TableID, 333);
  CloseRewards();
}

TEST_F(BoxTest, AHeroineMayComeOfIt) {
  run.server().AddItem(1001, 1);
  // Heroine 4 is there before the box is opened, which makes the first choice one that can't be
  // taken. The second one brings heroine 5.
  run.info().Send_ReqAddCharacter(4, run.Answer());
  OpenBox(20033);
  Tap("ItemPackageInfoPopup", "OnClick_RunBtn");
  Seconds(0.5f);
  TapCell("ChoiceitemPopup", 0);
  EXPECT_FALSE(Button("ChoiceitemPopup", "OnClick_ChangeBtn")->switchedOn()) << "she is here already";
  TapCell("ChoiceitemPopup", 1);
  Tap("ChoiceitemPopup", "OnClick_ChangeBtn");
  Yes();
  EXPECT_TRUE(run.info().GetCharDataByTableID(5));
  CloseRewards();
}

TEST_F(BoxTest, AFullInventoryKeepsItClosed) {
  // With a single slot there is no room for what comes out. Both ways of opening must ask first,
  // and the box must still be there after No.
  run.info().UserData().ItemSlotCnt = 1;
  for (const auto& [box, open] : {std::pair{2009, "OnClick_RunBtn"}, {2007, "OnClick_ItemUseCnt"}}) {
    OpenBox(box);
    Tap("ItemPackageInfoPopup", open);
    Seconds(0.5f);
    EXPECT_TRUE(Offers("MessagePopup", "OnClickNo"));
    EXPECT_EQ(run.info().GetItemIDCount(box), 1);
    Tap("MessagePopup", "OnClickNo");
    Seconds(1);
    // The popup has to go before the next round, which starts from the inventory again.
    Tap("ItemPackageInfoPopup", "OnClick_BackBtn");
    Seconds(1);
  }
}

// Another look for her weapon, once that was fully grown.
TEST_F(BoxTest, AFullyGrownWeaponLendsItsLook) {
  const auto her = run.info().CharList().front();
  for (const int row : {1003, 1004}) Weapon(row);
  // Only 1004 has been fully grown. 1003 is listed as well, but tapping it just gives a message.
  run.info().GetWeaponBookData(1004)->DoOnFlag(eBookStateFlag::MAX_WAKE_AND_LV);
  GoToHeroine(*her, eCHARINFOTAB::WEAPON);
  Seconds(3);
  Tap("CharInfoPanel", "OnClick_MainSkinChange");
  Seconds(0.5f);
  ASSERT_EQ(Cells("ChoiceitemPopup"), 3);
  TapCell("ChoiceitemPopup", 1);
  EXPECT_EQ(Told(), Says(3155));
  TapCell("ChoiceitemPopup", 2);
  Tap("ChoiceitemPopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_EQ(her->EquipWeaponSkinTID, 1004);
  // The look goes to the first weapon alone; the second keeps 0, which is no look of its own.
  EXPECT_EQ(her->EquipWeapon2SkinTID, 0);
  EXPECT_FALSE(Screens().IsActiveUI("ChoiceitemPopup"));
}

}  // namespace
