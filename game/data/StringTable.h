#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"

// Every text that players read, in six languages.
class StringTable {
 public:
  struct String {
    struct Param {
      int ID{};
      std::string Text_KOR;
      std::string Text_JPN;
      std::string Text_ENG;
      std::string Text_CHS;
      std::string Text_CHT;
      std::string Text_ESP;
    };
  };
  std::vector<String::Param> Strings;

  const String::Param* FindString(int KeyValue) const;
  const String::Param* FindString(const std::function<bool(const String::Param&)>& match) const;
  std::vector<const String::Param*> FindAllString(const std::function<bool(const String::Param&)>& match) const;

  // None, with a reason, when anything in the text is wrong.
  static const StringTable* Load(std::string_view text, const std::string& file, std::string& error);
};
DESCRIBE(StringTable::String::Param, ID, Text_KOR, Text_JPN, Text_ENG, Text_CHS, Text_CHT, Text_ESP)
