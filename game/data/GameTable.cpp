/*
 * Expands the one sheet list into both the lookup definitions and the readers that Load passes on.
 */
#include "game/data/GameTable.h"

#include "game/data/GameTable_Rows.h"
#include "game/data/TableLookup.h"

// Defaulted here, where the row classes are complete.
GameTable::GameTable() = default;
GameTable::~GameTable() = default;

#define LOOKUPS(SHEET, ROW) DEFINE_LOOKUPS(GameTable, SHEET, ROW)
GAME_TABLE_SHEETS(LOOKUPS)

const GameTable* GameTable::Load(std::string_view text, const std::string& file, std::string& error) {
#define READER(SHEET, ROW) SHEET_READER(GameTable, SHEET),
  return LoadTable<GameTable>(text, file, error, {GAME_TABLE_SHEETS(READER)});
}
