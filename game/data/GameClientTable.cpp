/*
 * Expands the sheet list twice, into the lookups and into the readers passed to LoadTable, so a
 * sheet added to that list gets both without a change here.
 */
#include "game/data/GameClientTable.h"

#include "game/data/GameClientTable_Rows.h"
#include "game/data/TableLookup.h"

GameClientTable::GameClientTable() = default;
GameClientTable::~GameClientTable() = default;

#define LOOKUPS(SHEET, ROW) DEFINE_LOOKUPS(GameClientTable, SHEET, ROW)
GAME_CLIENT_TABLE_SHEETS(LOOKUPS)

const GameClientTable* GameClientTable::Load(std::string_view text, const std::string& file, std::string& error) {
#define READER(SHEET, ROW) SHEET_READER(GameClientTable, SHEET),
  return LoadTable<GameClientTable>(text, file, error, {GAME_CLIENT_TABLE_SHEETS(READER)});
}
