#pragma once
#include <string>
#include <string_view>

#include "engine/base/Describe.h"
#include "game/data/TableSheet.h"

// Every text that players read, in six languages.
class StringTable {
  DECLARE_SHEET(Strings, String)

 public:
  // None, with a reason, when anything in the text is wrong.
  static const StringTable* Load(std::string_view text, const std::string& file, std::string& error);
};

struct StringTable::String::Param {
  int ID{};
  std::string Text_KOR;
  std::string Text_JPN;
  std::string Text_ENG;
  std::string Text_CHS;
  std::string Text_CHT;
  std::string Text_ESP;
};
DESCRIBE(StringTable::String::Param, ID, Text_KOR, Text_JPN, Text_ENG, Text_CHS, Text_CHT, Text_ESP)
