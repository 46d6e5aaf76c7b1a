#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/AssetPackage.h"
#include "engine/base/Enum.h"
#include "engine/object/SlotMap.h"
#include "game/app/Singletons.h"

class PackageRequest;

// The asset packages that are open, by their names. It fetches them from the patch server or from the application.
class AssetBundleMgr : public MonoSingleton<AssetBundleMgr> {
  CLASS(AssetBundleMgr, MonoSingleton<AssetBundleMgr>)
 public:
  NESTED_ENUM(eLoadStatus, std::int32_t, None, Local, Download)

  eLoadStatus LoadStatus = eLoadStatus::None;
  bool Error = false;    // the last download failed
  bool NoRoom = false;   // as it can't be kept on this disk
  std::string FileName;  // of the package that is being downloaded

  // Run these on this manager, one at a time.
  Routine DownloadAssetBundle(std::string name, int version, bool temporary);
  Routine LoadAssetBundleFromFileAsync(std::function<void()> beforeEach);
  Routine LoadLocalAssetBundleFromFileAsync(std::vector<std::string> names);

  void FindLocalBundlesAndClearCache();
  void CachingClearWithAssetBundleName(std::string_view name);

  void AddAssetBundle(const std::string& name, AssetPackage* package);  // the first of a name stays
  void AddTempAssetBundle(const std::string& name, AssetPackage* package);
  void TempAssetBundleCopy();  // the temporary ones take the place of those in use
  void RemoveAssetBundle(const std::string& name);

  // None when the package isn't open or lacks the asset.
  Asset* GetObject(const std::string& name, std::string_view asset);
  template <class T>
  T* GetObject(const std::string& name, std::string_view asset) {  // none for another type too
    return dynamic_cast<T*>(GetObject(name, asset));
  }
  std::vector<Asset*> GetObjectWithSubObject(const std::string& name, std::string_view asset);
  std::vector<Asset*> GetAllObject(const std::string& name);

  bool IsLoaded() const;
  bool IsLoadedAssetBundles() const;
  bool IsLoadedAssetBundle(const std::string& name) const;
  int GetLocalBundleCount() const { return static_cast<int>(localNames_.size()); }
  float GetProgress() const;
  void Release();

  void OnCreated() override;
  void OnQuitting() override;

 private:
  using Packages = SlotMap<std::string, Ref<AssetPackage>>;
  AssetPackage* Find(const std::string& name) const;
  Routine LoadFile(std::string name);

  std::vector<std::string> localNames_;
  std::weak_ptr<PackageRequest> request_;  // in progress: its routine holds it
  Packages packages_, temporary_;
};
