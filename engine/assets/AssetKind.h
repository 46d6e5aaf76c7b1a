#pragma once
#include <initializer_list>
#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/assets/StoredFile.h"

class AssetPackage;

// A file out of a package, for the operation that makes an asset of it.
struct AssetFile {
  std::string name;  // "KOR.ttf"
  std::string path;  // in its package, folders included
  std::string content;
  AssetPackage* package = nullptr;  // for other files beside it
  StoredFile stored;                // of a font: it stays on the disk, and content is empty
};

// Makes the asset, or gives none with the reason; the package's and the file's name are added to it.
using AssetLoader = Asset* (*)(AssetFile& file, std::string& error);

// A kind is known by the endings of its files (".png"). Files named ".asset" hold records of many kinds; there the
// text's first member says which: {"class": "Look", ...}.
bool AddAssetKind(const char* className, AssetLoader load, std::initializer_list<const char*> endings);

AssetLoader FindAssetLoader(const AssetFile& file);  // unknown files are data

template <class T, bool (*Load)(T&, AssetFile&, std::string&)>
Asset* LoadAsset(AssetFile& file, std::string& error) {
  auto asset = std::make_unique<T>();
  return Load(*asset, file, error) ? asset.release() : nullptr;
}

// Stands in the .cpp of the kind, behind its loader: static bool Load(SoundClip& clip, AssetFile& file, std::string&
// error). REGISTER_ASSET_KIND(SoundClip, Load, ".ogg", ".wav")
#define REGISTER_ASSET_KIND(T, load, ...) \
  [[maybe_unused]] static const bool registeredKind##T = AddAssetKind(#T, &LoadAsset<T, load>, {__VA_ARGS__});
