/*
 * Reads the battle's settings from JSON text into one static holder, matching them against the
 * columns of BattleConfig.
 */
#include "game/data/BattleConfig.h"

#include "game/data/TableJson.h"

const BattleConfig* BattleConfig::Load(std::string_view text, const std::string& file, std::string& error) {
  static LoadedData<BattleConfig> loaded;
  return loaded.Load(text, file, error, [](auto& settings, Json record, std::string& reason) {
    return ReadSettings(record, ColumnsOf<BattleConfig>(), &settings, reason);
  });
}
