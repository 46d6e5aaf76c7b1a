#pragma once
#include <filesystem>

// The folder content/ of the project that the tests were started in.
inline std::filesystem::path ContentFolder() {
  for (auto folder = std::filesystem::current_path(); folder != folder.root_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "content/system")) return folder / "content";
  return "content";
}
