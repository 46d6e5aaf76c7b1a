#pragma once
#include <cstdio>
#include <string>

#include "tests/support/TemporaryFolder.h"

// What the packer says of a content/ with this one file; nothing if it takes it.
inline std::string PackingErrorOf(const std::string& file, const std::string& text) {
  TemporaryFolder folder;
  folder.Write("content/" + file, text);
  const auto pack = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pack";
  const std::string command = pack.string() + " " + folder.path + "/content " + folder.path + "/packages 2>&1";
  std::string told;
  FILE* output = popen(command.c_str(), "r");
  for (int letter; (letter = std::fgetc(output)) != EOF;) told += static_cast<char>(letter);
  pclose(output);
  return told;
}
