#pragma once
#include <algorithm>
#include <memory>
#include <vector>

// Account records are shared: screens keep them while replies change or remove them.
template <class T>
using RecordList = std::vector<std::shared_ptr<T>>;

// The first record that passes, or none.
template <class T, class Test>
std::shared_ptr<T> FirstRecord(const RecordList<T>& list, Test test) {
  auto found =
      std::find_if(list.begin(), list.end(), [&](const std::shared_ptr<T>& record) { return record && test(*record); });
  return found == list.end() ? nullptr : *found;
}
