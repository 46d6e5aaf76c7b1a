#pragma once
#include <functional>
#include <vector>

#include "game/data/SheetKeys.h"
#include "game/data/TableJson.h"

// The look-ups that every sheet has. The key of a row is its first field.

template <class Row>
int KeyOf(const Row& row) {
  return *reinterpret_cast<const int*>(&row);
}

template <class Row>
std::vector<int> KeysOf(const std::vector<Row>& sheet) {
  std::vector<int> keys;
  keys.reserve(sheet.size());
  for (const Row& row : sheet) keys.push_back(KeyOf(row));
  return keys;
}

template <class Row>
const Row* FindRow(const std::vector<Row>& sheet, const SheetKeys& keys, int key) {
  std::size_t place;
  if (keys.Knows(sheet.size())) return keys.Find(key, place) ? &sheet[place] : nullptr;
  for (const Row& row : sheet)
    if (KeyOf(row) == key) return &row;
  return nullptr;
}

template <class Row>
const Row* FindRow(const std::vector<Row>& sheet, const std::function<bool(const Row&)>& match) {
  for (const Row& row : sheet)
    if (match(row)) return &row;
  return nullptr;
}

template <class Row>
std::vector<const Row*> FindAllRows(const std::vector<Row>& sheet, const std::function<bool(const Row&)>& match) {
  std::vector<const Row*> rows;
  for (const Row& row : sheet)
    if (match(row)) rows.push_back(&row);
  return rows;
}
