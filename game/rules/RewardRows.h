#pragma once
#include <vector>

#include "game/data/RewardData.h"

// The sheet Randoms lists in groups what rewards and packages hold, and what draws may give.
std::vector<const GameTable::Random::Param*> RowsOfGroup(int group);
RewardData RewardOf(const GameTable::Random::Param& row);
