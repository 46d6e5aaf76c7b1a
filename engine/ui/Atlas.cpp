/*
 * Keeps an atlas's sprites sorted by name, so that Find and Add can search by halves, and reads
 * atlases from JSON. Loading looks the picture up in the file's own package, then checks each
 * sprite against its size before adding it.
 */
#include "engine/ui/Atlas.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/base/Json.h"

static auto NameBefore = [](const Atlas::Sprite& sprite, std::string_view name) { return sprite.name < name; };

// A pointer into the sorted list: a later Add may move the sprites and leave it dangling.
const Atlas::Sprite* Atlas::Find(std::string_view name) const {
  auto found = std::lower_bound(sprites_.begin(), sprites_.end(), name, NameBefore);
  if (found != sprites_.end() && found->name == name) return &*found;
  if (name.empty() || standIns.empty()) return nullptr;
  return Find(standIns[std::hash<std::string_view>()(name) % standIns.size()]);
}

// A sprite whose name is already there is replaced, so names stay unique.
void Atlas::Add(Sprite sprite) {
  auto place = std::lower_bound(sprites_.begin(), sprites_.end(), std::string_view(sprite.name), NameBefore);
  if (place != sprites_.end() && place->name == sprite.name)
    *place = std::move(sprite);
  else
    sprites_.insert(place, std::move(sprite));
}

// {"picture": "items.png", "pixelSize": 1, "sprites": {"sword": [x, y, width, height], "frame": [x, y, width, height,
// left, right, top, bottom border], ...}}, pixels from the picture's lower left corner.
static bool LoadAtlas(Atlas& atlas, AssetFile& file, std::string& error) {
  JsonText text;
  if (!text.Parse(file.content, error)) return false;
  const std::string picture(text.root()["picture"].AsText());
  atlas.texture = file.package ? file.package->Find<Texture>(picture) : nullptr;
  if (!atlas.texture) {
    error = "there is no picture " + picture;
    return false;
  }
  atlas.pixelSize = static_cast<float>(text.root()["pixelSize"].AsReal(1));
  const Json sprites = text.root()["sprites"];
  for (std::size_t i = 0; i < sprites.size(); ++i) {
    auto number = [&](std::size_t place) { return static_cast<int>(sprites[i][place].AsWhole()); };
    Atlas::Sprite sprite{std::string(sprites.NameAt(i)),
                         number(0),
                         number(1),
                         number(2),
                         number(3),
                         number(4),
                         number(5),
                         number(6),
                         number(7)};
    auto fits = [](int from, int size, int whole) {
      // The subtraction can't overflow, as from + size could. In a picture 256 wide, a sprite 64
      // wide may start at 192 at most.
      return from >= 0 && size > 0 && size <= whole && from <= whole - size;
    };
    if (!fits(sprite.x, sprite.width, atlas.texture->width()) ||
        !fits(sprite.y, sprite.height, atlas.texture->height())) {
      error = "the sprite " + sprite.name + " lies outside the picture";
      return false;
    }
    atlas.Add(std::move(sprite));
  }
  return true;
}
REGISTER_ASSET_KIND(Atlas, LoadAtlas, ".atlas")
