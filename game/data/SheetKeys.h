#pragma once
#include <cstddef>
#include <utility>
#include <vector>

// Where in a sheet each key first stands, so that look-ups by key needn't walk it.
class SheetKeys {
 public:
  // Takes the keys of all rows in table order.
  void Set(const std::vector<int>& keys);

  // Knows the sheet only as it was then: asked about another number of rows, it must not answer.
  bool Knows(std::size_t rows) const { return rows > 0 && rows == rows_; }
  bool Find(int key, std::size_t& row) const;

 private:
  std::vector<std::pair<int, std::size_t>> places_;
  std::size_t rows_ = 0;
};
