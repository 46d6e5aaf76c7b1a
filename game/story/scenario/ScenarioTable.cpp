/*
 * Reads the three sheets of the story table, commands, glossary terms and lines, from one text and
 * defines the lookups by which their rows are found.
 */
#include "game/story/scenario/ScenarioTable.h"

#include "game/data/TableLookup.h"

DEFINE_LOOKUPS(ScenarioTable, Scenarios, Scenario)
DEFINE_LOOKUPS(ScenarioTable, Trems, Trem)
DEFINE_LOOKUPS(ScenarioTable, Strings, String)

const ScenarioTable* ScenarioTable::Load(std::string_view text, const std::string& file, std::string& error) {
  return LoadTable<ScenarioTable>(text, file, error,
                                  {SHEET_READER(ScenarioTable, Scenarios), SHEET_READER(ScenarioTable, Trems),
                                   SHEET_READER(ScenarioTable, Strings)});
}
