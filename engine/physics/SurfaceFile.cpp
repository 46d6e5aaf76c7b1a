#include "engine/assets/AssetKind.h"
#include "engine/base/Json.h"
#include "engine/physics/Surface.h"

static bool Load(Surface& surface, AssetFile& file, std::string& error) {
  JsonText json;
  if (!json.Parse(file.content, error)) return false;
  surface.friction = static_cast<float>(json.root()["friction"].AsReal());
  surface.bounce = static_cast<float>(json.root()["bounce"].AsReal());
  return true;
}
REGISTER_ASSET_KIND(Surface, Load, ".physicMaterial")
