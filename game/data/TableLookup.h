/*
 * Gives table classes their row searches and their loading. LoadTable goes through the sheets of a
 * text and picks the reader of each by name; a reader from SHEET_READER fills the rows and then
 * sets the key index. The functions from DEFINE_LOOKUPS search those rows, by key through the
 * index where it knows the sheet. They return pointers into the sheet's vector, which must not
 * change while these are in use.
 */
#pragma once
#include <algorithm>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/SheetKeys.h"
#include "game/data/TableJson.h"

// What the .cpp of a table class needs: the look-ups of its sheets, and their reading. The key of a row is its first
// field.

template <class Row>
int KeyOf(const Row& row) {
  // Right only for rows that begin with an int. Another first field would have its bytes read as a
  // number.
  return *reinterpret_cast<const int*>(&row);
}

// The keys stand in the order of the rows, since FindRow uses a key's place as the row's index.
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
  // The index is used only if it knows a sheet of this size; otherwise the rows are searched one
  // by one. The place is read only after Find has succeeded.
  if (keys.Knows(sheet.size())) return keys.Find(key, place) ? &sheet[place] : nullptr;
  for (const Row& row : sheet)
    if (KeyOf(row) == key) return &row;
  return nullptr;
}

// An empty function throws std::bad_function_call as soon as there is a row to test.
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

// For SoundTable, Sounds and Sound this defines FindSound twice and FindAllSound, over the members
// Sounds and SoundsKeys_. The class must declare all three.
#define DEFINE_LOOKUPS(TABLE, SHEET, ROW)                                                                        \
  const TABLE::ROW::Param* TABLE::Find##ROW(int KeyValue) const {                                                \
    return FindRow(SHEET, SHEET##Keys_, KeyValue);                                                               \
  }                                                                                                              \
  const TABLE::ROW::Param* TABLE::Find##ROW(const std::function<bool(const ROW::Param&)>& match) const {         \
    return FindRow(SHEET, match);                                                                                \
  }                                                                                                              \
  std::vector<const TABLE::ROW::Param*> TABLE::FindAll##ROW(const std::function<bool(const ROW::Param&)>& match) \
      const {                                                                                                    \
    return FindAllRows(SHEET, match);                                                                            \
  }

// One sheet that a text may give.
template <class Table>
struct SheetReader {
  std::string_view name;
  // A plain function pointer, so a reader can't capture anything and gets the table as an
  // argument.
  bool (*read)(Table& table, Json sheet, std::string& error);
};
// The keys are taken after the rows are read, as the index must match the finished sheet.
#define SHEET_READER(TABLE, SHEET)                                   \
  {                                                                  \
#SHEET, [](TABLE& table, Json sheet, std::string& error) {         \
     if (!ReadSheet(sheet, #SHEET, table.SHEET, error)) return false; \
     table.SHEET##Keys_.Set(KeysOf(table.SHEET));                     \
     return true;                                                     \
   } \
  }

// The table of a text. None, with a reason that names file, sheet, row and column, when anything in it is wrong.
template <class Table>
const Table* LoadTable(std::string_view text, const std::string& file, std::string& error,
                       std::initializer_list<SheetReader<Table>> sheets) {
  // One store for each table type, shared by all files: the same text under another file name
  // gives the same object without being read again.
  static LoadedData<Table> loaded;
  return loaded.Load(text, file, error, [&](Table& table, Json root, std::string& reason) {
    if (root.kind() != Json::Kind::Record) {
      reason = "the text must be a record of sheets";
      return false;
    }
    // Goes by the sheets in the text, not by the known ones, so a sheet that isn't given stays
    // empty.
    for (std::size_t i = 0; i < root.size(); ++i) {
      std::string_view name = root.NameAt(i);
      auto sheet = std::find_if(sheets.begin(), sheets.end(), [&](auto& known) { return known.name == name; });
      if (sheet == sheets.end()) {
        reason = "there is no sheet \"" + std::string(name) + "\"";
        return false;
      }
      // A failure here makes LoadedData drop the half-filled table, so callers don't get to see
      // it.
      if (!sheet->read(table, root[i], reason)) return false;
    }
    return true;
  });
}
