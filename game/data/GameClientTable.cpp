#include "game/data/GameClientTable.h"

#include "game/data/GameClientTable_Rows.h"
#include "game/data/TableJson.h"
#include "game/data/TableLookup.h"

GameClientTable::GameClientTable() = default;
GameClientTable::~GameClientTable() = default;

#define DEFINE_LOOKUPS(SHEET, ROW)                                                                                   \
  const GameClientTable::ROW::Param* GameClientTable::Find##ROW(int KeyValue) const {                                \
    return FindRow(SHEET, SHEET##Keys_, KeyValue);                                                                   \
  }                                                                                                                  \
  const GameClientTable::ROW::Param* GameClientTable::Find##ROW(const std::function<bool(const ROW::Param&)>& match) \
      const {                                                                                                        \
    return FindRow(SHEET, match);                                                                                    \
  }                                                                                                                  \
  std::vector<const GameClientTable::ROW::Param*> GameClientTable::FindAll##ROW(                                     \
      const std::function<bool(const ROW::Param&)>& match) const {                                                   \
    return FindAllRows(SHEET, match);                                                                                \
  }
GAME_CLIENT_TABLE_SHEETS(DEFINE_LOOKUPS)

bool GameClientTable::Read(Json sheets, std::string& error) {
  if (sheets.kind() != Json::Kind::Record) {
    error = "the text must be a record of sheets";
    return false;
  }
  for (std::size_t i = 0; i < sheets.size(); ++i) {
    std::string name(sheets.NameAt(i));
#define READ_SHEET(SHEET, ROW)                                   \
  if (name == #SHEET) {                                          \
    if (!ReadSheet(sheets[i], name, SHEET, error)) return false; \
    SHEET##Keys_.Set(KeysOf(SHEET));                             \
    continue;                                                    \
  }
    GAME_CLIENT_TABLE_SHEETS(READ_SHEET)
    error = "there is no sheet \"" + name + "\"";
    return false;
  }
  return true;
}

const GameClientTable* GameClientTable::Load(std::string_view text, const std::string& file, std::string& error) {
  static LoadedData<GameClientTable> loaded;
  return loaded.Load(text, file, error,
                     [](auto& table, Json sheets, std::string& reason) { return table.Read(sheets, reason); });
}
