#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/TableSheet.h"

// Kinds of tables that no asset holds so far.

// The texts of a single language.
class LanguageTable {
  DECLARE_SHEET(Strings, String)
};
struct LanguageTable::String::Param {
  int ID{};
  std::string Text;
};
DESCRIBE(LanguageTable::String::Param, ID, Text)

class String_KORTable : public LanguageTable {};
class String_JPNTable : public LanguageTable {};
class String_ENGTable : public LanguageTable {};
class String_CHSTable : public LanguageTable {};
class String_CHTTable : public LanguageTable {};
class String_ESPTable : public LanguageTable {};

// Assets to delete.
class DeleteAssetsTable {
  DECLARE_SHEET(Infos, Info)
};
struct DeleteAssetsTable::Info::Param {
  int Type{};
  std::string Path;
};
DESCRIBE(DeleteAssetsTable::Info::Param, Type, Path)
