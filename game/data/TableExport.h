#pragma once
#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

// Tables of texts, put together row by row and written out as JSON.

// A value as its text, with the type it came as.
struct DataValue {
  DataValue(const char* value) : text(value), type(typeid(std::string)) {}
  DataValue(std::string_view value) : text(value), type(typeid(std::string)) {}
  DataValue(const std::string& value) : text(value), type(typeid(std::string)) {}
  DataValue(int value) : text(std::to_string(value)), type(typeid(int)) {}
  DataValue(float value);

  std::string text;
  std::type_index type;
};

struct DataColumn {
  std::string ColumnName;
  std::type_index ColumnType = typeid(std::string);  // of the first value that came under this column
};

struct DataRow {
  std::map<std::string, std::string> Datas;  // by column name
};

struct DataTable {
  explicit DataTable(std::string name, bool single = false) : TableName(std::move(name)), bSingle(single) {}
  DataRow NewRow() const { return {}; }  // not yet in the table

  std::string TableName;
  bool bSingle;  // the rows stand without square brackets
  std::vector<DataRow> Rows;
  std::vector<DataColumn> Columns;
};

struct DataSet {
  std::vector<DataTable> Tables;
};

class ConvertDataSetToJson {
 public:
  // Adds one row of up to three values to the named table, which is made when there is none. A column without a name is
  // left out with its value.
  static void AddDataSetData(DataSet& set, const std::string& table, const std::string& column1,
                             const DataValue& value1, const std::string& column2 = {}, const DataValue& value2 = "",
                             const std::string& column3 = {}, const DataValue& value3 = "");

  // A set of one table is written without the table's name and without braces around its rows.
  static std::string Convert(const DataSet& set);
};
