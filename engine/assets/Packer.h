#pragma once
#include <map>
#include <string>
#include <string_view>

// The files of a package to be. The same files give the same bytes.
class PackageWriter {
 public:
  // False when a file of that name is there already, in whatever folder: packages find their files by name.
  bool Add(const std::string& path, std::string content);
  bool empty() const { return files_.empty(); }
  std::string Finish(std::string& error) const;  // the archive; empty on failure

 private:
  std::map<std::string, std::string> files_;    // by path
  std::map<std::string, std::string> folders_;  // of each name in lower case: its path
};

// A file or folder of content/ that doesn't go into its package as it stands.
struct PackSource {
  std::string file;  // where it lies
  std::string path;  // in its package: "Table/Game.table"

  std::string PathAs(std::string_view ending) const;  // the same with another ending: "Table/Game.asset"
};
using PackConverter = bool (*)(const PackSource& source, PackageWriter& package, std::string& error);

// A converter takes all files and folders whose names end so. Stands in its .cpp: REGISTER_CONVERTER(Tables,
// JoinTables, ".table")
bool AddConverter(std::string ending, PackConverter convert);
#define REGISTER_CONVERTER(name, convert, ending) \
  [[maybe_unused]] static const bool registeredConverter##name = AddConverter(ending, convert);

// Makes a package of a folder.
std::string PackFolder(const std::string& folder, std::string& error);

// Makes a package of each folder in content/, and writes those that changed.
bool PackContent(const std::string& content, const std::string& packages, std::string& error);
