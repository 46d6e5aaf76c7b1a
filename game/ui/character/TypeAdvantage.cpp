/*
 * Turns a text of ids into table rows, in the order given: spaces go first, so "3, x,5" looks up 3
 * and 5 and skips x.
 */
#include "game/ui/character/TypeAdvantage.h"

#include "engine/base/Text.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"

std::vector<const GameTable::Character::Param*> CharactersIn(const std::string& ids) {
  std::vector<const GameTable::Character::Param*> rows;
  for (const std::string& part : Split(Replaced(ids, " ", ""), ',')) {
    int id = 0;
    const GameTable::Character::Param* row = ToNumber(part, id) ? Tables::Game().FindCharacter(id) : nullptr;
    if (row) rows.push_back(row);
  }
  return rows;
}
