/*
 * Keeps which loader makes an asset of which file. AddAssetKind enters a loader under its class
 * name and its endings. FindAssetLoader goes by the class that an ".asset" file names, then by the
 * ending, and takes a file as plain data when neither is known.
 */
#include "engine/assets/AssetKind.h"

#include <map>

#include "engine/assets/DataAsset.h"
#include "engine/base/Text.h"

using Loaders = std::map<std::string, AssetLoader, std::less<>>;
// Made on first use: kinds register while statics are set up, and the order of those in different
// source files isn't fixed.
static Loaders& ByEnding() {
  static Loaders loaders;
  return loaders;
}
static Loaders& ByClass() {
  static Loaders loaders;
  return loaders;
}

bool AddAssetKind(const char* className, AssetLoader load, std::initializer_list<const char*> endings) {
  // emplace leaves an entry that is there, so the first kind to claim an ending keeps it.
  for (const char* ending : endings) ByEnding().emplace(LowerCase(ending), load);
  return ByClass().emplace(className, load).second;
}

static bool LoadData(DataAsset& data, AssetFile& file, std::string&) {
  data.content = std::move(file.content);
  return true;
}
REGISTER_ASSET_KIND(DataAsset, LoadData, ".bytes", ".json", ".txt")

// What the text's first member says: {"class": "Look", ...
static std::string_view ClassNamed(std::string_view text) {
  auto skip = [&](std::string_view expected) {
    // In a text of blanks alone nothing is found, and min turns npos into the whole length.
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n"), text.size()));
    if (!text.starts_with(expected)) return false;
    text.remove_prefix(expected.size());
    return true;
  };
  if (!skip("{") || !skip("\"class\"") || !skip(":") || !skip("\"")) return {};
  return text.substr(0, text.find('"'));
}

AssetLoader FindAssetLoader(const AssetFile& file) {
  std::size_t dot = file.name.rfind('.');
  std::string ending = dot == file.name.npos ? "" : LowerCase(file.name.substr(dot));
  if (ending == ".asset")
    if (auto named = ByClass().find(ClassNamed(file.content)); named != ByClass().end()) return named->second;
  auto known = ByEnding().find(ending);
  return known == ByEnding().end() ? &LoadAsset<DataAsset, LoadData> : known->second;
}
