/*
 * Puts widgets on a test screen and takes a picture of each arrangement: once the reward popup
 * with six kinds of reward, once a sheet of twelve item slots. Both tests load the game tables
 * first, because the rewards and slots are filled from table rows picked by their place. Then a
 * short time passes, so that the screen has moved on before the shot. The one check made in the
 * code is that the slot prefab exists; what the slots look like is left to the pictures.
 */
#include "engine/assets/ObjectTemplate.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "tests/support/ScreenStage.h"

namespace {

TEST_F(SeenScreenStage, Rewards) {
  GameInfo::Instance().LoadTable();
  const GameTable& tables = Tables::Game();
  manager->GetUI("RewardListPopup");
  std::vector<RewardData> rewards{
      {+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 12'000}, {+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, 300},
      {+eREWARDTYPE::WEAPON, tables.Weapons[3].ID, 1},  {+eREWARDTYPE::CARD, tables.Cards[2].ID, 1},
      {+eREWARDTYPE::GEM, tables.Gems[1].ID, 1},        {+eREWARDTYPE::ITEM, tables.Items[0].ID, 25}};
  MessageRewardListPopup::RewardListMessage("Rewards", "You received these things.", rewards);
  Seconds(0.5f);
  Shot("rewards");
}

TEST_F(SeenScreenStage, ItemSlots) {
  using ePosType = UIItemListSlot::ePosType;
  GameInfo::Instance().LoadTable();
  const GameTable& tables = Tables::Game();
  const auto* prefab = FindBuiltIn<ObjectTemplate>("Screens/ItemListSlot");
  // The loop below dereferences the prefab, so the test has to stop here when it is missing.
  ASSERT_TRUE(prefab);
  SceneObject* row = NewObject("Row", root);
  row->Attach<Panel>();
  std::vector<UIItemListSlot*> slots;
  for (int i = 0; i < 12; ++i) {
    SceneObject* made = CopyAsTemplate(*prefab->root());
    made->HangUnder(row, false);
    // Six columns of 130 and two lines of 140, centred on the row: cell 0 is at (-325, 70), cell 5
    // at (325, 70) and cell 6 at (-325, -70).
    made->SetLocalPosition({static_cast<float>(i % 6 * 130 - 325), static_cast<float>(70 - i / 6 * 140), 0});
    made->SwitchOn(true);
    slots.push_back(made->Own<UIItemListSlot>());
  }
  row->SetLayer(LayerCamera::kInterface);
  auto weapon = std::make_shared<WeaponData>(1, tables.Weapons[0].ID);
  // One weapon with its level, wake, lock and new mark all set, so that a single slot shows them
  // together.
  weapon->Level = 20, weapon->Wake = 3, weapon->Lock = true, weapon->New = true;
  slots[0]->UpdateSlot(ePosType::Item_Inven, 0, weapon);
  for (std::size_t i = 1; i < 5; ++i) slots[i]->UpdateSlot(ePosType::Info, 0, &tables.Weapons[i]);
  slots[5]->UpdateSlot(ePosType::Info, 0, &tables.Cards[0], false);
  slots[6]->UpdateSlot(ePosType::Info, 0, &tables.Cards[5], true);
  slots[7]->UpdateSlot(ePosType::Info, 0, &tables.Gems[2]);
  slots[8]->UpdateSlot(ePosType::Info, 0, RewardData(+eREWARDTYPE::GOODS, +eGOODSTYPE::AP, 30), true);
  slots[9]->UpdateSlot(ePosType::Info, 0, &tables.Items[20]);
  slots[10]->SetBinSlot();
  slots[11]->UpdateSlot(ePosType::Info, 0, &tables.Weapons[7]);
  slots[11]->SetSortLabelMatCount(3);
  Seconds(0.2f);
  Shot("item-slots");
}

}  // namespace
