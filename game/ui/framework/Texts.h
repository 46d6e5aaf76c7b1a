#pragma once
#include <string>

#include "game/ui/framework/FLocalizeString.h"

// What the game says to its player. Give each id a name where it is used: constexpr int kAwayTooLong = 3149;

inline std::string Text(int id, const TextArguments& arguments = {}) {
  return FLocalizeString::Instance().GetText(id, arguments);
}

// A line that goes by itself.
void Toast(int id, const TextArguments& arguments = {});
