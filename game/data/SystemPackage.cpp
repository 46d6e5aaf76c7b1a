#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "game/data/TableJson.h"

// Tables are kept as a folder of sheets each, and settings as texts; the client loads both as ".asset" files.

static bool AddTable(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string text;
  return JoinSheets(source.file, text, error) && package.Add(source.PathAs(".asset"), std::move(text));
}
REGISTER_CONVERTER(AddTable, "system/Table/Game", "system/Table/GameClient", "system/Table/String",
                   "system/Table/Sound", "system/Table/CommandCheckList")

static bool AddSettings(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string text;
  if (ReadFileAt(source.file, text)) return package.Add(source.PathAs(".asset"), std::move(text));
  error = source.file + " can't be read";
  return false;
}
REGISTER_CONVERTER(AddSettings, "system/GameConfig.json", "system/BattleConfig.json")
