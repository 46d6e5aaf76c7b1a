/*
 * Fills the settings from text by their described columns, in a static holder that lasts as long
 * as the program.
 */
#include "game/data/GameConfig.h"

#include "game/data/TableJson.h"

const GameConfig* GameConfig::Load(std::string_view text, const std::string& file, std::string& error) {
  static LoadedData<GameConfig> loaded;
  return loaded.Load(text, file, error, [](auto& settings, Json record, std::string& reason) {
    return ReadSettings(record, ColumnsOf<GameConfig>(), &settings, reason);
  });
}
