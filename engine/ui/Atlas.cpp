#include "engine/ui/Atlas.h"

#include <algorithm>

static auto NameBefore = [](const Atlas::Sprite& sprite, std::string_view name) { return sprite.name < name; };

const Atlas::Sprite* Atlas::Find(std::string_view name) const {
  auto found = std::lower_bound(sprites_.begin(), sprites_.end(), name, NameBefore);
  return found != sprites_.end() && found->name == name ? &*found : nullptr;
}

void Atlas::Add(Sprite sprite) {
  auto place = std::lower_bound(sprites_.begin(), sprites_.end(), std::string_view(sprite.name), NameBefore);
  if (place != sprites_.end() && place->name == sprite.name)
    *place = std::move(sprite);
  else
    sprites_.insert(place, std::move(sprite));
}
