/*
 * Keeps plain pointers to the open packages, and to assets that outlived theirs, so that they can
 * be looked up by name. The engine holds the one store as a part of itself, which Current()
 * fetches anew at each call.
 */
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/assets/AssetPackage.h"
#include "engine/scene/Engine.h"

// Knows all open packages.
class AssetStore : public EnginePart {
 public:
  ~AssetStore() override;
  static AssetStore& Current() { return Engine::Current().Part<AssetStore>(); }

  void Add(AssetPackage& package) { open_.push_back(&package); }
  void Close(AssetPackage& package, bool withAssets);
  void CloseAll();
  void DropUnused();
  void EndFrame() override;
  Asset* Find(std::string_view name, AssetPackage* first);
  std::vector<Asset*> FindAllBuiltIn(std::string_view path);

 private:
  AssetPackage* BuiltIn();
  static void RemoveAsset(Asset* asset);

  std::vector<AssetPackage*> open_;
  std::vector<Asset*> left_;  // outlasted their package
  bool dropped_ = false;      // in this frame
  AssetPackage* builtIn_ = nullptr;
  bool soughtBuiltIn_ = false;
  // Several entries may share one key: "gate.png" and "gate.ogg" both lie under "gate".
  std::unordered_multimap<std::string, AssetPackage::Entry*> builtInPaths_;  // in lower case, without ending
};
