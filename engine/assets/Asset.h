#pragma once
#include <string>

#include "engine/object/Object.h"

// Something loaded from a package or made at run time. References to it read as none once its package was closed.
class Asset : public Object {
 public:
  std::string name;  // the file's name with its ending, without folders
};
