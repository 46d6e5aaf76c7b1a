#include <iostream>

#include "engine/assets/Packer.h"
#include "tools/PatchFolder.h"

// pack CONTENT PACKAGES: makes an asset package of each folder in CONTENT, and offers them for updates.
int main(int count, char** arguments) {
  std::string error;
  if (count != 3) {
    std::cerr << "usage: pack CONTENT PACKAGES\n";
    return 2;
  }
  if (PackContent(arguments[1], arguments[2], error) && MakePatchFolder(arguments[1], arguments[2], error)) return 0;
  std::cerr << "pack: " << error << "\n";
  return 1;
}
