/*
 * Shows what a package holds, in a layout made for that number of things or else in a list.
 * UpdateSlot collects the reward rows, switches on the layout whose slots match their number and
 * fills it, and Fill serves the layouts and the list alike.
 */
#include "game/ui/store/UIPackageItemInfoUnit.h"

#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/RewardRows.h"

REGISTER_CLASS(UIPackageItemInfoUnit)

void UIPackageItemInfoUnit::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UIPackageItemInfoUnit::Count, &UIPackageItemInfoUnit::Fill);
}

void UIPackageItemInfoUnit::UpdateSlot(int storeID) {
  const GameTable::Store::Param* product = Tables::Game().FindStore(storeID);
  _rewards.clear();
  if (product)
    _rewards = Tables::Game().FindAllRandom([product](const GameTable::Random::Param& row) {
      // The product's index names a group of rewards. Buffs are left out before counting, so a
      // group of four with one buff takes the layout for three.
      return row.GroupID == product->ProductIndex && row.ProductType != +eREWARDTYPE::BUFF;
    });

  bool isPlaced = false;
  for (const auto& [layout, slots] : {std::pair(&kItem_2, &kItem_2_RewardListSlot),
                                      {&kItem_3, &kItem_3_RewardListSlot},
                                      {&kItem_4, &kItem_4_RewardListSlot},
                                      {&kItem_5, &kItem_5_RewardListSlot},
                                      {&kItem_6, &kItem_6_RewardListSlot}}) {
    const bool fits = slots->size() == _rewards.size();
    layout->Show(fits);
    for (std::size_t i = 0; fits && i < slots->size(); ++i) Fill(static_cast<int>(i), *(*slots)[i]);
    isPlaced |= fits;
  }
  kItem_Args.Show(!isPlaced && !_rewards.empty());
  // Also done when there are no rewards, so that the list drops its former rows.
  if (!isPlaced) _ItemListInstance->UpdateList(true);
}

void UIPackageItemInfoUnit::Fill(int index, UIRewardListSlot& slot) {
  const RewardData reward = RewardOf(*_rewards[static_cast<std::size_t>(index)]);
  slot.UpdateSlot(&reward, true, false);
}
