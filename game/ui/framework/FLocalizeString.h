#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"

ENUM(eLANGUAGE, std::int32_t, KOR, JPN, ENG, CHS, CHT, ESP)

// Every text that players read, in the language they chose.
class FLocalizeString : public FSingleton<FLocalizeString> {
 public:
  static inline eLANGUAGE Language = eLANGUAGE::ENG;

  void InitLocalize(eLANGUAGE language);
  std::string GetText(int id);
  std::string GetText(int formatID, const std::vector<std::string>& arguments);
};
