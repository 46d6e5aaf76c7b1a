/*
 * Keeps a copy of each table as it was first seen and writes it back over the same object later.
 * RenewTables restores the known tables, then registers those now in use; RestoreTables replays
 * the copies.
 */
#include "tests/support/FreshTables.h"

#include <functional>
#include <set>
#include <vector>

#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"

static std::vector<std::function<void()>> s_restores;

template <class T>
static void Remember(const T& read) {
  static std::set<const T*> known;
  // The address identifies a table, so a second call keeps the first copy. The restorer holds a
  // reference: the table must outlive it.
  if (known.insert(&read).second) s_restores.emplace_back([&read, first = read] { const_cast<T&>(read) = first; });
}

void RenewTables() {
#define REMEMBER_GAME(Sheet, Row) Remember(Tables::Game().Sheet);
#define REMEMBER_CLIENT(Sheet, Row) Remember(Tables::Client().Sheet);
  RestoreTables();
  GAME_TABLE_SHEETS(REMEMBER_GAME)
  GAME_CLIENT_TABLE_SHEETS(REMEMBER_CLIENT)
  Remember(Tables::Config());
  Remember(Tables::Battle());
}

void RestoreTables() {
  for (const auto& restore : s_restores) restore();
}

void UseNoTables() {
  static const GameTable game;
  static const GameClientTable client;
  static const GameConfig config;
  static const BattleConfig battle;
  Tables::SetGame(game);
  Tables::SetClient(client);
  Tables::SetConfig(config);
  Tables::SetBattle(battle);
}
