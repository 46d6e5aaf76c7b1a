#include "game/ui/framework/FLocalizeString.h"

#include "engine/base/Log.h"

void FLocalizeString::InitLocalize(eLANGUAGE) {
  NOT_BUILT;
}
std::string FLocalizeString::GetText(int) {
  NOT_BUILT;
  return {};
}
std::string FLocalizeString::GetText(int, const std::vector<std::string>&) {
  NOT_BUILT;
  return {};
}
