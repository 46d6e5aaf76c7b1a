/*
 * Opens asset packages from the patch server or from beside the program, and keeps them by name
 * for lookups. The loading routines wait frame by frame on a request and then enter its package
 * into the table. Downloads marked temporary gather in a second table until TempAssetBundleCopy
 * swaps them in, so the old packages stay usable meanwhile. Local loading depends on the names
 * that FindLocalBundlesAndClearCache collects, so that has to run first.
 */
#include "game/app/AssetBundleMgr.h"

#include <algorithm>

#include "engine/assets/PackageCache.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/Utility.h"

REGISTER_CLASS(AssetBundleMgr)

void AssetBundleMgr::OnCreated() {
  KeepAcrossScenes();
}

void AssetBundleMgr::OnQuitting() {
  Release();
  Base::OnQuitting();
}

Routine AssetBundleMgr::DownloadAssetBundle(std::string name, int version, bool temporary) {
  LoadStatus = eLoadStatus::Download;
  Error = NoRoom = false;
  std::string address = AppMgr::Instance().GetAssetBundlePath(name, eResLoadType::AssetBundle_Server);
  while (!PackageCache::Ready()) co_yield NextFrame();

  FileName = name;
  std::shared_ptr<PackageRequest> request = PackageCache::Fetch(address, version);
  // Only a weak reference is kept, so GetProgress falls back to 0 once the routine has let go of
  // the request.
  request_ = request;
  while (!request->done()) co_yield NextFrame();
  if (!request->error().empty()) {
    LogError("the package " + name + " can't be downloaded: " + request->error());
    Error = true;
    NoRoom = request->unwritten();
    // FileName stays for one more frame, so whoever sees Error can still read which package
    // failed.
    co_yield NextFrame();
  } else if (temporary) {
    AddTempAssetBundle(name, request->package());
  } else {
    AddAssetBundle(name, request->package());
  }
  FileName.clear();
}

Routine AssetBundleMgr::LoadFile(std::string name) {
  // Here the application's own packages lie beside the program, by their names.
  std::string path = AppMgr::Instance().GetAssetBundleLocalPath(name, eResLoadType::AssetBundle_Local);
  std::shared_ptr<PackageRequest> request = PackageCache::OpenFile(Utility::GetNameFromPath(path));
  request_ = request;
  while (!request->done()) co_yield NextFrame();
  AddAssetBundle(name, request->package());
}

// The one beside the program only does until the server's own is there.
static bool ComesFromServer(const std::string& name) {
  return LowerCase(name) == "system";
}

Routine AssetBundleMgr::LoadAssetBundleFromFileAsync(std::function<void()> beforeEach) {
  LoadStatus = eLoadStatus::Local;
  Error = false;
  // A copy, since Release may clear the member while this routine is waiting.
  std::vector<std::string> names = localNames_;
  for (const std::string& name : names) {
    if (ComesFromServer(name) || packages_.Contains(name)) continue;
    // Called just for packages that are really opened, so a count kept by it can stay below
    // GetLocalBundleCount.
    if (beforeEach) beforeEach();
    co_yield LoadFile(name);
  }
}

Routine AssetBundleMgr::LoadLocalAssetBundleFromFileAsync(std::vector<std::string> names) {
  LoadStatus = eLoadStatus::Local;
  Error = false;
  for (const std::string& name : names) {
    // Names that aren't among the local ones are passed over without an error.
    bool known = std::find(localNames_.begin(), localNames_.end(), name) != localNames_.end();
    if (!known || packages_.Contains(name)) continue;
    co_yield LoadFile(name);
  }
}

void AssetBundleMgr::FindLocalBundlesAndClearCache() {
  const std::vector<std::string>& names = AppMgr::Configuration().m_localAssetBundleName;
  // The names are appended, so this belongs once after each Release.
  localNames_.insert(localNames_.end(), names.begin(), names.end());
  // A cached copy must not stand in for the package that lies beside the program.
  for (const std::string& name : localNames_)
    if (!ComesFromServer(name)) PackageCache::Forget(name);
}

void AssetBundleMgr::CachingClearWithAssetBundleName(std::string_view name) {
  PackageCache::Forget(name);
}

// A package that came twice was opened twice: the one that isn't kept is closed.
static void AddOnce(SlotMap<std::string, Ref<AssetPackage>>& packages, const std::string& name, AssetPackage* package) {
  if (!packages.Contains(name))
    packages[name] = package;
  else if (package && package != packages.Find(name)->get())
    package->Close();
}
void AssetBundleMgr::AddAssetBundle(const std::string& name, AssetPackage* package) {
  AddOnce(packages_, name, package);
}
void AssetBundleMgr::AddTempAssetBundle(const std::string& name, AssetPackage* package) {
  AddOnce(temporary_, name, package);
}

void AssetBundleMgr::TempAssetBundleCopy() {
  temporary_.ForEach([this](const std::string& name, const Ref<AssetPackage>& package) {
    // The old package has to go first, because AddAssetBundle keeps the one it finds under a name
    // and would close the new one.
    RemoveAssetBundle(name);
    AddAssetBundle(name, package.get());
  });
  // Only the references go; the packages themselves now belong to the main table.
  temporary_.Clear();
}

void AssetBundleMgr::RemoveAssetBundle(const std::string& name) {
  // Assets from this package can't be looked up by its name afterwards.
  if (AssetPackage* package = Find(name)) package->Close();
  packages_.Erase(name);
}

AssetPackage* AssetBundleMgr::Find(const std::string& name) const {
  const Ref<AssetPackage>* package = packages_.Find(name);
  // Gives null both for an unknown name and for one listed without a package.
  return package ? package->get() : nullptr;
}

Asset* AssetBundleMgr::GetObject(const std::string& name, std::string_view asset) {
  AssetPackage* package = Find(name);
  return package ? package->Find(asset) : nullptr;
}

std::vector<Asset*> AssetBundleMgr::GetObjectWithSubObject(const std::string& name, std::string_view asset) {
  AssetPackage* package = Find(name);
  return package ? package->AssetWithParts(asset) : std::vector<Asset*>();
}

std::vector<Asset*> AssetBundleMgr::GetAllObject(const std::string& name) {
  AssetPackage* package = Find(name);
  return package ? package->AllAssets() : std::vector<Asset*>();
}

bool AssetBundleMgr::IsLoaded() const {
  // One package more than the configured names is expected: 12 names need 13.
  return static_cast<int>(packages_.size()) == AppMgr::Instance().GetAssetBundleCount() + 1;
}

bool AssetBundleMgr::IsLoadedAssetBundles() const {
  // An empty table counts as loaded, so this says nothing about how many packages there are.
  bool all = true;
  packages_.ForEach([&](const std::string&, const Ref<AssetPackage>& package) {
    if (!package) all = false;
  });
  return all;
}

bool AssetBundleMgr::IsLoadedAssetBundle(const std::string& name) const {
  // True even for a name whose package is null, which IsLoadedAssetBundles tells apart.
  return packages_.Contains(name);
}

float AssetBundleMgr::GetProgress() const {
  std::shared_ptr<PackageRequest> request = request_.lock();
  return request ? request->progress() : 0;
}

void AssetBundleMgr::Release() {
  CloseAllPackages();
  // Without the names no local package is loaded until they are collected again.
  localNames_.clear();
  packages_.Clear();
  temporary_.Clear();  // closed with the others: they must not take a newer one's place
}
