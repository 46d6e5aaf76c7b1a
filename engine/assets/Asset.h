#pragma once
#include <string>
#include <vector>

#include "engine/object/Object.h"

// Something loaded from a package or made at run time. References to it read as none once its package was closed.
class Asset : public Object {
 public:
  std::string name;           // the file's name with its ending, without folders
  std::vector<Asset*> parts;  // cut from it, such as the sprites of a picture; they go with it

  virtual bool StaysReadable() const { return false; }  // data records outlast their package
  virtual void OnClosed() {}                            // its last chance to remove what it holds
};
