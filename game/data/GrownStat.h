#pragma once
#include <algorithm>
#include <cstddef>
#include <vector>

// The entry of a settings list, the nearest one when index lies outside, and 1 when there is none.
inline float RateAt(const std::vector<float>& rates, int index) {
  if (rates.empty()) return 1;
  return rates[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(rates.size()) - 1))];
}

// A stat that grows with each level above 1.
inline int GrownStat(int base, float perLevel, int level, float rate, float skillRate = 1) {
  int grown = base + static_cast<int>(perLevel * static_cast<float>(level - 1));
  return static_cast<int>(rate * static_cast<float>(grown) * skillRate);
}
