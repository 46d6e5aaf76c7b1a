/*
 * Declares the view of a package's contents, with its fixed layouts and the list that stands in
 * for them. UpdateSlot replaces the reward rows, and Count and Fill hand them to the list.
 */
#pragma once
#include <vector>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIRewardListSlot.h"

// What a package holds: two to six things side by side, otherwise a list.
class UIPackageItemInfoUnit : public FUnit {
  CLASS(UIPackageItemInfoUnit, FUnit)
 public:
  Part<SceneObject> kItem_2, kItem_3, kItem_4, kItem_5, kItem_6;
  // A layout is chosen by the size of its vector, not by its name, so that size must match the
  // slots in the scene.
  std::vector<Part<UIRewardListSlot>> kItem_2_RewardListSlot, kItem_3_RewardListSlot, kItem_4_RewardListSlot,
      kItem_5_RewardListSlot, kItem_6_RewardListSlot;
  Part<SceneObject> kItem_Args;
  Part<FList> _ItemListInstance;

  void UpdateSlot(int storeID);
  void OnCreated() override;

 private:
  int Count() { return static_cast<int>(_rewards.size()); }
  void Fill(int index, UIRewardListSlot& slot);

  // Points at rows of the game table and owns none of them.
  std::vector<const GameTable::Random::Param*> _rewards;
};
DESCRIBE(UIPackageItemInfoUnit, kItem_2, kItem_3, kItem_4, kItem_5, kItem_6, kItem_2_RewardListSlot,
         kItem_3_RewardListSlot, kItem_4_RewardListSlot, kItem_5_RewardListSlot, kItem_6_RewardListSlot, kItem_Args,
         _ItemListInstance)
