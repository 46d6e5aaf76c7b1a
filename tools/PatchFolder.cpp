/*
 * Compares the content folders with the built packages and offers those that the client doesn't
 * already hold. Each offered package is linked into the live folder and noted with its checksum
 * and size; whatever is no longer offered is removed. The manifest and the two version records are
 * written last, when the packages they speak of are in place.
 */
#include "tools/PatchFolder.h"

#include <zlib.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <vector>

#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "tools/RecordWriter.h"

namespace fs = std::filesystem;

namespace {

// Leaves a file with the same content untouched. The result rests on error alone, so error has to
// be empty when this is called.
bool Write(const fs::path& file, const std::string& content, std::string& error) {
  std::string before;
  if (ReadFileAt(file.string(), before) && before == content) return true;
  std::ofstream stream(file, std::ios::binary | std::ios::trunc);
  stream << content;
  stream.close();
  if (!stream) error = file.string() + " can't be written";
  return error.empty();
}

// The same file by a second name; a copy where the disk can't do that.
bool Link(const fs::path& from, const fs::path& to, std::string& error) {
  std::error_code failure;
  if (fs::equivalent(from, to, failure)) return true;
  // A hard link can't be made over an existing name, so the old file goes first. Later calls
  // overwrite failure, so only the outcome of the last attempt counts.
  fs::remove(to, failure);
  fs::create_hard_link(from, to, failure);
  if (failure) fs::copy_file(from, to, failure);
  if (failure) error = to.string() + ": " + failure.message();
  return error.empty();
}

struct Offer {
  std::string name;
  std::int64_t version = 0;  // changes with the content
  std::int64_t size = 0;
};

std::string Manifest(const std::string& version, const std::vector<Offer>& offers) {
  RecordWriter writer(1);
  writer.Record([&] {
    writer.Record("version", [&] { writer.Member("version", version); });
    writer.List("packages", [&] {
      for (const Offer& offer : offers)
        writer.Record([&] {
          writer.Member("name", offer.name);
          writer.Member("version", offer.version);
          writer.Member("size", offer.size);
        });
    });
  });
  return writer.text();
}

std::string Record(std::initializer_list<std::pair<const char*, std::string>> members) {
  RecordWriter writer(1);
  writer.Record([&] {
    for (const auto& [name, value] : members) writer.Member(name, value);
  });
  return writer.text();
}

}  // namespace

bool MakePatchFolder(const std::string& content, const std::string& packages, std::string& error) {
  const fs::path config = fs::path(content) / "builtin/System/Config.asset", live = fs::path(packages) / "live";
  std::string text;
  JsonText configuration;
  if (!ReadFileAt(config.string(), text)) return true;  // content without a client of its own
  if (!configuration.Parse(text, error)) return false;
  const std::string version(configuration.root()["m_version"].AsText());
  const Json shipped = configuration.root()["m_localAssetBundleName"];
  // The names that are not offered: "builtin" and the bundles that the configuration lists as
  // shipped, except "system".
  std::set<std::string> kept{"builtin"};
  for (std::size_t i = 0; i < shipped.size(); ++i) kept.emplace(shipped[i].AsText());
  kept.erase("system");  // ships with the client for its first texts, and is updated all the same

  fs::create_directories(live / "aos");
  std::vector<Offer> offers;
  for (const auto& folder : fs::directory_iterator(content)) {
    const std::string name = LowerCase(folder.path().filename().string());
    const fs::path package = fs::path(packages) / name;
    if (!folder.is_directory() || kept.contains(name) || !fs::exists(package)) continue;
    std::string bytes;
    ReadFileAt(package.string(), bytes);
    // The mask drops the top bit, so that the version also fits a signed 32-bit number: a sum of
    // 0xFFFFFFFF becomes 0x7FFFFFFF.
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), static_cast<uInt>(bytes.size()));
    offers.push_back({name, static_cast<std::int64_t>(sum & 0x7FFFFFFF), static_cast<std::int64_t>(bytes.size())});
    if (!Link(package, live / "aos" / name, error)) return false;
  }
  // Collected first and removed afterwards, because the folder shouldn't change while it is being
  // iterated.
  std::vector<fs::path> gone;
  for (const auto& offered : fs::directory_iterator(live / "aos"))
    if (offered.path().filename() != "patch.json" && std::none_of(offers.begin(), offers.end(), [&](auto& offer) {
          return offer.name == offered.path().filename();
        }))
      gone.push_back(offered.path());
  for (const fs::path& package : gone) fs::remove(package);
  // A directory is listed in no particular order. Sorting gives equal offers an equal manifest,
  // which Write then leaves alone.
  std::sort(offers.begin(), offers.end(), [](const Offer& a, const Offer& b) { return a.name < b.name; });
  return Write(live / "aos/patch.json", Manifest(version, offers), error) &&
         Write(live / "server.json", Record({{"client-version", version}, {"server", "true"}}), error) &&
         Write(fs::path(packages) / "version.json", Record({{"version-live", version}}), error);
}
