#pragma once
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The files of a package to be. The same files give the same bytes.
class PackageWriter {
 public:
  // False when a file of that name is there already, in whatever folder: packages find their files by name.
  bool Add(const std::string& path, std::string content) { return Put(path, std::move(content)); }
  bool Keep(const std::string& path) { return Put(path, std::nullopt); }  // as an earlier package has it
  bool empty() const { return files_.empty(); }
  const std::vector<std::string>& paths() const { return paths_; }  // in the order they were added

  // The archive; empty on failure. Earlier is the file of the package that the kept ones come from.
  std::string Finish(std::string& error, const std::string& earlier = {}) const;

 private:
  bool Put(const std::string& path, std::optional<std::string> content);

  std::map<std::string, std::optional<std::string>> files_;  // by path
  std::map<std::string, std::string> folders_;               // of each name in lower case: its path
  std::vector<std::string> paths_;
};

// A file or folder of content/ that doesn't go into its package as it stands.
struct PackSource {
  std::string file;  // where it lies
  std::string path;  // in its package: "Table/Game.table"

  std::string PathAs(std::string_view ending) const;  // the same with another ending: "Table/Game.asset"
};
using PackConverter = bool (*)(const PackSource& source, PackageWriter& package, std::string& error);

// A converter looks at files and classes through PackSources.h alone. It takes all files and folders whose paths end
// so, the package's folder included. Stands in its .cpp: REGISTER_CONVERTER(JoinTable, "system/Table/Game",
// "system/Table/Sound")
bool AddConverter(PackConverter convert, std::initializer_list<const char*> endings);
#define REGISTER_CONVERTER(convert, ...) \
  [[maybe_unused]] static const bool registered##convert = AddConverter(&convert, {__VA_ARGS__});

// Makes a package of a folder.
std::string PackFolder(const std::string& folder, std::string& error);

// Makes a package of each folder in content/, and removes that of one that went. What packages follow from is noted
// beside them: with the same maker, which names the packer's own code, only what changed is made anew. Without one, all
// is. Either way gives the same bytes.
bool PackContent(const std::string& content, const std::string& packages, const std::string& maker, std::string& error);
