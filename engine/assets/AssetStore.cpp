/*
 * Owns what packages leave behind and decides when assets go. Open packages stand in open_, the
 * built-in one apart from them, and left_ holds assets whose package was closed without them.
 * Close and DropUnused both remove through RemoveAsset; lookups go through the packages, which
 * decode on demand. The free functions at the end pass their calls to the current store.
 */
#include "engine/assets/AssetStore.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>
#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

REGISTER_ENGINE_PART(AssetStore, Assets)

AssetStore::~AssetStore() {
  CloseAll();
  if (builtIn_) Close(*builtIn_, true);
  // Comes last, because closing the packages above still moves assets that stay readable into
  // left_.
  for (Asset* asset : left_) RemoveAsset(asset);
}

void AssetStore::RemoveAsset(Asset* asset) {
  asset->OnClosed();
  // The parts go before the asset, since the list of them lies in it.
  for (Asset* part : asset->parts) RemoveAsset(part);
  RemoveNow(asset);
}

void AssetStore::Close(AssetPackage& package, bool withAssets) {
  if (package.removed()) return;
  // Must happen here, as CloseAll repeats until open_ is empty.
  std::erase(open_, &package);
  for (AssetPackage::Entry& entry : package.entries_) {
    Asset* asset = std::exchange(entry.asset, nullptr);
    if (!asset) continue;
    if (withAssets && !asset->StaysReadable())
      RemoveAsset(asset);
    else
      left_.push_back(asset);
  }
  RemoveNow(&package);
}

// Closes all but the built-in package, which isn't in open_. Of the assets left by earlier
// closings, those that stay readable are kept.
void AssetStore::CloseAll() {
  while (!open_.empty()) Close(*open_.back(), true);
  std::erase_if(left_, [](Asset* asset) {
    if (asset->StaysReadable()) return false;
    RemoveAsset(asset);
    return true;
  });
}

// An asset is unused when none of its parts is in use and nothing refers to it but its own
// sprites. For a picture with three sprites that point back to it, three references are
// discounted; one sprite in use keeps the whole picture.
static bool Unused(const Asset* asset) {
  const auto pointsBack = [asset](const Asset* part) {  // a picture's own sprites do
    const auto* sprite = dynamic_cast<const Sprite*>(part);
    return sprite && sprite->texture.get() == asset;
  };
  return std::ranges::all_of(asset->parts, Unused) &&
         !asset->referred(static_cast<std::size_t>(std::ranges::count_if(asset->parts, pointsBack)));
}

void AssetStore::DropUnused() {
  dropped_ = true;
  std::erase_if(left_, [](Asset* asset) {
    bool unused = Unused(asset);
    if (unused) RemoveAsset(asset);
    return unused;
  });
  // A copy, so that the built-in package can join the round without entering open_.
  std::vector<AssetPackage*> packages = open_;
  if (builtIn_) packages.push_back(builtIn_);
  for (AssetPackage* package : packages)
    for (AssetPackage::Entry& entry : package->entries_) {
      if (!entry.asset || !Unused(entry.asset)) continue;
      RemoveAsset(std::exchange(entry.asset, nullptr));
      // Back to New, so that Load decodes it again; as Loaded it would go on giving none.
      entry.state = AssetPackage::Entry::New;
    }
}

// Much goes at once, but the system library keeps it for the next need, which has other sizes.
void AssetStore::EndFrame() {
#ifdef __GLIBC__
  // Once at the end of the frame, however often DropUnused was called in it.
  if (std::exchange(dropped_, false)) malloc_trim(0);
#endif
}

Asset* AssetStore::Find(std::string_view name, AssetPackage* first) {
  // Has decides, not the result: a damaged asset in an earlier package gives none, and the later
  // ones aren't searched.
  if (first && first->Has(name)) return first->Find(name);
  if (AssetPackage* builtIn = BuiltIn(); builtIn && builtIn->Has(name)) return builtIn->Find(name);
  for (AssetPackage* package : open_)
    if (package->Has(name)) return package->Find(name);
  return nullptr;
}

static std::string WithoutEnding(const std::string& path) {
  std::size_t dot = path.rfind('.');
  std::size_t slash = path.rfind('/');
  // A dot before the last slash belongs to a folder: "Scenes/Title.json" becomes "Scenes/Title",
  // but "Scenes.old/Title" stays as it is.
  return dot == path.npos || (slash != path.npos && dot < slash) ? path : path.substr(0, dot);
}

AssetPackage* AssetStore::BuiltIn() {
  // The flag is set before the search, so a missing or unreadable package is looked for once and
  // not at each call.
  if (std::exchange(soughtBuiltIn_, true)) return builtIn_;
  std::string file = PackageFolder() + "/builtin";
  if (!std::filesystem::exists(file)) {
    LogErrorOnce("there are no built-in assets: " + file);
    return nullptr;
  }
  builtIn_ = AssetPackage::Open(file);
  if (!builtIn_) return nullptr;
  // Open has added it to open_ like any other; there CloseAll would close it.
  std::erase(open_, builtIn_);
  // The map keeps pointers into entries_, which therefore must not grow or move after this.
  for (AssetPackage::Entry& entry : builtIn_->entries_)
    builtInPaths_.emplace(LowerCase(WithoutEnding(entry.path)), &entry);
  return builtIn_;
}

std::vector<Asset*> AssetStore::FindAllBuiltIn(std::string_view path) {
  std::vector<Asset*> found;
  if (!BuiltIn()) return found;
  // Files that differ only in their ending share one key: "Scenes/Title.png" and
  // "Scenes/Title.json" both stand under "scenes/title".
  auto [from, to] = builtInPaths_.equal_range(LowerCase(path));
  for (; from != to; ++from)
    if (Asset* asset = builtIn_->Load(*from->second)) found.push_back(asset);
  return found;
}

void CloseAllPackages() {
  AssetStore::Current().CloseAll();
}
void DropUnusedAssets() {
  AssetStore::Current().DropUnused();
}
Asset* FindAsset(std::string_view name, AssetPackage* first) {
  return AssetStore::Current().Find(name, first);
}
std::vector<Asset*> FindAllBuiltIn(std::string_view path) {
  return AssetStore::Current().FindAllBuiltIn(path);
}
// Decodes every file of that path, then gives the first that could be decoded.
Asset* FindBuiltIn(std::string_view path) {
  std::vector<Asset*> found = FindAllBuiltIn(path);
  return found.empty() ? nullptr : found.front();
}
