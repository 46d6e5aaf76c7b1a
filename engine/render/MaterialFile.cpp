/*
 * Turns the JSON text of a material file into a Material: the shader is settled first, then each
 * other entry is stored as queue, colour, texture or number, whichever its value fits. The first
 * entry that the shader doesn't know ends the loading with an error.
 */
#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/base/Json.h"
#include "engine/object/FieldReader.h"
#include "engine/render/Material.h"

// {"shader": "Character/Outline Rim", "queue": 2001, "_Color": "#FFEEDD" or [1, 0.9, 0.8], "_Outline": 0.5, "_MainTex": "face.png"}
static bool Load(Material& material, AssetFile& file, std::string& error) {
  JsonText json;
  if (!json.Parse(file.content, error)) return false;
  Json root = json.root();
  Shader* shader = Shader::Named(root["shader"].AsText());
  if (!shader) {
    error = "it needs a shader";
    return false;
  }
  material.SetShader(shader);
  for (std::size_t i = 0; i < root.size(); ++i) {
    std::string name(root.NameAt(i));
    Json value = root[i];
    Colour colour;
    if (name == "shader") continue;
    if (name == "queue") {
      material.SetQueue(static_cast<int>(value.AsWhole(-1)));
    } else if (!material.Has(name)) {
      error = "its shader has no " + name;
      return false;
    } else if (FieldReader::ReadColour(value, colour)) {
      // Colours are tried before texts, since "#FFEEDD" is a text too and would otherwise be
      // looked up as a texture.
      material.Set(name, colour);
    } else if (value.kind() == Json::Kind::Text) {
      material.Set(name, dynamic_cast<Texture*>(FindAsset(value.AsText(), file.package)));
    } else {
      material.Set(name, static_cast<float>(value.AsReal()));
    }
  }
  return true;
}
REGISTER_ASSET_KIND(Material, Load, ".mat")
