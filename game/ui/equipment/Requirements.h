#pragma once
#include <vector>

#include "game/data/GameTable.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"

// Items that something takes beside what the player has of them. False when one is short.
bool ShowNeededItems(const std::vector<int>& ids, const std::vector<int>& counts,
                     const std::vector<Part<UIItemListSlot>>& slots);

// The items and the gold that something takes, so many times, beside what the player has. False when an item is short.
bool ShowRequirements(const GameTable::ItemReqList::Param* cost, const std::vector<Part<UIItemListSlot>>& slots,
                      const Part<UIGoodsUnit>& gold, int times = 1);
