/*
 * Writes lines to stderr; texts passed to LogErrorOnce are remembered in a set until the program
 * ends.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <set>

void LogError(std::string_view text) {
  std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
}

void LogErrorOnce(std::string_view text) {
  static std::set<std::string, std::less<>> said;
  if (said.emplace(text).second) LogError(text);
}
