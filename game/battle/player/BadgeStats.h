#pragma once
#include <functional>
#include <vector>

#include "engine/object/Object.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/data/RecordList.h"

class Player;
struct BadgeData;

// What the badges of a team give its fighters for a whole battle.
namespace BadgeStats {

using Kind = Unit2ndStatsTable::eBadgeOptType;

// All shares are of what a fighter had before, so that they add up and don't compound. What an option does besides is
// up to other, which hears of each.
void Give(const std::vector<Ref<Player>>& players, const RecordList<BadgeData>& badges,
          const std::function<void(Kind kind, float rate)>& other = {});

}  // namespace BadgeStats
