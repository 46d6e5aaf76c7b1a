#pragma once
#include <algorithm>
#include <cstddef>
#include <vector>

// The entry of a settings list, the nearest one when index lies outside.
template <class T>
T EntryAt(const std::vector<T>& list, int index, T whenEmpty = {}) {
  if (list.empty()) return whenEmpty;
  return list[std::clamp(index, 0, static_cast<int>(list.size()) - 1)];
}
inline float RateAt(const std::vector<float>& rates, int index) {
  return EntryAt(rates, index, 1.0f);
}

// A stat that grows with each level above 1.
inline int GrownStat(int base, float perLevel, int level, float rate, float skillRate = 1) {
  int grown = base + static_cast<int>(perLevel * static_cast<float>(level - 1));
  return static_cast<int>(rate * static_cast<float>(grown) * skillRate);
}

// The grade of a weapon, gem or card; 0 when its row is missing.
template <class T>
int GradeOf(const T& thing) {
  return thing.TableData ? thing.TableData->Grade : 0;
}
