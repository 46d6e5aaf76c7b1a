#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Where the bytes of a file lie in an archive that holds it as it is.
struct StoredFile {
  std::string archive;
  std::uint64_t start = 0, length = 0;
  explicit operator bool() const { return length; }
};

// None when it is packed, when the archive has no file of that path, or is damaged.
StoredFile FindStored(const std::string& archive, std::string_view path);
