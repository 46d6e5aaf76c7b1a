#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Json.h"

// The asset packages that make up one patch: what the device holds, or what the patch server offers.
class FPatchSaveData {
 public:
  struct PackageSaveData {
    std::string mName;
    int mVersion{};
    std::int64_t mSize{};  // bytes to download; 0 in what was loaded from the store
  };
  NESTED_ENUM(PATCHSAVETYPE, std::int32_t, PATCHVERSION, PACKAGECOUNT, PACKAGE_NAME, PACKAGE_VERSION)

  std::string mPatchVerstion;
  std::vector<PackageSaveData> mPackageList;

  void Init() { mPackageList.clear(); }

  // Both add to the list: Init comes first.
  void LoadPatchData();
  void ParseJson(Json manifest);

  static bool IsPatchData();
  void SavePatchData() const;
  static void DeletePatchData();
};
