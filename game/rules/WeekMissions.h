#pragma once
#include <array>

#include "game/data/GameTable.h"

// What a set of weekly missions asks for, in the order of its places.
struct WeekMission {
  int type{};  // an eMISSIONTYPE, 0 for none
  int count{};
};
std::array<WeekMission, 7> WeekMissionsOf(const GameTable::WeeklyMissionSet::Param& set);
