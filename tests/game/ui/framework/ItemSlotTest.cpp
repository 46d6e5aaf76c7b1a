/*
 * Checks one item slot by filling it with weapons, items, supporters and rewards in different
 * places and reading its labels and sprites. The place given to UpdateSlot decides what is shown
 * and whether taps and holding have an effect. Taps and questions about what is chosen go through
 * ParentGO to the Chooser on the screen, which counts the first and answers the second.
 */
#include "engine/ui/TemplateMaker.h"
#include "game/data/CardData.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "tests/support/AccountFixture.h"

namespace {

using ePosType = UIItemListSlot::ePosType;

// A screen on which everything can be chosen.
class Chooser : public Component, public ItemSlotOwner {
  CLASS(Chooser, Component)
 public:
  int chosen = 0, taps = 0;
  int ChosenCount(const UIItemListSlot&) const override { return chosen; }
  void OnClick_Slot(UIItemListSlot&) override { ++taps; }
};

class ItemSlotTest : public AccountFixture {
 protected:
  // The slot hangs under a screen that carries the Chooser, and ParentGO has to point to that
  // screen for the slot to reach it. The table rows 1, 2 and 3 belong to the weapon, the item and
  // the supporter that the tests make.
  ItemSlotTest() {
    SceneObject* made = MakeScreenTemplate("UIItemListSlot");
    slot = made->Own<UIItemListSlot>();
    SceneObject* screen = NewObject("Screen");
    made->HangUnder(screen);
    made->SwitchOn(true);
    chooser = screen->Attach<Chooser>();
    slot->ParentGO = screen;
    Add(tables.Weapons, 1).Grade = 4;
    Add(tables.Items, 2).Grade = 1;
    Add(tables.Cards, 3).Type = 2;
    // These texts are replaced by a plain form of id and value, so level 7 reads "<211,7>" and the
    // checks do not depend on a language.
    UseTexts({{211, 1}, {215, 1}, {270, 1}});
  }
  std::shared_ptr<WeaponData> Weapon() {
    auto weapon = std::make_shared<WeaponData>(11, 1);
    weapon->Level = 7, weapon->Wake = 2, weapon->SkillLv = 3, weapon->Lock = true;
    return weapon;
  }

  UIItemListSlot* slot;
  Chooser* chooser;
};

TEST_F(ItemSlotTest, ARefillLeavesNothingOfTheThingBefore) {
  slot->UpdateSlot(ePosType::Info, 0, Weapon());
  EXPECT_EQ(slot->kCountLabel->text, "<211,7>");
  EXPECT_EQ(slot->kWakeSpr->sprite, "itemwake_02");
  EXPECT_TRUE(slot->kLockSpr->Live());
  EXPECT_TRUE(slot->kGradeSpr->Live());

  auto item = std::make_shared<ItemData>(12, 2);
  item->Count = 40;
  item->New = true;
  slot->UpdateSlot(ePosType::Info, 0, item);
  EXPECT_EQ(slot->kCountLabel->text, "<270,40>");
  // The weapon had lit the first three marks, and a refill has to put them out. The item is new,
  // but this place does not show that.
  for (const Part<AtlasSprite>& mark : {slot->kWakeSpr, slot->kLockSpr, slot->kGradeSpr, slot->kNewSpr})
    EXPECT_FALSE(mark->Live()) << mark->object().name;
  // A count passed along goes before the item's own count of 40. In the inventory the mark for new
  // things does appear.
  slot->UpdateSlot(ePosType::Item_Inven, 0, item, 5);
  EXPECT_EQ(slot->kCountLabel->text, "<270,5>");
  EXPECT_TRUE(slot->kNewSpr->Live());

  slot->UpdateSlot(ePosType::Info, 0, std::shared_ptr<ItemData>());
  EXPECT_EQ(slot->kBGSpr->sprite, "itembgSlot_binitem");
  EXPECT_FALSE(slot->kIconSpr->Live());
}

TEST_F(ItemSlotTest, ChosenThingsAreCoveredWhereTheyCanBeChosen) {
  auto card = std::make_shared<CardData>(13, 3);
  card->SkillLv = 2;
  slot->UpdateSlot(ePosType::Card_LevelUpMatList, 0, card);
  EXPECT_FALSE(slot->kSelSpr->Live());
  EXPECT_EQ(slot->kSortLabel->text, "<215,2>");  // chosen or not
  EXPECT_EQ(slot->kTypeSpr->sprite, "SupporterType_2");

  // From here on the Chooser reports three of whatever it is asked about. In the list of items
  // this becomes "+3", while the Info place at the end shows no choice at all.
  chooser->chosen = 3;
  slot->UpdateSlot(ePosType::Card_LevelUpMatList, 0, card);
  EXPECT_TRUE(slot->kSelSpr->Live() && slot->kInactiveSpr->Live());
  slot->UpdateSlot(ePosType::Card_LevelUpMatItemList, 0, std::make_shared<ItemData>(12, 2));
  EXPECT_EQ(slot->kSortLabel->text, "+3");
  slot->UpdateSlot(ePosType::Info, 0, card);
  EXPECT_FALSE(slot->kSelSpr->Live());
}

TEST_F(ItemSlotTest, BadgesWithoutAMainValueHaveALook) {
  slot->UpdateSlot(ePosType::Info, 0, 0, nullptr);
  EXPECT_EQ(slot->kBGSpr->sprite, "itembgSlot");
  slot->UpdateSlot(ePosType::Info, 0, 1, nullptr);
  EXPECT_EQ(slot->kBGSpr->sprite, "itembgSlot_binitem");
}

TEST_F(ItemSlotTest, TapsGoToTheScreen) {
  slot->UpdateSlot(ePosType::Weapon_LevelUpMatList, 0, Weapon());
  slot->OnClick_Slot();
  EXPECT_EQ(chooser->taps, 1);
  // The same weapon in the Info place passes no tap on, so the count stays at 1.
  slot->UpdateSlot(ePosType::Info, 0, Weapon());  // what the weapons are chosen for
  slot->OnClick_Slot();
  EXPECT_EQ(chooser->taps, 1);

  const GameTable::Random::Param row;
  slot->UpdateSlot(ePosType::Select_Item, 0, row, false);
  slot->OnClick_Slot();
  EXPECT_EQ(chooser->taps, 2);
  // A live inactive sprite blocks the tap, although the same row passed one on just before.
  slot->kInactiveSpr->object().SwitchOn(true);  // the player has it
  slot->OnClick_Slot();
  EXPECT_EQ(chooser->taps, 2);

  // Index 99 lies past the rewards there are, and a slot without ParentGO has nobody to tell. Both
  // taps must end quietly and leave the count at 2.
  slot->UpdateSlot(ePosType::Result, 99, RewardData(), false);
  slot->OnClick_Slot();  // beyond the last rewards
  slot->ParentGO = nullptr;
  slot->UpdateSlot(ePosType::Weapon_LevelUpMatList, 0, Weapon());
  slot->OnClick_Slot();
  EXPECT_EQ(chooser->taps, 2);
}

TEST_F(ItemSlotTest, HoldingTellsMoreInTheChoosersOfEquipment) {
  slot->UpdateSlot(ePosType::Weapon_SeleteList, 0, Weapon());
  EXPECT_TRUE(slot->IsUsePressing());
  // Holding stores the weapon's UID, 11 from Weapon(), where the details screen looks for it.
  slot->OnPressing_Slot();
  EXPECT_EQ(UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::WeaponUID, 0), 11);
  slot->UpdateSlot(ePosType::Info, 0, Weapon());
  EXPECT_FALSE(slot->IsUsePressing());
}

}  // namespace
