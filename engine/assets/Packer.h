#pragma once
#include <initializer_list>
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

// A converter takes all files and folders whose paths end so, the package's folder included. Stands in its .cpp:
// REGISTER_CONVERTER(JoinTable, "system/Table/Game", "system/Table/Sound")
bool AddConverter(PackConverter convert, std::initializer_list<const char*> endings);
#define REGISTER_CONVERTER(convert, ...) \
  [[maybe_unused]] static const bool registered##convert = AddConverter(&convert, {__VA_ARGS__});

// Makes a package of a folder.
std::string PackFolder(const std::string& folder, std::string& error);

// Makes a package of each folder in content/, and writes those that changed.
bool PackContent(const std::string& content, const std::string& packages, std::string& error);
