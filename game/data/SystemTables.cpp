// The tables beside the game's own: texts, sounds and forbidden words.
#include "game/data/CommandCheckListTable.h"
#include "game/data/SoundTable.h"
#include "game/data/SpareTables.h"
#include "game/data/StringTable.h"
#include "game/data/TableLookup.h"

// Each of these lines defines three functions: a search by key, a search by condition and a search
// for all matching rows. The first also needs the sheet's key index as a member, so StringTable
// must have StringsKeys_ beside Strings.
DEFINE_LOOKUPS(StringTable, Strings, String)
DEFINE_LOOKUPS(SoundTable, Sounds, Sound)
DEFINE_LOOKUPS(SoundTable, VoiceRndCounts, VoiceRndCount)
DEFINE_LOOKUPS(SoundTable, VoiceArenaTypes, VoiceArenaType)
DEFINE_LOOKUPS(LanguageTable, Strings, String)
DEFINE_LOOKUPS(DeleteAssetsTable, Infos, Info)

const StringTable* StringTable::Load(std::string_view text, const std::string& file, std::string& error) {
  // A text that leaves out Strings still loads, with no rows in it; a sheet of another name makes
  // the load fail.
  return LoadTable<StringTable>(text, file, error, {SHEET_READER(StringTable, Strings)});
}

const SoundTable* SoundTable::Load(std::string_view text, const std::string& file, std::string& error) {
  return LoadTable<SoundTable>(text, file, error,
                               {SHEET_READER(SoundTable, Sounds), SHEET_READER(SoundTable, VoiceRndCounts),
                                SHEET_READER(SoundTable, VoiceArenaTypes)});
}

const CommandCheckListTable* CommandCheckListTable::Load(std::string_view text, const std::string& file,
                                                         std::string& error) {
  // The reader is written out here because SHEET_READER would also set an index of whole-number
  // keys. These rows are searched by their keyword, so filling the rows is enough.
  return LoadTable<CommandCheckListTable>(
      text, file, error, {{"Keywords", [](CommandCheckListTable& table, Json sheet, std::string& reason) {
                             return ReadSheet(sheet, "Keywords", table.Keywords, reason);
                           }}});
}

// Compares row after row, so the first of several rows with the same keyword is found, and null
// comes back when there is none.
const CommandCheckListTable::String::Param* CommandCheckListTable::FindString(std::string_view KeyValue) const {
  return FindString([KeyValue](const String::Param& row) { return row.keyword == KeyValue; });
}
const CommandCheckListTable::String::Param* CommandCheckListTable::FindString(
    const std::function<bool(const String::Param&)>& match) const {
  return FindRow(Keywords, match);
}
std::vector<const CommandCheckListTable::String::Param*> CommandCheckListTable::FindAllString(
    const std::function<bool(const String::Param&)>& match) const {
  // The matches keep the order of the sheet, and the list is empty when no row fits.
  return FindAllRows(Keywords, match);
}
