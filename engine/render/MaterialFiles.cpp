/*
 * Reads four kinds of small JSON records into assets, each with a loader that is registered for
 * its file ending. Each loader parses the text, checks it and fills the asset it was handed; on
 * failure it sets the error and returns false, and the asset may be partly filled by then.
 * Materials can start from another material and then lay their own entries over it. Textures named
 * in materials and looks are searched for from the package of the file.
 */
#include <array>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/base/Json.h"
#include "engine/object/FieldReader.h"
#include "engine/render/Look.h"
#include "engine/render/Material.h"
#include "engine/render/OffscreenTarget.h"

// The files of materials, shaders, looks and render textures: small records that people write.

static Texture* FindTexture(Json json, const AssetFile& file) {
  // An asset of another kind under that name gives null, as does a null from the search.
  return dynamic_cast<Texture*>(FindAsset(json.AsText(), file.package));
}

// The shader of another material with all its values.
static void TakeOver(const Material& from, Material& to) {
  to.SetShader(from.shader());
  to.SetMainTexture(from.mainTexture());
  to.SetQueue(from.queue());
  // Goes through what the shader knows and takes set and usual values alike, so the usual ones
  // count as set in the new material and stay if its shader is changed afterwards. The usual value
  // also tells which getter fits.
  for (const Shader::Property& property : from.shader()->properties) {
    if (std::holds_alternative<Colour>(property.usual)) to.Set(property.name, from.GetColour(property.name));
    if (std::holds_alternative<float>(property.usual)) to.Set(property.name, from.GetNumber(property.name));
  }
}

// {"shader": "Level/Lit", "queue": 3001, "_Color": "#FFEEDD", "_MainTex": "wall.png", "_Emission_power": 0.5}
// "like" names another material, of which all stays that the file doesn't say.
static bool LoadMaterial(Material& material, AssetFile& file, std::string& error) {
  JsonText text;
  if (!text.Parse(file.content, error)) return false;
  const Json root = text.root();
  if (root["like"]) {
    auto* other = dynamic_cast<Material*>(FindAsset(root["like"].AsText(), file.package));
    // TakeOver follows the other material's shader without asking, so one that has none must be
    // turned away here.
    if (!other || !other->shader()) {
      error = "there is no material " + std::string(root["like"].AsText());
      return false;
    }
    // Comes before the file's own shader and entries, so that those win: with "like" and "_Color",
    // only the colour differs from the other material.
    TakeOver(*other, material);
  }
  // Has asks the present shader, so this must be settled before the loop, wherever "shader" stands
  // in the file. With "like" alone the shader taken over stays.
  if (root["shader"] || !root["like"]) material.SetShader(Shader::Named(root["shader"].AsText()));
  for (std::size_t i = 0; i < root.size(); ++i) {
    const std::string_view name = root.NameAt(i);
    const Json value = root[i];
    Colour colour;
    if (name == "shader" || name == "like" || name == "class") continue;
    if (name == "queue") {
      material.SetQueue(static_cast<int>(value.AsWhole()));
    } else if (!material.Has(name)) {
      error = "its shader has no " + std::string(name);
      return false;
    } else if (FieldReader::ReadColour(value, colour)) {
      material.Set(name, colour);
    } else if (value.kind() == Json::Kind::Text) {
      material.Set(name, FindTexture(value, file));
    } else {
      material.Set(name, static_cast<float>(value.AsReal()));
    }
  }
  return true;
}
REGISTER_ASSET_KIND(Material, LoadMaterial, ".mat")

// {"shader": "Effect/Add"}: which of the engine's ways of drawing the file's name stands for.
static bool LoadShader(Shader& shader, AssetFile& file, std::string& error) {
  JsonText text;
  if (!text.Parse(file.content, error)) return false;
  const Shader* own = Shader::Named(text.root()["shader"].AsText());
  if (!own) {
    error = "it names no shader of the engine";
    return false;
  }
  // The values are copied into this asset, so the package has a shader object of its own that
  // draws like the engine's.
  shader.kind = own->kind;
  shader.mix = own->mix;
  shader.queue = own->queue;
  shader.properties = own->properties;
  return true;
}
REGISTER_ASSET_KIND(Shader, LoadShader, ".shader")

// {"class": "Look", "Bloom": {}, "Grading": {"active": true, "filter": [1, 0.9, 0.8], "lookup": "dusk.png",
// "lookupAmount": 0.5}}
static bool LoadLook(Look& look, AssetFile& file, std::string& error) {
  JsonText text;
  if (!text.Parse(file.content, error)) return false;
  for (std::size_t i = 0; i < text.root().size(); ++i) {
    Look::Kind kind;
    if (text.root().NameAt(i) == "class") continue;
    if (!FromName(text.root().NameAt(i), kind)) {
      error = "a look has no " + std::string(text.root().NameAt(i));
      return false;
    }
    const Json json = text.root()[i];
    Look::Setting& setting = look.Add(kind);
    // Naming a setting is enough to switch it on: "Bloom": {} is active, and only "active": false
    // turns it off.
    setting.active = json["active"].AsBool(true);
    FieldReader::ReadColour(json["filter"], setting.filter);
    if (json["lookup"]) setting.lookup = FindTexture(json["lookup"], file);
    setting.lookupAmount = static_cast<float>(json["lookupAmount"].AsReal());
  }
  return true;
}
REGISTER_ASSET_KIND(Look, LoadLook, ".look")

// {"width": 512, "height": 720, "depthBits": 24}
static bool LoadTarget(OffscreenTarget& target, AssetFile& file, std::string& error) {
  JsonText text;
  if (!text.Parse(file.content, error)) return false;
  const auto width = text.root()["width"].AsWhole(), height = text.root()["height"].AsWhole();
  constexpr int kMost = 8192;
  // Both sides are checked before they are narrowed to int: 512 by 720 passes, 8193 by 720
  // doesn't.
  if (width < 1 || height < 1 || width > kMost || height > kMost) {
    error = "a render texture needs a width and a height";
    return false;
  }
  target.Create(static_cast<int>(width), static_cast<int>(height),
                static_cast<int>(text.root()["depthBits"].AsWhole(24)));
  return true;
}
REGISTER_ASSET_KIND(OffscreenTarget, LoadTarget, ".renderTexture")
