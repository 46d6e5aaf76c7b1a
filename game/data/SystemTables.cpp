// The tables beside the game's own: texts, sounds and forbidden words.
#include "game/data/CommandCheckListTable.h"
#include "game/data/SoundTable.h"
#include "game/data/StringTable.h"
#include "game/data/TableJson.h"
#include "game/data/TableLookup.h"

template <class Table, class Row>
struct NamedSheet {
  const char* name;
  std::vector<Row> Table::*sheet;
};
template <class Table, class Row>
NamedSheet(const char*, std::vector<Row> Table::*) -> NamedSheet<Table, Row>;

// Reads the sheets that a text gives; a name that isn't among them is an error.
template <class Table, class... Rows>
static const Table* LoadTable(std::string_view text, const std::string& file, std::string& error,
                              NamedSheet<Table, Rows>... sheets) {
  static LoadedData<Table> loaded;
  return loaded.Load(text, file, error, [=](Table& table, Json root, std::string& reason) {
    for (std::size_t i = 0; i < root.size(); ++i) {
      std::string name(root.NameAt(i));
      bool known = false, read = true;
      ((name == sheets.name ? known = true, read = ReadSheet(root[i], name, table.*sheets.sheet, reason) : false), ...);
      if (!known) reason = "there is no sheet \"" + name + "\"";
      if (!known || !read) return false;
    }
    return true;
  });
}

const StringTable* StringTable::Load(std::string_view text, const std::string& file, std::string& error) {
  return LoadTable<StringTable>(text, file, error, NamedSheet{"Strings", &StringTable::Strings});
}

const SoundTable* SoundTable::Load(std::string_view text, const std::string& file, std::string& error) {
  return LoadTable<SoundTable>(text, file, error, NamedSheet{"Sounds", &SoundTable::Sounds},
                               NamedSheet{"VoiceRndCounts", &SoundTable::VoiceRndCounts},
                               NamedSheet{"VoiceArenaTypes", &SoundTable::VoiceArenaTypes});
}

const CommandCheckListTable* CommandCheckListTable::Load(std::string_view text, const std::string& file,
                                                         std::string& error) {
  return LoadTable<CommandCheckListTable>(text, file, error, NamedSheet{"Keywords", &CommandCheckListTable::Keywords});
}

#define KEY_LOOKUP(TABLE, SHEET, ROW)                             \
  const TABLE::ROW::Param* TABLE::Find##ROW(int KeyValue) const { \
    return FindRow(SHEET, SheetKeys(), KeyValue);                 \
  }
#define MATCH_LOOKUPS(TABLE, SHEET, ROW)                                                                         \
  const TABLE::ROW::Param* TABLE::Find##ROW(const std::function<bool(const ROW::Param&)>& match) const {         \
    return FindRow(SHEET, match);                                                                                \
  }                                                                                                              \
  std::vector<const TABLE::ROW::Param*> TABLE::FindAll##ROW(const std::function<bool(const ROW::Param&)>& match) \
      const {                                                                                                    \
    return FindAllRows(SHEET, match);                                                                            \
  }
KEY_LOOKUP(StringTable, Strings, String)
MATCH_LOOKUPS(StringTable, Strings, String)
KEY_LOOKUP(SoundTable, Sounds, Sound)
MATCH_LOOKUPS(SoundTable, Sounds, Sound)
KEY_LOOKUP(SoundTable, VoiceRndCounts, VoiceRndCount)
MATCH_LOOKUPS(SoundTable, VoiceRndCounts, VoiceRndCount)
KEY_LOOKUP(SoundTable, VoiceArenaTypes, VoiceArenaType)
MATCH_LOOKUPS(SoundTable, VoiceArenaTypes, VoiceArenaType)
MATCH_LOOKUPS(CommandCheckListTable, Keywords, String)

const CommandCheckListTable::String::Param* CommandCheckListTable::FindString(std::string_view KeyValue) const {
  return FindString([KeyValue](const String::Param& row) { return row.keyword == KeyValue; });
}
