#include "engine/assets/AssetPackage.h"

#include "engine/assets/AssetKind.h"
#include "engine/base/Log.h"

struct AssetPackage::Archive {};
AssetPackage::~AssetPackage() = default;

bool AddAssetKind(const char*, AssetLoader, std::initializer_list<const char*>) {
  return true;
}
AssetPackage* AssetPackage::Open(const std::string&) {
  NOT_BUILT;
  return nullptr;
}
AssetPackage* AssetPackage::Open(std::string, std::string) {
  NOT_BUILT;
  return nullptr;
}
bool AssetPackage::Has(std::string_view) const {
  NOT_BUILT;
  return false;
}
Asset* AssetPackage::Find(std::string_view) {
  NOT_BUILT;
  return nullptr;
}
std::vector<Asset*> AssetPackage::AssetWithParts(std::string_view) {
  NOT_BUILT;
  return {};
}
std::vector<Asset*> AssetPackage::AllAssets() {
  NOT_BUILT;
  return {};
}
std::vector<std::string> AssetPackage::Names() const {
  NOT_BUILT;
  return {};
}
std::string AssetPackage::ReadFile(std::string_view) {
  NOT_BUILT;
  return {};
}
void AssetPackage::Close(bool) {
  NOT_BUILT;
}
void CloseAllPackages() {
  NOT_BUILT;
}
void DropUnusedAssets() {
  NOT_BUILT;
}
Asset* FindAsset(std::string_view, AssetPackage*) {
  NOT_BUILT;
  return nullptr;
}
Asset* FindBuiltIn(std::string_view) {
  NOT_BUILT;
  return nullptr;
}
std::vector<Asset*> FindAllBuiltIn(std::string_view) {
  NOT_BUILT;
  return {};
}
