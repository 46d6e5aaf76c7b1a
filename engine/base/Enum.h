#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <vector>

// ENUM declares an enumeration and keeps the text of its members; NESTED_ENUM does so inside a class.
// A member's value is a number or an earlier member.
#define ENUM(E, Number, ...)             \
  enum class E : Number { __VA_ARGS__ }; \
  inline const char* MembersOf(E) {      \
    return #__VA_ARGS__;                 \
  }
#define NESTED_ENUM(E, Number, ...)      \
  enum class E : Number { __VA_ARGS__ }; \
  friend const char* MembersOf(E) {      \
    return #__VA_ARGS__;                 \
  }

struct EnumMember {
  std::string_view name;
  std::int64_t value;
};

std::vector<EnumMember> ParseMembers(std::string_view text);

template <class E>
const std::vector<EnumMember>& Members() {
  static const std::vector<EnumMember> members = ParseMembers(MembersOf(E{}));
  return members;
}

// The name of a value among members; where several share it, the first that isn't a range marker ("_START_...").
std::string_view NameOf(const std::vector<EnumMember>& members, std::int64_t value);

template <class E>
requires std::is_enum_v<E> std::string_view NameOf(E value) {
  return NameOf(Members<E>(), static_cast<std::int64_t>(value));
}

// Leaves value alone and says false when there is no such member.
template <class E>
bool FromName(std::string_view name, E& value) {
  for (const EnumMember& member : Members<E>()) {
    if (member.name != name) continue;
    value = static_cast<E>(member.value);
    return true;
  }
  return false;
}

// The number of a member: Goods[+eGOODSTYPE::CASH].
template <class E>
requires std::is_enum_v<E>
constexpr auto operator+(E e) {
  return static_cast<std::underlying_type_t<E>>(e);
}
