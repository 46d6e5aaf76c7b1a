#include <filesystem>
#include <map>

#include "engine/assets/PackSources.h"
#include "game/data/TableJson.h"

static std::string TextOf(Json value) {
  if (value.kind() == Json::Kind::List) {
    std::string items;
    for (std::size_t i = 0; i < value.size(); ++i) items += (i ? ", " : "") + TextOf(value[i]);
    return "[" + items + "]";
  }
  JsonWriter writer;
  if (value.kind() == Json::Kind::Text) writer.Value(value.AsText());
  if (value.kind() == Json::Kind::Bool) writer.Value(value.AsBool());
  if (value.kind() == Json::Kind::Whole) writer.Value(value.AsWhole());
  if (value.kind() == Json::Kind::Real) writer.Value(static_cast<float>(value.AsReal()));
  return writer.text();
}

// One row with the usual values filled in, as a list in the order of the columns.
static bool WriteRow(Json row, std::size_t number, Json columns, std::string& text, std::string& error) {
  std::string key = TextOf(row[columns.NameAt(0)]);
  key = "row " + (key.empty() ? std::to_string(number) : key);
  for (std::size_t i = 0; i < row.size(); ++i) {
    std::size_t column = 0;
    while (column < columns.size() && columns.NameAt(column) != row.NameAt(i)) ++column;
    if (column < columns.size()) continue;
    error = key + ": \"columns\" has no \"" + std::string(row.NameAt(i)) + "\"";
    return false;
  }
  for (std::size_t i = 0; i < columns.size(); ++i) {
    const Json given = row[columns.NameAt(i)];
    const std::string value = TextOf(given ? given : columns[i]);
    if (value.empty()) {
      error = key + " lacks \"" + std::string(columns.NameAt(i)) + "\", which has no usual value";
      return false;
    }
    text += (i ? ", " : "  [") + value;
  }
  text += "]";
  return true;
}

// The client reads plain lists, which are shorter.
static bool WriteAsLists(Json sheet, std::string& text, std::string& error) {
  const Json columns = sheet["columns"], rows = sheet["rows"];
  text = "{\"columns\": [";
  for (std::size_t i = 0; i < columns.size(); ++i) text += (i ? ", \"" : "\"") + std::string(columns.NameAt(i)) + "\"";
  text += "],\n \"rows\": [\n";
  for (std::size_t i = 0; i < rows.size(); ++i) {
    if (i) text += ",\n";
    if (rows[i].kind() != Json::Kind::Record) {
      error = "row " + std::to_string(i + 1) + " must name its values, as \"columns\" does: {\"" +
              std::string(columns.NameAt(0)) + "\": 1, ...}";
      return false;
    }
    if (!WriteRow(rows[i], i + 1, columns, text, error)) return false;
  }
  text += "\n ]}\n";
  return true;
}

// The files in which each ID of a sheet stands.
using SheetIds = std::map<std::int64_t, std::vector<std::string>>;

// Only the first of two rows with the same ID would ever be found. Other keys are groups, which have several rows.
static void CollectIds(Json sheet, const std::string& file, SheetIds& ids) {
  const Json columns = sheet["columns"], rows = sheet["rows"];
  const bool isNamed = columns.kind() == Json::Kind::Record;
  if ((isNamed ? columns.NameAt(0) : columns[std::size_t{0}].AsText()) != "ID") return;
  if (sheet["manyRowsAnID"].AsBool()) return;
  for (std::size_t i = 0; i < rows.size(); ++i)
    ids[(isNamed ? rows[i]["ID"] : rows[i][std::size_t{0}]).AsWhole()].push_back(file);
}

// Tells of all at once, and for each the next free ID.
static bool HasNoTakenIds(SheetIds ids, std::string& error) {
  const SheetIds given = ids;
  for (const auto& [id, files] : given) {
    for (std::size_t i = 1; i < files.size(); ++i) {
      std::int64_t free = id;
      while (ids.contains(free)) ++free;
      ids[free];
      error += (error.empty() ? "" : "\n") + files[i] + ": row " + std::to_string(id) + " stands " +
               (files[i] == files[0] ? "there twice" : "in " + files[0] + ", too") + "; the next free ID is " +
               std::to_string(free);
    }
  }
  return error.empty();
}

// The texts of a folder's sheet files by their names without ".json".
static bool ReadSheetFiles(const std::string& folder, std::map<std::string, std::string>& files, std::string& error) {
  std::map<std::string, SheetIds> ids;
  for (const std::string& name : ListSources(folder)) {
    const std::filesystem::path file = std::filesystem::path(folder) / name;
    if (file.extension() != ".json") continue;
    std::string& content = files[file.stem().string()];
    JsonText parsed;
    std::string reason = "can't be read";
    if (!ReadSource(file.string(), content) || !parsed.Parse(content, reason) ||
        (parsed.root()["columns"].kind() == Json::Kind::Record && !WriteAsLists(parsed.root(), content, reason))) {
      error = file.string() + ": " + reason;
      return false;
    }
    CollectIds(parsed.root(), file.string(), ids[name.substr(0, name.find('.'))]);
  }
  std::string taken;
  for (const auto& [sheet, sheetIds] : ids) {
    std::string reason;
    if (!HasNoTakenIds(sheetIds, reason)) taken += (taken.empty() ? "" : "\n") + reason;
  }
  if (files.empty()) taken = folder + ": no sheets";
  if (!taken.empty()) error = taken;
  return taken.empty();
}

bool JoinSheets(const std::string& folder, std::string& text, std::string& error) {
  std::map<std::string, std::string> files;
  if (!ReadSheetFiles(folder, files, error)) return false;

  // The names are sorted, so the pieces of a sheet follow each other. A file may end in a comment: hence the line ends.
  std::map<std::string, std::string> sheets;
  for (const auto& [name, content] : files) {
    std::string& pieces = sheets[name.substr(0, name.find('.'))];
    pieces += (pieces.empty() ? "" : ",") + content + "\n";
  }
  text = "{";
  for (const auto& [name, pieces] : sheets) text += (text.size() > 1 ? ",\"" : "\"") + name + "\":[" + pieces + "]";
  text += "}";
  return true;
}
