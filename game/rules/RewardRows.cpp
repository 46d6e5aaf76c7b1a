/*
 * Finds the rows of one group in the random table and turns a row into a reward by its three
 * product fields.
 */
#include "game/rules/RewardRows.h"

#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"

std::vector<const GameTable::Random::Param*> RowsOfGroup(int group) {
  return Tables::Game().FindAllRandom([group](const GameTable::Random::Param& row) { return row.GroupID == group; });
}

RewardData RewardOf(const GameTable::Random::Param& row) {
  return {row.ProductType, row.ProductIndex, row.ProductValue};
}
