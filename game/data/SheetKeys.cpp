/*
 * Finds a key's first row by binary search in sorted pairs of key and row.
 */
#include "game/data/SheetKeys.h"

#include <algorithm>

void SheetKeys::Set(const std::vector<int>& keys) {
  rows_ = keys.size();
  places_.clear();
  places_.reserve(rows_);
  for (std::size_t row = 0; row < rows_; ++row) places_.emplace_back(keys[row], row);
  // Equal keys sort by row: keys 5, 3, 5 become (3,1), (5,0), (5,2), so Find(5) meets row 0 first.
  std::sort(places_.begin(), places_.end());
}

bool SheetKeys::Find(int key, std::size_t& row) const {
  auto place = std::lower_bound(places_.begin(), places_.end(), std::pair(key, std::size_t{0}));
  if (place == places_.end() || place->first != key) return false;
  row = place->second;
  return true;
}
