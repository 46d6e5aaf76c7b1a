#include <iostream>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Text.h"
#include "tools/PatchFolder.h"

// Tells the build what to look at before it packs again.
static bool WriteDependencies(const std::string& file, const std::string& target) {
  std::string text = target + ":";
  for (const std::string& path : PackSources::Forget()) text += " \\\n  " + Replaced(path, " ", "\\ ");
  return WriteFileAt(file, text + "\n");
}

// pack CONTENT PACKAGES: makes an asset package of each folder in CONTENT, and offers them for updates.
// pack CONTENT PACKAGES CODE: the same, but what was made by the same code and of the same sources stays. Writes
// PACKAGES/.packed.d for the build.
int main(int count, char** arguments) {
  std::string error, code, maker;
  if (count != 3 && count != 4) {
    std::cerr << "usage: pack CONTENT PACKAGES [CODE]\n";
    return 2;
  }
  const std::string content = arguments[1], packages = arguments[2];
  if (count == 4 && ReadFileAt(arguments[3], code)) maker = PackSources::SumOf(code);
  if (PackContent(content, packages, maker, error) && MakePatchFolder(content, packages, error) &&
      (maker.empty() || WriteDependencies(packages + "/.packed.d", packages + "/.packed")))
    return 0;
  std::cerr << "pack: " << error << "\n";
  return 1;
}
