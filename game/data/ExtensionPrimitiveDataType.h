#pragma once
#include <string>

class ExtensionPrimitiveDataType {
 public:
  // Short enough for a small label: 1500 gives "1K".
  static std::string ToKMB(int number);
};
