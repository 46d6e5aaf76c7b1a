/*
 * Fetches stored values and reads whole numbers whatever type they were stored in.
 */
#include "game/ui/framework/UIValue.h"

std::any UIValue::GetValue(EParamType key, bool isRemove) {
  auto found = DicParameter.find(key);
  if (found == DicParameter.end()) return {};
  // Copied first, as the erase destroys the stored one.
  std::any value = found->second;
  if (isRemove) DicParameter.erase(found);
  return value;
}

template <class... T>
static bool ReadWhole(const std::any& value, std::int64_t& whole) {
  // any_cast needs the exact type, so each is tried until one fits; otherwise whole stays
  // untouched.
  auto read = [&](auto* number) { return number ? whole = static_cast<std::int64_t>(*number), true : false; };
  return (read(std::any_cast<T>(&value)) || ...);
}

bool UIValue::ToWhole(const std::any& value, std::int64_t& whole) {
  return ReadWhole<int, std::int64_t, long long, bool, std::uint32_t, std::uint64_t, std::int8_t, std::uint8_t,
                   std::int16_t, std::uint16_t>(value, whole);
}
