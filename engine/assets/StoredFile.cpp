/*
 * Finds a file in a ZIP archive by way of the end record, the list of entries and the entry's own
 * header. Only the place of its bytes is worked out; they aren't read.
 */
#include "engine/assets/StoredFile.h"

#include <fstream>

// The lowest byte comes first, so the loop runs backwards: 34 12 gives 0x1234. Bytes past the end
// count as 0.
static std::uint64_t Number(std::string_view bytes, std::size_t at, std::size_t count) {
  std::uint64_t number = 0;
  for (std::size_t i = at + count; i-- > at;) number = number << 8 | (i < bytes.size() ? std::uint8_t(bytes[i]) : 0);
  return number;
}

static std::string ReadPart(std::ifstream& file, std::uint64_t start, std::uint64_t length) {
  std::string part(length, 0);
  file.seekg(static_cast<std::streamoff>(start));
  return file.read(part.data(), static_cast<std::streamsize>(length)) ? part : std::string();
}

StoredFile FindStored(const std::string& archive, std::string_view path) {
  constexpr std::uint64_t kEnd = 22, kEntry = 46, kHeader = 30;
  std::ifstream file(archive, std::ios::binary | std::ios::ate);
  const auto size = file ? static_cast<std::uint64_t>(file.tellg()) : 0;
  if (size < kEnd) return {};
  // The end record is looked for in the last 22 bytes only, so an archive with a comment behind it
  // gives none.
  const std::string end = ReadPart(file, size - kEnd, kEnd);
  const std::uint64_t listLength = Number(end, 12, 4), listStart = Number(end, 16, 4);
  if (!end.starts_with("PK\5\6") || listStart + listLength > size) return {};

  const std::string list = ReadPart(file, listStart, listLength);
  for (std::size_t at = 0; at + kEntry <= list.size();) {
    const std::uint64_t nameLength = Number(list, at + 28, 2);
    if (std::string_view(list).substr(at + kEntry, nameLength) == path) {
      const std::uint64_t packing = Number(list, at + 10, 2), length = Number(list, at + 24, 4);
      const std::uint64_t place = Number(list, at + 42, 4);
      if (packing || place + kHeader > size) return {};
      const std::string header = ReadPart(file, place, kHeader);
      // The lengths of name and extra field come from this header, as its extra field may differ
      // from the list's.
      const std::uint64_t start = place + kHeader + Number(header, 26, 2) + Number(header, 28, 2);
      if (!header.starts_with("PK\3\4") || start + length > size) return {};
      return {archive, start, length};
    }
    at += kEntry + nameLength + Number(list, at + 30, 2) + Number(list, at + 32, 2);
  }
  return {};
}
