/*
 * Finds assets in open packages or among the built-in ones and copies object templates into the
 * scene. Package lookups reduce a path to its name and try "update" before the named package;
 * built-in lookups go through a cache keyed by path. The Instantiate overloads end in the two that
 * take a SceneObject, where null sources and quitting are handled.
 */
#include "game/app/ResourceMgr.h"

#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Log.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/app/Utility.h"

REGISTER_CLASS(ResourceMgr)

static constexpr const char* kUpdate = "update";  // overrides the assets of all others

// Calls the inherited overload without argument, which the using-declaration in the class keeps
// visible beside the one that takes an object.
void ResourceMgr::OnCreated() {
  KeepAcrossScenes();
}

// The flag goes up first, so whatever the release or the base class sets off can't make new copies
// through Instantiate.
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

// Silent for a path such as "Icon/", which has no name after its last slash, and while the engine
// quits. Otherwise it tells a package that isn't open from one that lacks a fitting asset.
static void TellMissing(const std::string& package, std::string_view path) {
  const bool wanted = !path.ends_with('/');  // a row may name none
  if (!wanted || Engine::Current().quitting()) return;
  if (AssetBundleMgr::Instance().IsLoadedAssetBundle(package))
    LogErrorOnce("the package " + package + " has no fitting " + std::string(path));
  else
    LogErrorOnce("the package " + package + " isn't open");
}

Asset* ResourceMgr::FindInPackages(const std::string& package, std::string_view path, bool (*fits)(Asset* asset)) {
  if (!LoadsFromPackages()) return nullptr;
  std::string name = Utility::GetNameFromPath(path);
  // An asset in "update" that has the right name but fails the test doesn't hide a fitting one in
  // the named package.
  for (const std::string& from : {std::string(kUpdate), package})
    if (Asset* asset = AssetBundleMgr::Instance().GetObject(from, name); asset && fits(asset)) return asset;
  TellMissing(package, path);
  return nullptr;
}

// Compares names without testing the type, and logs nothing when there is no such asset.
bool ResourceMgr::Has(const std::string& package, std::string_view path) const {
  if (!LoadsFromPackages()) return false;
  const std::string name = Utility::GetNameFromPath(path);
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  return packages.GetObject(kUpdate, name) || packages.GetObject(package, name);
}

std::vector<Asset*> ResourceMgr::LoadFromAssetBundleWithSubObject(const std::string& package, std::string_view path) {
  if (!LoadsFromPackages()) return {};
  std::string name = Utility::GetNameFromPath(path);
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  std::vector<Asset*> found = packages.GetObjectWithSubObject(kUpdate, name);
  // The lists aren't merged: one object found in "update" is enough to leave out those of the
  // named package.
  if (found.empty()) found = packages.GetObjectWithSubObject(package, name);
  if (found.empty()) TellMissing(package, path);
  return found;
}

Asset* ResourceMgr::LoadCached(std::string_view path, Asset* (*load)(std::string_view path)) {
  std::string key(path);
  // An entry whose reference has become empty counts as a miss, and the asset loaded next
  // overwrites it. Failures aren't stored, so a later call searches again.
  if (auto cached = cache_.find(key); cached != cache_.end() && cached->second) return cached->second.get();
  Asset* asset = load(path);
  if (asset)
    cache_[key] = asset;
  else
    LogErrorOnce("the built-in assets have no fitting " + key);
  return asset;
}

Asset* ResourceMgr::LoadResourceFromCache(std::string_view path) {
  // "UI/Icon.png" becomes "UI/Icon". Without a dot rfind gives npos, and substr then keeps the
  // whole path.
  return LoadCached(path.substr(0, path.rfind('.')), [](std::string_view wanted) { return FindBuiltIn(wanted); });
}

SceneObject* ResourceMgr::Instantiate(SceneObject* source) {
  return quits_ || !source ? nullptr : Copy(*source);
}
SceneObject* ResourceMgr::Instantiate(SceneObject* source, Vec3 position, Quat rotation) {
  return quits_ || !source ? nullptr : Copy(*source, position, rotation);
}

void ResourceMgr::TellUnfit(const SceneObject& made) {
  LogErrorOnce("the template " + made.name + " lacks the component that it was made for");
}

// Gives null for a null asset and for one that is no ObjectTemplate; Instantiate passes that on as
// none.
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
  // Testing the flag before loading also spares the package lookup during quitting.
  return quits_ ? nullptr : Instantiate(LoadFromAssetBundle(package, path));
}

void ResourceMgr::KeepAcrossScenes(SceneObject& object) {
  Scenes::Keep(object);
  AppMgr::Instance().AddObject(&object);
}
