/*
 * Fills plain structs from parsed JSON, reaching their fields through the kinds and byte offsets
 * of column descriptions. For a sheet, ReadRows takes each piece in turn: ReadHeader matches its
 * column names to descriptions, then ReadRow sends each value through ReadField to the Read
 * overload for its kind. ReadSettings uses ReadField too, but finds the column by each value's
 * name. Reading stops at the first error, and what was written until then stays in the target, so
 * a failed target must be thrown away.
 */
#include "game/data/TableJson.h"

#include <algorithm>
#include <limits>
#include <utility>

using Kind = TableColumn::Kind;

// These words follow "must be" in the errors of ReadRow and ReadSettings. A new kind needs its
// case here and in ReadField.
static const char* Expected(Kind kind) {
  switch (kind) {
    case Kind::Whole:
      return "a whole number";
    case Kind::Real:
      return "a number";
    case Kind::Bool:
      return "true or false";
    case Kind::Text:
      return "a text";
    case Kind::Colour:
      return "a colour: [red, green, blue, alpha], 0 to 1";
    case Kind::Wholes:
      return "a list of whole numbers";
    case Kind::Reals:
      return "a list of numbers";
    case Kind::Texts:
      return "a list of texts";
    case Kind::Colours:
      return "a list of colours";
    case Kind::Curves:
      return "a list of curves, each a list of [time, value, tangent before, tangent after]";
  }
  return "";
}

static bool Read(Json value, int& to) {
  std::int64_t whole = value.AsWhole();
  // A number beyond int is refused, not cut: 3000000000 is whole but doesn't fit 32 bits. The
  // field then keeps its old value.
  if (value.kind() != Json::Kind::Whole || !std::in_range<int>(whole)) return false;
  to = static_cast<int>(whole);
  return true;
}

static bool Read(Json value, float& to) {
  // Whole numbers are taken as well, so a text may say 1 instead of 1.0.
  if (value.kind() != Json::Kind::Whole && value.kind() != Json::Kind::Real) return false;
  double real = value.AsReal();
  // This must come before the cast, since converting a double outside the range of float is
  // undefined.
  if (real < std::numeric_limits<float>::lowest() || real > std::numeric_limits<float>::max()) return false;
  to = static_cast<float>(real);
  return true;
}

static bool Read(Json value, bool& to) {
  // Unlike the numbers, the field is written before the kind is checked, so only the returned
  // value tells whether it holds what the text gave.
  to = value.AsBool();
  return value.kind() == Json::Kind::Bool;
}

static bool Read(Json value, std::string& to) {
  to = value.AsText();
  return value.kind() == Json::Kind::Text;
}

static bool Read(Json value, Colour& to) {
  // The size is checked first, so a colour without alpha is refused and doesn't get a usual one.
  return value.kind() == Json::Kind::List && value.size() == 4 && Read(value[0], to.r) && Read(value[1], to.g) &&
         Read(value[2], to.b) && Read(value[3], to.a);
}

static bool Read(Json value, CurveKey& to) {
  return value.kind() == Json::Kind::List && value.size() == 4 && Read(value[0], to.time) && Read(value[1], to.value) &&
         Read(value[2], to.inTangent) && Read(value[3], to.outTangent);
}

template <class Item>
static bool Read(Json value, std::vector<Item>& to) {
  if (value.kind() != Json::Kind::List) return false;
  // The list replaces what the field held, defaults included. Each item then goes through Read
  // again, which is how lists of colours and of curves are read.
  to.assign(value.size(), Item{});
  for (std::size_t i = 0; i < to.size(); ++i)
    if (!Read(value[i], to[i])) return false;
  return true;
}

// The casts hold only because ColumnKind takes the kind from the field's own type. Columns of
// another struct would write over the wrong memory.
static bool ReadField(Json value, const TableColumn& column, void* record) {
  void* field = static_cast<char*>(record) + column.offset;
  switch (column.kind) {
    case Kind::Whole:
      return Read(value, *static_cast<int*>(field));
    case Kind::Real:
      return Read(value, *static_cast<float*>(field));
    case Kind::Bool:
      return Read(value, *static_cast<bool*>(field));
    case Kind::Text:
      return Read(value, *static_cast<std::string*>(field));
    case Kind::Colour:
      return Read(value, *static_cast<Colour*>(field));
    case Kind::Wholes:
      return Read(value, *static_cast<std::vector<int>*>(field));
    case Kind::Reals:
      return Read(value, *static_cast<std::vector<float>*>(field));
    case Kind::Texts:
      return Read(value, *static_cast<std::vector<std::string>*>(field));
    case Kind::Colours:
      return Read(value, *static_cast<std::vector<Colour>*>(field));
    case Kind::Curves:
      return Read(value, *static_cast<std::vector<Curve>*>(field));
  }
  return false;
}

// A sheet in one piece is read as a list of one.
static std::size_t PieceCount(Json sheet) {
  // An empty list has no pieces, so it gives a sheet without rows and without an error.
  return sheet.kind() == Json::Kind::List ? sheet.size() : 1;
}
static Json Piece(Json sheet, std::size_t i) {
  return sheet.kind() == Json::Kind::List ? sheet[i] : sheet;
}

// Pieces of 2 and 3 rows give 5. ReadRows writes into memory of this size without checking its
// end, so both must go through the same pieces.
std::size_t RowCount(Json sheet) {
  std::size_t count = 0;
  for (std::size_t i = 0; i < PieceCount(sheet); ++i) count += Piece(sheet, i)["rows"].size();
  return count;
}

// The pointer leads into the given vector, which must stay unchanged while it is used.
static const TableColumn* FindColumn(const std::vector<TableColumn>& columns, std::string_view name) {
  auto column = std::find_if(columns.begin(), columns.end(), [&](const TableColumn& c) { return c.name == name; });
  return column == columns.end() ? nullptr : &*column;
}

// Which of the columns a piece gives, in its order. The first one, the key, must be there.
static bool ReadHeader(Json piece, const std::vector<TableColumn>& columns, const std::string& sheetName,
                       std::vector<const TableColumn*>& given, std::string& error) {
  // With exactly two members allowed, anything else beside the two lists is refused.
  if (piece["columns"].kind() != Json::Kind::List || piece["rows"].kind() != Json::Kind::List || piece.size() != 2) {
    error = sheetName + " must have \"columns\" and \"rows\", two lists";
    return false;
  }
  Json names = piece["columns"];
  for (std::size_t i = 0; i < names.size(); ++i) {
    std::string name(names[i].AsText());
    const TableColumn* column = FindColumn(columns, name);
    // The same name leads to the same description, so comparing pointers is enough to find a
    // column given twice.
    if (!column || std::find(given.begin(), given.end(), column) != given.end()) {
      error = sheetName + (column ? " gives twice the column \"" : " has no column \"") + name + "\"";
      return false;
    }
    given.push_back(column);
  }
  if (std::find(given.begin(), given.end(), &columns.front()) != given.end()) return true;
  error = sheetName + " lacks its key, the column \"" + std::string(columns.front().name) + "\"";
  return false;
}

// A row that is too long is refused as a whole. One that is too short is read as far as it goes:
// with three columns and two values, the error says that the third is missing.
static bool ReadRow(Json values, const std::vector<const TableColumn*>& given, void* row, std::string& reason) {
  std::size_t count = values.size();
  if (values.kind() != Json::Kind::List || count > given.size()) {
    reason = " must be a list of " + std::to_string(given.size()) + " values";
    return false;
  }
  for (std::size_t i = 0; i < given.size(); ++i) {
    if (i < count && ReadField(values[i], *given[i], row)) continue;
    reason = ", column \"" + std::string(given[i]->name) + "\" " +
             (i < count ? std::string("must be ") + Expected(given[i]->kind) : "is missing");
    return false;
  }
  return true;
}

bool ReadRows(Json sheet, const std::vector<TableColumn>& columns, const std::string& sheetName, void* rows,
              std::size_t size, std::string& error) {
  // The row's type isn't known here, so the pointer moves on by bytes. It isn't set back between
  // pieces, which therefore fill one array without gaps.
  char* row = static_cast<char*>(rows);
  for (std::size_t p = 0; p < PieceCount(sheet); ++p) {
    // Made anew for each piece, so pieces may give different columns or another order.
    std::vector<const TableColumn*> given;
    if (!ReadHeader(Piece(sheet, p), columns, sheetName, given, error)) return false;

    Json list = Piece(sheet, p)["rows"];
    std::string reason;
    for (std::size_t i = 0; i < list.size(); ++i, row += size) {
      if (ReadRow(list[i], given, row, reason)) continue;
      // The row's first value helps to find it in the text. An error reads: Stages, row 3 (10),
      // column "Name" must be a text. The row number starts at 1 in each piece.
      Json first = list[i][std::size_t{0}];
      std::string key =
          first.kind() == Json::Kind::Whole ? std::to_string(first.AsWhole()) : std::string(first.AsText());
      error = sheetName + ", row " + std::to_string(i + 1) + " (" + key + ")" + reason;
      return false;
    }
  }
  return true;
}

// Settings that the record doesn't name keep the values they had. An unknown name is an error, so
// a misspelt one doesn't pass unnoticed.
bool ReadSettings(Json record, const std::vector<TableColumn>& columns, void* settings, std::string& error) {
  if (record.kind() != Json::Kind::Record) {
    error = "settings must be one record";
    return false;
  }
  for (std::size_t i = 0; i < record.size(); ++i) {
    std::string name(record.NameAt(i));
    const TableColumn* column = FindColumn(columns, name);
    if (column && ReadField(record[i], *column, settings)) continue;
    error = column ? "the setting \"" + name + "\" must be " + Expected(column->kind)
                   : "there is no setting \"" + name + "\"";
    return false;
  }
  return true;
}
