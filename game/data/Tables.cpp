/*
 * Holds one pointer for each kind of table set, which the setters move to loaded data and the
 * getters follow.
 */
#include "game/data/Tables.h"

#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable.h"

template <class T>
static const T*& InUse() {
  // This empty set is pointed at until a setter runs, so the pointer is never null and the getters
  // need no check.
  static const T nothingLoaded;
  static const T* set = &nothingLoaded;
  return set;
}

namespace Tables {
const GameTable& Game() {
  return *InUse<GameTable>();
}
const GameClientTable& Client() {
  return *InUse<GameClientTable>();
}
const GameConfig& Config() {
  return *InUse<GameConfig>();
}
const BattleConfig& Battle() {
  return *InUse<BattleConfig>();
}

void SetGame(const GameTable& table) {
  InUse<GameTable>() = &table;
}
void SetClient(const GameClientTable& table) {
  InUse<GameClientTable>() = &table;
}
void SetConfig(const GameConfig& config) {
  InUse<GameConfig>() = &config;
}
void SetBattle(const BattleConfig& config) {
  InUse<BattleConfig>() = &config;
}
}  // namespace Tables
