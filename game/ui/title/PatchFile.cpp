/*
 * Reads values that may be written as text, number or bool, and brings each to its text form
 * first, so that 1 and "1", or true and "true", come out alike. Parse has to succeed before the
 * getters are of use; Flag, Whole and Time build on Text.
 */
#include "game/ui/title/PatchFile.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

bool PatchFile::Parse(std::string_view text) {
  std::string error;
  // A list or a bare value parses as well but has no keys to look up, so it is refused.
  if (text_.Parse(text, error) && root().kind() == Json::Kind::Record) return true;
  LogError("a file of the patch server can't be read: " + (error.empty() ? "it is no record" : error));
  return false;
}

static std::string AsWritten(Json value) {
  switch (value.kind()) {
    case Json::Kind::Bool:
      return value.AsBool() ? "true" : "false";
    case Json::Kind::Whole:
      return std::to_string(value.AsWhole());
    case Json::Kind::Real:
      return ToText(static_cast<float>(value.AsReal()));
    default:
      return std::string(value.AsText());
  }
}

std::string PatchFile::Text(std::string_view key) const {
  return AsWritten(root()[key]);
}

std::string PatchFile::Text(std::string_view key, int index) const {
  const Json list = root()[key];
  if (list.kind() != Json::Kind::List || index < 0 || index >= static_cast<int>(list.size())) return {};
  return AsWritten(list[index]);
}

bool PatchFile::Flag(std::string_view key) const {
  const std::string text = Text(key);
  // A missing key gives an empty text and so false; "False" is caught by the lower case, while the
  // number 0 becomes "0" and counts as true.
  return !text.empty() && LowerCase(text) != "false";
}

std::int32_t PatchFile::Whole(std::string_view key) const {
  int value = 0;
  ToNumber(Text(key), value);
  return value;
}

DateTime PatchFile::Time(std::string_view key) const {
  return DateTime::Parse(Text(key));
}
