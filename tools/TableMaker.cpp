/*
 * Turns a folder of table sheets or a settings text into one text, has the loader for it read that
 * text, and packs it under its ".asset" path if the loader accepts. Tables are joined first while
 * settings are read as they are; both then go through the same check. False means that nothing was
 * packed for that source.
 */
#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "game/data/BattleConfig.h"
#include "game/data/CommandCheckListTable.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable.h"
#include "game/data/SoundTable.h"
#include "game/data/StringTable.h"
#include "game/data/TableJson.h"

// Tables are kept as a folder of sheets each, and settings as texts; the client loads both as ".asset" files.

template <class T>
static bool Loads(const std::string& text, const std::string& file, std::string& error) {
  return T::Load(text, file, error);
}

// What the client would refuse isn't packed.
static bool AddChecked(const PackSource& source, std::string text, PackageWriter& package, std::string& error) {
  // Pairs the end of a source path with its loader. A path registered below needs a row here too,
  // or its text is packed unchecked.
  constexpr std::pair<std::string_view, bool (*)(const std::string&, const std::string&, std::string&)> kReaders[] = {
      {"Table/Game", Loads<GameTable>},
      {"Table/GameClient", Loads<GameClientTable>},
      {"Table/String", Loads<StringTable>},
      {"Table/Sound", Loads<SoundTable>},
      {"Table/CommandCheckList", Loads<CommandCheckListTable>},
      {"GameConfig.json", Loads<GameConfig>},
      {"BattleConfig.json", Loads<BattleConfig>}};
  // Compared from the end, so "system/Table/GameClient" meets Table/GameClient and not Table/Game.
  for (const auto& [ending, loads] : kReaders)
    if (source.path.ends_with(ending) && !loads(text, source.file, error)) return false;
  return package.Add(source.PathAs(".asset"), std::move(text));
}

static bool AddTable(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string text;
  return JoinSheets(source.file, text, error) && AddChecked(source, std::move(text), package, error);
}
REGISTER_CONVERTER(AddTable, "system/Table/Game", "system/Table/GameClient", "system/Table/String",
                   "system/Table/Sound", "system/Table/CommandCheckList")

static bool AddSettings(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string text;
  if (ReadSource(source.file, text)) return AddChecked(source, std::move(text), package, error);
  error = source.file + " can't be read";
  return false;
}
REGISTER_CONVERTER(AddSettings, "system/GameConfig.json", "system/BattleConfig.json")
