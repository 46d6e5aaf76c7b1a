/*
 * Lets .physicMaterial files be loaded as Surface assets, their content read into the described
 * fields.
 */
#include "engine/assets/AssetKind.h"
#include "engine/object/FieldReader.h"
#include "engine/physics/Surface.h"

static bool Load(Surface& surface, AssetFile& file, std::string& error) {
  return ReadDescribed(surface, file.content, error);
}
REGISTER_ASSET_KIND(Surface, Load, ".physicMaterial")
