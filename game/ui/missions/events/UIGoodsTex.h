#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"

// How many of an event's item the player has.
class UIGoodsTex : public FUnit {
  CLASS(UIGoodsTex, FUnit)
 public:
  Part<UIGoodsUnit> goodsUnit;
  Part<TextureView> texIcon;
  Part<SceneObject> bgSpr;

  void ShowOwned(int itemid);  // 0: the event has no such item, so nothing is seen
};
DESCRIBE(UIGoodsTex, goodsUnit, texIcon, bgSpr)

// All six of an event, as far as it has them.
void ShowEventItems(const std::vector<Part<UIGoodsTex>>& units, const GameTable::EventSet::Param& event);
