#pragma once
#include <concepts>
#include <cstddef>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Describe.h"
#include "engine/base/Json.h"
#include "engine/base/Maths.h"

// Reads tables and settings from JSON texts over their descriptions.
//
// A sheet is {"columns": ["ID", "Name"], "rows": [[1, 10001], [2, 10002]]}; columns left out keep their default in
// every row. A sheet in several pieces is a list of such records. Settings are one record of names and values.

// One field that a text can give.
struct TableColumn {
  enum class Kind { Whole, Real, Bool, Text, Colour, Wholes, Reals, Texts, Colours, Curves };
  std::string_view name;
  Kind kind;
  std::size_t offset;
};

template <class F>
constexpr TableColumn::Kind ColumnKind() {
  using Kind = TableColumn::Kind;
  if constexpr (std::is_same_v<F, int>) return Kind::Whole;
  if constexpr (std::is_same_v<F, float>) return Kind::Real;
  if constexpr (std::is_same_v<F, bool>) return Kind::Bool;
  if constexpr (std::is_same_v<F, std::string>) return Kind::Text;
  if constexpr (std::is_same_v<F, Colour>) return Kind::Colour;
  if constexpr (std::is_same_v<F, std::vector<int>>) return Kind::Wholes;
  if constexpr (std::is_same_v<F, std::vector<float>>) return Kind::Reals;
  if constexpr (std::is_same_v<F, std::vector<std::string>>) return Kind::Texts;
  if constexpr (std::is_same_v<F, std::vector<Colour>>) return Kind::Colours;
  if constexpr (std::is_same_v<F, std::vector<Curve>>) return Kind::Curves;
}

template <Described Record>
const std::vector<TableColumn>& ColumnsOf() {
  static_assert(DescribesAll<Record>());
  static const std::vector<TableColumn> columns = [] {
    std::vector<TableColumn> list;
    Record record;
    VisitFields(Type<Record>{}, [&]<class F>(const char* name, F Record::*field) {
      auto offset = reinterpret_cast<const char*>(&(record.*field)) - reinterpret_cast<const char*>(&record);
      list.push_back({name, ColumnKind<F>(), static_cast<std::size_t>(offset)});
    });
    return list;
  }();
  return columns;
}

std::size_t RowCount(Json sheet);

// The rows lie one behind the other, as many as RowCount says, each size bytes long.
bool ReadRows(Json sheet, const std::vector<TableColumn>& columns, const std::string& sheetName, void* rows,
              std::size_t size, std::string& error);

template <Described Row>
bool ReadSheet(Json sheet, const std::string& sheetName, std::vector<Row>& rows, std::string& error) {
  rows = std::vector<Row>(RowCount(sheet));
  return ReadRows(sheet, ColumnsOf<Row>(), sheetName, rows.data(), sizeof(Row), error);
}

bool ReadSettings(Json record, const std::vector<TableColumn>& columns, void* settings, std::string& error);

// What was loaded from data stays for the rest of the run, since rows are pointed at. A text that came before gives the
// same object again; texts are told apart by their length and hash.
template <class Data>
class LoadedData {
 public:
  template <std::invocable<Data&, Json, std::string&> Read>
  const Data* Load(std::string_view text, const std::string& file, std::string& error, Read read) {
    std::unique_ptr<const Data>& known = data_[{text.size(), std::hash<std::string_view>()(text)}];
    if (known) return known.get();
    JsonText parsed;
    auto data = std::make_unique<Data>();
    if (parsed.Parse(text, error) && read(*data, parsed.root(), error)) return (known = std::move(data)).get();
    error = file + ": " + error;
    return nullptr;
  }

 private:
  std::map<std::pair<std::size_t, std::size_t>, std::unique_ptr<const Data>> data_;
};

// Joins the sheet files of a folder into the text of one asset. "Stages.json" holds the sheet Stages;
// "Stages.Daily.json" and the like add to it, in the order of their names.
//
// In files, a sheet of more than ten columns names its values:
//   {"columns": {"ID": null, "Scale": 1}, "rows": [{"ID": 1}, {"ID": 2, "Scale": 0.5}]}
// "columns" gives what is usual, null where each row must tell. Two rows can't have the same ID, unless the sheet says
// "manyRowsAnID": true beside its columns.
bool JoinSheets(const std::string& folder, std::string& text, std::string& error);
