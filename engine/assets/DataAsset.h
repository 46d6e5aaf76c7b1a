#pragma once
#include <string>

#include "engine/assets/Asset.h"

// Text or bytes as they stand in the file: tables, settings, trees, event files. It stays readable when its package is
// closed.
class DataAsset : public Asset {
 public:
  std::string content;
  bool StaysReadable() const override { return true; }
};
