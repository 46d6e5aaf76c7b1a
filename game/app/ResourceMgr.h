#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/AssetPackage.h"
#include "engine/base/DateTime.h"
#include "game/app/Singletons.h"

class ObjectTemplate;

// Where assets are found and templates come to life. Whatever is missing is given as none, and logged once: what may be
// missing is asked for with Has.
class ResourceMgr : public MonoSingleton<ResourceMgr> {
  CLASS(ResourceMgr, MonoSingleton<ResourceMgr>)
 public:
  // From the package "update" if it has such an asset, else from the named one. The name is the path's last part.
  Asset* LoadFromAssetBundle(const std::string& package, std::string_view path) {
    return FindInPackages(package, path, [](Asset*) { return true; });
  }
  Asset* LoadFromAssetBundle(const std::string& package, std::string_view path, bool (*fits)(Asset* asset)) {
    return FindInPackages(package, path, fits);
  }
  template <class T>
  T* LoadFromAssetBundle(const std::string& package, std::string_view path) {  // of another type is missing, too
    auto fits = [](Asset* asset) { return dynamic_cast<T*>(asset) != nullptr; };
    return static_cast<T*>(FindInPackages(package, path, fits));
  }
  bool Has(const std::string& package, std::string_view path) const;
  std::vector<Asset*> LoadFromAssetBundleWithSubObject(const std::string& package, std::string_view path);
  std::vector<Asset*> LoadFromAssetBundleAll(const std::string&) { return {}; }
  static std::vector<Asset*> LoadAllAssetsAtPath(std::string_view) { return {}; }

  // Built-in assets, with or without the ending of their file.
  Asset* LoadResourceFromCache(std::string_view path);
  template <class T>
  T* LoadResourceFromCache(std::string_view path);  // exactly this path, without ending

  // Copies of templates and objects. None once the application quits.
  SceneObject* Instantiate(const std::string& package, std::string_view path, bool inactive = false);
  SceneObject* Instantiate(Asset* objectTemplate);
  SceneObject* Instantiate(Asset* objectTemplate, Vec3 position, Quat rotation);
  SceneObject* Instantiate(SceneObject* source);
  SceneObject* Instantiate(SceneObject* source, Vec3 position, Quat rotation);
  template <class T>
  T* Instantiate(const std::string& package, std::string_view path, bool inactive = false) {
    return OwnOf<T>(Instantiate(package, path, inactive));
  }
  template <class T>
  T* Instantiate(Asset* objectTemplate) {
    return OwnOf<T>(Instantiate(objectTemplate));
  }
  template <class T>
  T* Instantiate(SceneObject* source) {
    return OwnOf<T>(Instantiate(source));
  }
  SceneObject* CreateFromAssetBundle(const std::string& package, std::string_view path);
  template <class T>
  T* CreateFromAssetBundle(const std::string& package, std::string_view path) {
    return OwnOf<T>(CreateFromAssetBundle(package, path));
  }

  void KeepAcrossScenes(SceneObject& object);  // until the application quits, which removes it
  using MonoSingleton::KeepAcrossScenes;
  void UpdateBundleLoadTick(TimeSpan, std::string_view) {}
  void Release();

  void OnCreated() override;
  void OnQuitting() override;

 private:
  template <class T>
  static T* OwnOf(SceneObject* made) {
    T* own = made ? made->Own<T>() : nullptr;
    if (made && !own) TellUnfit(*made);
    return own;
  }
  static void TellUnfit(const SceneObject& made);
  static Asset* FindInPackages(const std::string& package, std::string_view path, bool (*fits)(Asset* asset));
  Asset* LoadCached(std::string_view path, Asset* (*load)(std::string_view path));

  std::unordered_map<std::string, Ref<Asset>> cache_;  // built-in assets by their path
  bool quits_ = false;
};

template <class T>
T* ResourceMgr::LoadResourceFromCache(std::string_view path) {
  return dynamic_cast<T*>(LoadCached(path, [](std::string_view wanted) -> Asset* { return FindBuiltIn<T>(wanted); }));
}
