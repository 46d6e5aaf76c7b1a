#pragma once
#include <string>
#include <vector>

#include "game/ui/framework/FLocalizeString.h"

// What the player enters to take an account elsewhere.
struct AccountEntry {
  UIText name;
  std::string text;
  std::size_t least = 6, most = 14;  // characters

  static constexpr int kTransferCode = 904, kPassword = 905;  // names

  std::string WrongLength() const;  // what the player is told, or nothing
  bool HasForbidden() const;
};

// What is wrong with the first of them that can't be, or nothing.
std::string FaultOf(const std::vector<AccountEntry>& entries);
