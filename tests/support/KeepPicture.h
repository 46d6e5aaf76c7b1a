#pragma once
#include <filesystem>
#include <fstream>
#include <string>

#include "engine/assets/PictureFiles.h"

// Keeps a picture for people to look at, in pictures/ beside the test program.
inline void KeepPicture(const Picture& picture, const std::string& name) {
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::filesystem::create_directories(folder);
  std::ofstream(folder / (name + ".png"), std::ios::binary) << ToPng(picture);
}
