#include "game/app/ResourceMgr.h"

#include "engine/assets/ObjectTemplate.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/app/Utility.h"

REGISTER_CLASS(ResourceMgr)

static constexpr const char* kUpdate = "update";  // overrides the assets of all others

void ResourceMgr::OnCreated() {
  KeepAcrossScenes();
}

void ResourceMgr::OnQuitting() {
  quits_ = true;
  Release();
  Base::OnQuitting();
}

void ResourceMgr::Release() {
  cache_.clear();
  DropUnusedAssets();
}

static bool LoadsFromPackages() {
  return AppMgr::Instance().GetResLoadType() != eResLoadType::Folder;
}

Asset* ResourceMgr::FindInPackages(const std::string& package, std::string_view path, bool (*fits)(Asset* asset)) {
  if (!LoadsFromPackages()) return nullptr;
  std::string name = Utility::GetNameFromPath(path);
  for (const std::string& from : {std::string(kUpdate), package})
    if (Asset* asset = AssetBundleMgr::Instance().GetObject(from, name); asset && fits(asset)) return asset;
  return nullptr;
}

std::vector<Asset*> ResourceMgr::LoadFromAssetBundleWithSubObject(const std::string& package, std::string_view path) {
  if (!LoadsFromPackages()) return {};
  std::string name = Utility::GetNameFromPath(path);
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  std::vector<Asset*> newer = packages.GetObjectWithSubObject(kUpdate, name);
  return newer.empty() ? packages.GetObjectWithSubObject(package, name) : newer;
}

Asset* ResourceMgr::LoadCached(std::string_view path, Asset* (*load)(std::string_view path)) {
  std::string key(path);
  if (auto cached = cache_.find(key); cached != cache_.end() && cached->second) return cached->second.get();
  Asset* asset = load(path);
  if (asset) cache_[key] = asset;
  return asset;
}

Asset* ResourceMgr::LoadResourceFromCache(std::string_view path) {
  return LoadCached(path.substr(0, path.rfind('.')), [](std::string_view wanted) { return FindBuiltIn(wanted); });
}

SceneObject* ResourceMgr::Instantiate(SceneObject* source) {
  return quits_ || !source ? nullptr : Copy(*source);
}
SceneObject* ResourceMgr::Instantiate(SceneObject* source, Vec3 position, Quat rotation) {
  return quits_ || !source ? nullptr : Copy(*source, position, rotation);
}

static SceneObject* RootOf(Asset* asset) {
  auto* objects = dynamic_cast<ObjectTemplate*>(asset);
  return objects ? objects->root() : nullptr;
}
SceneObject* ResourceMgr::Instantiate(Asset* objectTemplate) {
  return Instantiate(RootOf(objectTemplate));
}
SceneObject* ResourceMgr::Instantiate(Asset* objectTemplate, Vec3 position, Quat rotation) {
  return Instantiate(RootOf(objectTemplate), position, rotation);
}

SceneObject* ResourceMgr::Instantiate(const std::string& package, std::string_view path, bool inactive) {
  SceneObject* made = CreateFromAssetBundle(package, path);
  if (made && inactive) made->SwitchOn(false);
  return made;
}

SceneObject* ResourceMgr::CreateFromAssetBundle(const std::string& package, std::string_view path) {
  return quits_ ? nullptr : Instantiate(LoadFromAssetBundle(package, path));
}

void ResourceMgr::KeepAcrossScenes(SceneObject& object) {
  Scenes::Keep(object);
  AppMgr::Instance().AddObject(&object);
}
