/*
 * Finds the line of a parsed value by its rank: CountUntil counts the values before it in the
 * tree, and LineOf passes as many in the text. Both must count alike, a list or record before its
 * content and names not at all. In {"a": [1, 2]} the 2 has three before it: the record, the list
 * and the 1.
 */
#include "tools/JsonLine.h"

#include <algorithm>

// Counts the values that stand before it.
static bool CountUntil(Json value, Json in, int& before) {
  if (in == value) return true;
  ++before;
  for (std::size_t i = 0; i < in.size(); ++i)
    if (CountUntil(value, in[i], before)) return true;
  return false;
}

int LineOf(Json value, Json root, std::string_view text) {
  int before = 0;
  CountUntil(value, root, before);
  std::size_t at = 0;
  while (at < text.size()) {
    const std::size_t from = at;
    bool isValue = false;
    if (text.substr(at, 2) == "//") {
      at = text.find('\n', at);
    } else if (text.substr(at, 2) == "/*") {
      at = text.find("*/", at) + 2;
    } else if (text[at] == '"') {
      for (++at; at < text.size() && text[at] != '"'; ++at)
        if (text[at] == '\\') ++at;
      const std::size_t next = text.find_first_not_of(" \t\r\n", ++at);
      isValue = next == text.npos || text[next] != ':';  // not a name
    } else if (std::string_view(" \t\r\n,:]}").find(text[at]) != text.npos) {
      ++at;
    } else {
      isValue = true;
      at = text[at] == '{' || text[at] == '[' ? at + 1 : text.find_first_of(" \t\r\n,]}/", at);
    }
    if (isValue && before-- == 0)
      return static_cast<int>(std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(from), '\n')) + 1;
  }
  // Also the answer for a value that isn't in the tree.
  return 1;
}
