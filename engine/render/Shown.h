#pragma once
#include <algorithm>
#include <vector>

// Lists of what is live and can be drawn, kept by the things themselves, in the order they became live.
template <class T>
class ShownList {
 public:
  void Add(T& one) { all_.push_back(&one); }
  void Drop(T& one) { std::erase(all_, &one); }
  const std::vector<T*>& all() const { return all_; }

 private:
  std::vector<T*> all_;
};

namespace Shown {
template <class T>
ShownList<T>& Of() {
  static ShownList<T> list;
  return list;
}
}  // namespace Shown
