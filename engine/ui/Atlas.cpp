#include "engine/ui/Atlas.h"

#include "engine/base/Log.h"

const Atlas::Sprite* Atlas::Find(std::string_view) const {
  NOT_BUILT;
  return {};
}
void Atlas::Add(Sprite) {
  NOT_BUILT;
}
Atlas& Atlas::House() {
  NOT_BUILT;
  static Atlas* none = nullptr;
  return *none;
}
