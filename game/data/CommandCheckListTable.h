#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"

// Words that players may not enter.
class CommandCheckListTable {
 public:
  struct String {
    struct Param {
      std::string keyword;
    };
  };
  std::vector<String::Param> Keywords;

  const String::Param* FindString(std::string_view KeyValue) const;  // minds the case
  const String::Param* FindString(const std::function<bool(const String::Param&)>& match) const;
  std::vector<const String::Param*> FindAllString(const std::function<bool(const String::Param&)>& match) const;

  // None, with a reason, when anything in the text is wrong.
  static const CommandCheckListTable* Load(std::string_view text, const std::string& file, std::string& error);
};
DESCRIBE(CommandCheckListTable::String::Param, keyword)
