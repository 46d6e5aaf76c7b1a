/*
 * Fills the package with the fonts that a ".fonts" list names, each under its member's name.
 * AddFonts parses the list, loads the files and hands their bytes to Extracted, which cuts one
 * face out of a collection and gives nothing when it can't. Number and Bytes read and write
 * four-byte numbers, highest byte first.
 */
#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"

// Fonts aren't kept with the content but taken from the system's font packages. A ".fonts" file lists them:
// {"KOR.ttf": {"file": "/usr/share/fonts/...", "face": 1}, ...}

static std::uint32_t Number(const std::string& bytes, std::size_t at) {
  // Bytes past the end count as 0, so a file that breaks off can't lead out of the string.
  std::uint32_t number = 0;
  for (std::size_t i = at; i < at + 4; ++i)
    number = number << 8 | (i < bytes.size() ? static_cast<std::uint8_t>(bytes[i]) : 0);
  return number;
}

static std::string Bytes(std::uint32_t number) {
  std::string bytes;
  for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(number >> shift);
  return bytes;
}

// One font out of a collection: its header and table list, with the tables moved up behind them.
static std::string Extracted(const std::string& collection, std::uint32_t face) {
  // A file that is no collection is itself face 0. An empty result makes AddFonts report the font.
  if (!collection.starts_with("ttcf")) return face == 0 ? collection : std::string();
  constexpr std::size_t kHeader = 12, kRecord = 16;
  if (face >= Number(collection, 8)) return {};
  std::size_t from = Number(collection, kHeader + face * 4);
  std::size_t tables = Number(collection, from + 4) >> 16;
  std::string list, content, header = collection.substr(std::min(from, collection.size()), kHeader);
  for (std::size_t i = 0; i < tables; ++i) {
    std::size_t record = from + kHeader + i * kRecord;
    std::size_t start = Number(collection, record + 8), length = Number(collection, record + 12);
    if (start + length > collection.size()) return {};
    // Only the place changes in a record: with 10 tables the first now starts at 12 + 10 * 16 =
    // 172.
    list += collection.substr(record, 8) +
            Bytes(static_cast<std::uint32_t>(kHeader + tables * kRecord + content.size())) +
            Bytes(static_cast<std::uint32_t>(length));
    content.append(collection, start, length);
    // Tables start at multiples of 4, so one of 5 bytes is filled up to 8.
    content.resize((content.size() + 3) / 4 * 4);
  }
  return header + list + content;
}

static bool AddFonts(const PackSource& source, PackageWriter& package, std::string& error) {
  JsonText text;
  std::string list;
  ReadSource(source.file, list);
  if (!text.Parse(list, error)) {
    error = source.file + ": " + error;
    return false;
  }
  std::string lastName, last;
  for (std::size_t i = 0; i < text.root().size(); ++i) {
    std::string file(text.root()[i]["file"].AsText());
    // Neighbours in the list that share a file read it once.
    if (file != lastName) ReadSource(lastName = file, last);
    std::string font = Extracted(last, static_cast<std::uint32_t>(text.root()[i]["face"].AsWhole()));
    if (font.empty()) {
      error = source.file + ": the font " + file + " is missing or has no such face; install fonts-noto-core and " +
              "fonts-noto-cjk";
      return false;
    }
    if (!package.Add(std::string(text.root().NameAt(i)), std::move(font))) return false;
  }
  return true;
}
REGISTER_CONVERTER(AddFonts, ".fonts")
