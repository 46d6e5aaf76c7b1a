#include "tests/support/FreshTables.h"

#include <map>

#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"

template <class T>
static void Renew(const T& used) {
  static std::map<const T*, const T> read;
  const auto [known, first] = read.try_emplace(&used, used);
  if (!first) const_cast<T&>(used) = known->second;
}

void RenewTables() {
#define RENEW_GAME(Sheet, Row) Renew(Tables::Game().Sheet);
#define RENEW_CLIENT(Sheet, Row) Renew(Tables::Client().Sheet);
  GAME_TABLE_SHEETS(RENEW_GAME)
  GAME_CLIENT_TABLE_SHEETS(RENEW_CLIENT)
  Renew(Tables::Config());
  Renew(Tables::Battle());
}
