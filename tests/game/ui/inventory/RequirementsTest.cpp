/*
 * Puts one fixed price before the popup that lists what a step needs. The first test gives the
 * account slightly too little, reads the four labels, then answers No and Yes to see that only Yes
 * runs the callback. The second test takes a shot of the same price.
 */
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/inventory/ItemReqListPopup.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/LobbyVisit.h"

namespace {

GameTable::ItemReqList::Param Cost() {
  GameTable::ItemReqList::Param cost;
  cost.ItemID1 = 1001;
  cost.Count1 = 10;
  cost.ItemID2 = 1011;
  cost.Count2 = 3;
  cost.ItemID3 = cost.ItemID4 = -1;
  cost.Gold = 500;
  cost.GoodsValue = 40;
  return cost;
}

TEST_F(LobbyVisit, WhatAStepNeedsIsRedWhereItLacksAndYesGoesOn) {
  run.server().AddItem(1001, 7);
  run.server().AddItem(1011, 3);
  // One gold short of the 500 asked, while the 40 cash meets its price exactly. Together with 7 of
  // 10 and 3 of 3 items, this puts both text 225 for lacking and text 224 for enough in the list.
  run.Goods(eGOODSTYPE::GOLD) = 499;
  run.Goods(eGOODSTYPE::CASH) = 40;
  int yes = 0;
  const auto ask = [&] {
    ItemReqListPopup::ShowItemReqListPopup("Next Step", "Pay for it?", Cost(), [&] { ++yes; });
    Seconds(0.5f);
  };
  ask();
  std::vector<std::string> counts;
  for (const auto* slot : Screens().GetActiveUI("ItemReqListPopup")->object().BelowAll<UIRewardListSlot>())
    counts.push_back(slot->kCountLabel->text);
  EXPECT_EQ(counts,
            (std::vector<std::string>{Says(225, {"7/10"}), Says(224, {"3/3"}), Says(225, {500}), Says(224, {40})}));
  Tap("ItemReqListPopup", "OnClick_NoBtn");
  Seconds(0.5f);
  EXPECT_EQ(yes, 0);
  ask();
  Tap("ItemReqListPopup", "OnClick_YesBtn");
  Seconds(0.5f);
  EXPECT_EQ(yes, 1);
  EXPECT_FALSE(Screens().IsActiveUI("ItemReqListPopup"));
}

TEST_F(LobbyGallery, WhatAStepNeeds) {
  ItemReqListPopup::ShowItemReqListPopup("Next Step", "Pay for it?", Cost(), {});
  Frames(8);
  Shot("requirements");
}

}  // namespace
