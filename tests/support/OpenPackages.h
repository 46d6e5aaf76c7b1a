#pragma once
#include <initializer_list>
#include <string>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "game/app/AssetBundleMgr.h"

// Those of the sample content, by the names of its folders, as the title opens them.
inline void OpenPackages(std::initializer_list<std::string> names) {
  for (const std::string& name : names)
    AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
}
