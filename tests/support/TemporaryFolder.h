/*
 * Makes a new folder under the system's temporary one and removes it with its content at the end.
 */
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <string>

// A folder that goes with the test.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string pattern = (std::filesystem::temp_directory_path() / "test.XXXXXX").string();
    // mkdtemp creates the folder and writes its name over the X's, so the pattern must be a string
    // that can be changed.
    path = mkdtemp(pattern.data());
  }
  ~TemporaryFolder() { std::filesystem::remove_all(path); }

  std::string Write(const std::string& name, const std::string& content) const {
    std::filesystem::path file = std::filesystem::path(path) / name;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << content;
    return file.string();
  }

  std::string path;
};
