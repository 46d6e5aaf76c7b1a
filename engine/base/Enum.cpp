/*
 * Turns the source text of an enumeration's members into names with values, counting as the
 * compiler does, and finds names by value. The names are views into that text, so it must outlive
 * the list.
 */
#include "engine/base/Enum.h"

#include <cassert>
#include <charconv>

static std::string_view Trim(std::string_view text) {
  std::size_t first = text.find_first_not_of(" \n");
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(" \n") - first + 1);
}

static std::int64_t ParseValue(std::string_view text, const std::vector<EnumMember>& earlier) {
  for (const EnumMember& member : earlier)
    if (member.name == text) return member.value;
  std::int64_t value = 0;
  [[maybe_unused]] auto result = std::from_chars(text.data(), text.data() + text.size(), value);
  assert(result.ptr == text.data() + text.size() && "the value of a member is a number or an earlier member");
  return value;
}

std::vector<EnumMember> ParseMembers(std::string_view text) {
  std::vector<EnumMember> members;
  std::int64_t next = 0;
  while (!text.empty()) {
    std::size_t comma = text.find(',');
    std::string_view item = text.substr(0, comma);
    text = comma == text.npos ? std::string_view() : text.substr(comma + 1);
    std::size_t equals = item.find('=');
    std::string_view name = Trim(item.substr(0, equals));
    if (name.empty()) continue;  // behind a comma at the end
    // A given value also moves the count: "A, B = 5, C" yields 0, 5 and 6. Only members already
    // read can be named here.
    if (equals != item.npos) next = ParseValue(Trim(item.substr(equals + 1)), members);
    members.push_back({name, next++});
  }
  return members;
}

std::string_view NameOf(const std::vector<EnumMember>& members, std::int64_t value) {
  std::string_view marker;
  for (const EnumMember& member : members) {
    if (member.value != value) continue;
    if (member.name[0] != '_') return member.name;
    // The first marker is kept back and returned only when no plain name has the value; an unknown
    // value gives an empty name.
    if (marker.empty()) marker = member.name;
  }
  return marker;
}
