#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "engine/base/Json.h"

// One of the files that the patch server gives. People write them: every value may stand as a text, and what is missing
// or unreadable has a default.
class PatchFile {
 public:
  bool Parse(std::string_view text);  // false, with a logged reason, when it is no record
  Json root() const { return text_.root(); }

  bool Has(std::string_view key) const { return static_cast<bool>(root()[key]); }
  std::string Text(std::string_view key) const;
  std::string Text(std::string_view key, int index) const;  // an entry of a list; empty past its end
  bool Flag(std::string_view key) const;                    // "true", or any text but "false"
  std::int32_t Whole(std::string_view key) const;
  DateTime Time(std::string_view key) const;  // zero when there is none

 private:
  JsonText text_;
};
