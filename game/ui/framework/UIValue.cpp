#include "game/ui/framework/UIValue.h"

std::any UIValue::GetValue(EParamType key, bool isRemove) {
  auto found = DicParameter.find(key);
  if (found == DicParameter.end()) return {};
  std::any value = found->second;
  if (isRemove) DicParameter.erase(found);
  return value;
}
