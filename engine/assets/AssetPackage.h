#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/Asset.h"

// An opened archive of assets. They are found by file name with ending, whatever the folder and the case of letters,
// and decoded when they are first asked for. Each call for the same name gives the same asset.
class AssetPackage : public Object {
 public:
  // None, with a logged error that names the file, when it can't be read. A package that is open already opens once
  // more, by itself.
  static AssetPackage* Open(const std::string& file);
  static AssetPackage* Open(std::string name, std::string content);
  ~AssetPackage() override;

  std::string name;  // the file's name

  bool Has(std::string_view asset) const;
  Asset* Find(std::string_view asset);  // none when it is missing or damaged; that is logged
  template <class T>
  T* Find(std::string_view asset) {  // none for another type too
    return dynamic_cast<T*>(Find(asset));
  }
  std::vector<Asset*> AssetWithParts(std::string_view asset);  // the asset first; empty when it is missing
  std::vector<Asset*> AllAssets();
  std::vector<std::string> Names() const;
  std::string ReadFile(std::string_view asset);  // as it stands, without making an asset of it

  // With its assets, or leaving those that were asked for. Pictures, clips and the like then read as none; objects
  // already copied stay, and so do data records.
  void Close(bool withAssets = true);

 private:
  friend class AssetStore;
  struct Archive;
  struct Entry {
    std::string path;
    std::uint64_t index;
    Asset* asset = nullptr;
    enum : std::uint8_t { New, Loading, Loaded, Damaged } state = New;
  };

  AssetPackage();
  static AssetPackage* Open(const std::string& file, std::unique_ptr<Archive> archive);
  void ReadNames();
  Entry* FindEntry(std::string_view asset);
  Asset* Load(Entry& entry);
  bool Read(const Entry& entry, std::string& content, std::string& error);

  std::unique_ptr<Archive> archive_;
  std::vector<Entry> entries_;                           // in the order they were packed
  std::unordered_map<std::string, std::size_t> places_;  // by name in lower case; the first of a name
};

void CloseAllPackages();
void DropUnusedAssets();  // those that no reference leads to; they are decoded anew when asked for

// The first asset of that name: in the package given, in the built-in assets, in any open package.
Asset* FindAsset(std::string_view name, AssetPackage* first = nullptr);

// The assets that are always there, by their path without ending: "Scenes/Title". They are the package "builtin" in
// the folder "packages" beside the program, which the build makes of content/builtin.
Asset* FindBuiltIn(std::string_view path);
std::vector<Asset*> FindAllBuiltIn(std::string_view path);  // files that differ only in their ending
template <class T>
T* FindBuiltIn(std::string_view path) {
  for (Asset* asset : FindAllBuiltIn(path))
    if (T* found = dynamic_cast<T*>(asset)) return found;
  return nullptr;
}

// For callers that ask each frame whether it has arrived: it always has.
struct AssetRequest {
  Ref<Asset> asset;
  bool done() const { return true; }
};
inline AssetRequest FindBuiltInLater(std::string_view path) {
  return {FindBuiltIn(path)};
}
