/*
 * Collects values as texts in named tables and writes them out as JSON. AddDataSetData finds or
 * makes the table, and AddValue notes each new column in the order of its first use. Convert then
 * goes by those columns for each row, so a row without a value for one gets an empty text there.
 * Numbers, too, are written as quoted texts, and the noted column types don't change the output.
 */
#include "game/data/TableExport.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Text.h"

DataValue::DataValue(float value) : text(ToText(value)), type(typeid(float)) {}

// Only the first value under a column sets its type. A column named twice in one call keeps the
// later value.
static void AddValue(DataTable& table, DataRow& row, const std::string& column, const DataValue& value) {
  auto known = [&](const DataColumn& c) { return c.ColumnName == column; };
  if (std::none_of(table.Columns.begin(), table.Columns.end(), known)) table.Columns.push_back({column, value.type});
  row.Datas[column] = value.text;
}

void ConvertDataSetToJson::AddDataSetData(DataSet& set, const std::string& table, const std::string& column1,
                                          const DataValue& value1, const std::string& column2, const DataValue& value2,
                                          const std::string& column3, const DataValue& value3) {
  auto named = [&](const DataTable& t) { return t.TableName == table; };
  auto found = std::find_if(set.Tables.begin(), set.Tables.end(), named);
  // Inserting may move the tables in memory, so the iterator is taken anew from insert. A table
  // made here is single: its rows get no square brackets.
  if (found == set.Tables.end()) found = set.Tables.insert(found, DataTable(table, true));

  DataRow row = found->NewRow();
  AddValue(*found, row, column1, value1);
  if (!column2.empty()) AddValue(*found, row, column2, value2);
  if (!column3.empty()) AddValue(*found, row, column3, value3);
  found->Rows.push_back(std::move(row));
}

static std::string Quoted(std::string_view text) {
  JsonWriter writer;
  writer.Value(text);
  return writer.text();
}

static std::string RowText(const DataTable& table, const DataRow& row) {
  std::string text;
  // Goes by the columns, not by the row's map, which would sort the names and leave out missing
  // values.
  for (const DataColumn& column : table.Columns) {
    auto value = row.Datas.find(column.ColumnName);
    if (!text.empty()) text += ',';
    text += Quoted(column.ColumnName) + ':' + Quoted(value == row.Datas.end() ? std::string() : value->second);
  }
  return text;
}

// One single table with a row of ID 1 gives { "ID":"1"}; beside a second table it would be
// "A":{"ID":"1"} inside the outer braces. A set without tables counts as several and gives { }.
std::string ConvertDataSetToJson::Convert(const DataSet& set) {
  bool several = set.Tables.size() != 1;
  std::string text = "{ ";
  for (const DataTable& table : set.Tables) {
    if (&table != &set.Tables.front()) text += ',';
    if (several) text += Quoted(table.TableName) + ':';
    if (table.Rows.empty()) {
      if (several) text += "{ }";
      continue;
    }
    if (!table.bSingle) text += '[';
    for (const DataRow& row : table.Rows) {
      if (&row != &table.Rows.front()) text += ',';
      text += several ? '{' + RowText(table, row) + '}' : RowText(table, row);
    }
    if (!table.bSingle) text += ']';
  }
  return text + '}';
}
