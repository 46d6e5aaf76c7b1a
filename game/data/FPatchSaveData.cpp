/*
 * Moves a patch version and its package list between memory, the key store and a JSON manifest.
 * Packages lie under numbered keys from 0, and a stored count tells how many to read or erase.
 */
#include "game/data/FPatchSaveData.h"

#include "engine/services/Preferences.h"

using Type = FPatchSaveData::PATCHSAVETYPE;

// The names of the enum are the stored keys, so renaming one cuts off what was saved under it.
static std::string Key(Type type) {
  return std::string(NameOf(type));
}
static std::string Key(Type type, int package) {
  return Key(type) + std::to_string(package);
}

// The version key alone stands for the whole saved patch.
bool FPatchSaveData::IsPatchData() {
  return Preferences::Has(Key(Type::PATCHVERSION));
}

void FPatchSaveData::LoadPatchData() {
  mPatchVerstion = Preferences::GetText(Key(Type::PATCHVERSION));
  int count = Preferences::GetInt(Key(Type::PACKAGECOUNT));
  for (int i = 0; i < count; ++i)
    mPackageList.push_back(
        {Preferences::GetText(Key(Type::PACKAGE_NAME, i)), Preferences::GetInt(Key(Type::PACKAGE_VERSION, i)), 0});
}

void FPatchSaveData::SavePatchData() const {
  Preferences::SetText(Key(Type::PATCHVERSION), mPatchVerstion);
  Preferences::SetInt(Key(Type::PACKAGECOUNT), static_cast<int>(mPackageList.size()));
  int i = 0;
  for (const PackageSaveData& package : mPackageList) {
    Preferences::SetText(Key(Type::PACKAGE_NAME, i), package.mName);
    // The index moves on only here, so that a package's name and version share one number.
    Preferences::SetInt(Key(Type::PACKAGE_VERSION, i++), package.mVersion);
  }
}

void FPatchSaveData::DeletePatchData() {
  Preferences::Erase(Key(Type::PATCHVERSION));
  // Read before its key is erased, since the loop below still needs it.
  int count = Preferences::GetInt(Key(Type::PACKAGECOUNT));
  Preferences::Erase(Key(Type::PACKAGECOUNT));
  for (int i = 0; i < count; ++i) {
    Preferences::Erase(Key(Type::PACKAGE_NAME, i));
    Preferences::Erase(Key(Type::PACKAGE_VERSION, i));
  }
}

void FPatchSaveData::ParseJson(Json manifest) {
  Json version = manifest["version"], packages = manifest["packages"];
  // Without both parts nothing is changed, so a version never arrives without its packages.
  if (!version || !packages) return;
  mPatchVerstion = version["version"].AsText();
  for (std::size_t i = 0; i < packages.size(); ++i) {
    Json package = packages[i];
    mPackageList.push_back({std::string(package["name"].AsText()), static_cast<int>(package["version"].AsWhole()),
                            package["size"].AsWhole()});
  }
}
