/*
 * Keeps the fixed table of shaders and the values that materials set over the shaders' usual ones.
 * A material looks up a property among its own values first and then in its shader, so it stores
 * just what differs. The main texture goes a separate way: it has a member of its own, reached
 * under either of two property names.
 */
#include "engine/render/Material.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/Texture.h"

// Null when the shader doesn't list the property. The pointer leads into the shader's own list.
const Shader::Property* Shader::Find(std::string_view property) const {
  auto found = std::find_if(properties.begin(), properties.end(), [&](auto& one) { return one.name == property; });
  return found == properties.end() ? nullptr : &*found;
}

static std::vector<std::unique_ptr<Shader>> MakeShaders() {
  std::vector<std::unique_ptr<Shader>> all;
  auto add = [&](const char* name, Shader::Kind kind, Shader::Mix mix, int queue,
                 std::vector<Shader::Property> properties) {
    // This reference holds until the next add may move the vector's contents. The shaders
    // themselves stay where they are, so pointers to them last.
    auto& shader = all.emplace_back(std::make_unique<Shader>());
    shader->name = name;
    shader->kind = kind;
    shader->mix = mix;
    shader->queue = queue;
    shader->properties = std::move(properties);
  };
  using Kind = Shader::Kind;
  using Mix = Shader::Mix;
  const Colour white, black{0, 0, 0, 1};
  const Ref<Texture> none;
  // The type of a usual value matters as much as its amount: Get finds it only when asked for that
  // very type, so numbers are written as floats.
  const std::vector<Shader::Property> toon = {{"_Color", white},
                                              {"_MainTex", none},
                                              {"_HColor", white},
                                              {"_SColor", Colour{0.62f, 0.58f, 0.72f, 1}},
                                              {"_OutlineColor", Colour{0.12f, 0.09f, 0.14f, 1}},
                                              {"_Outline", 1.0f},
                                              {"_RimColor", Colour{1, 1, 1, 0.35f}},
                                              {"_RimMin", 0.6f},
                                              {"_RimMax", 1.0f}};
  add("Character/Outline Rim", Kind::Toon, Mix::Solid, 2000, toon);
  // Queue 2450 puts this behind the solid ones at 2000 but before the other blended ones at 3000.
  add("Character/Outline Rim Blend", Kind::Toon, Mix::Blend, 2450, toon);
  add("Level/Lit", Kind::Level, Mix::Solid, 2000,
      {{"_Color", white}, {"_MainTex", none}, {"_Emission_power", 0.0f}, {"_EmissionColor", white}});
  add("Level/Ground", Kind::Level, Mix::Solid, 2000,
      {{"_Color", white}, {"_MainTex", none}, {"_Emission_power", 0.0f}, {"_EmissionColor", white}, {"_Wet", 1.0f}});
  add("Level/Glass", Kind::Level, Mix::Blend, 3000,
      {{"_Color", white}, {"_MainTex", none}, {"_Emission_power", 0.0f}, {"_EmissionColor", white}});
  add("Effect/Dissolve", Kind::Dissolve, Mix::Solid, 2450,
      {{"_Main_Tex_Color", white}, {"_Main_Tex", none}, {"_Dissolve_power", 1.0f}});
  add("Effect/fx_ferrow_evasion_skill", Kind::Rim, Mix::Add, 3000,
      {{"_Color", Colour{0.25f, 0.45f, 1, 0.8f}}, {"_RimMin", 0.2f}, {"_RimMax", 1.0f}});
  add("Effect/Blend", Kind::Plain, Mix::Blend, 3000, {{"_Color", white}, {"_MainTex", none}});
  add("Effect/Add", Kind::Plain, Mix::Add, 3000, {{"_Color", white}, {"_MainTex", none}});
  add("Effect/Above", Kind::Plain, Mix::Blend, 3002, {{"_Color", white}, {"_MainTex", none}});
  // Applies to the shader added last, so it must directly follow its add.
  all.back()->above = true;
  add("Effect/Above Add", Kind::Plain, Mix::Add, 3002, {{"_Color", white}, {"_MainTex", none}});
  all.back()->above = true;
  add("Plain", Kind::Plain, Mix::Solid, 2000, {{"_Color", white}, {"_MainTex", none}});
  add("Quorven/Widget", Kind::Widget, Mix::Blend, 3000, {{"_Color", white}, {"_MainTex", none}});
  add("Quorven/ColorDodge", Kind::ColourDodge, Mix::Blend, 3000, {{"_Color", white}, {"_MainTex", none}});
  add("Quorven/Circle", Kind::Circle, Mix::Blend, 3000,
      {{"_Color", black}, {"_MainTex", none}, {"_Distance", 0.0f}, {"_Hardness", 10.0f}});
  return all;
}

// "Level/Glass.shader" becomes "Glass". Without a slash, rfind gives npos, and adding 1 wraps to
// 0, which keeps the whole name.
static std::string_view ShortName(std::string_view name) {
  if (name.ends_with(".shader")) name.remove_suffix(7);
  return name.substr(name.rfind('/') + 1);
}

// Folders don't count: "Other/Glass" finds "Level/Glass", so the last parts of the names in the
// table must differ. The table is made at the first call and shared by all callers; an unknown
// name gives null.
Shader* Shader::Named(std::string_view name) {
  static const std::vector<std::unique_ptr<Shader>> all = MakeShaders();
  for (auto& shader : all)
    if (ShortName(shader->name) == ShortName(name)) return shader.get();
  LogErrorOnce("there is no shader " + std::string(name));
  return nullptr;
}

// Materials.

static bool IsMainTexture(std::string_view property) {
  // Both spellings mean the same slot: a texture set under one is found under the other.
  return property == "_MainTex" || property == "_Main_Tex";
}

// The copy has its own set of values, so later changes to it leave this material alone, but both
// point to the same shader.
std::unique_ptr<Material> Material::Copy() const {
  auto copy = std::make_unique<Material>();
  copy->name = name;
  copy->shader_ = shader_;
  copy->mainTexture_ = mainTexture_;
  copy->values_ = values_;
  copy->queue_ = queue_;
  return copy;
}

// Asks the shader only. A value set for a property that the shader doesn't list is still returned
// by Get, yet doesn't count here.
bool Material::Has(std::string_view property) const {
  return shader_ && shader_->Find(property);
}

// A value of another type is passed over as if it weren't there. With "Outline Rim" and nothing
// set, "_RimMin" is 0.6 as a number, but as a colour it falls through to none.
template <class T>
T Material::Get(std::string_view property, T none) const {
  auto found = values_.find(property);
  if (found != values_.end())
    if (const T* value = std::get_if<T>(&found->second)) return *value;
  const Shader::Property* known = shader_ ? shader_->Find(property) : nullptr;
  const T* usual = known ? std::get_if<T>(&known->usual) : nullptr;
  return usual ? *usual : none;
}

Colour Material::GetColour(std::string_view property) const {
  return Get(property, Colour());
}
float Material::GetNumber(std::string_view property) const {
  return Get(property, 0.0f);
}
Texture* Material::GetTexture(std::string_view property) const {
  return IsMainTexture(property) ? mainTexture_.get() : Get(property, Ref<Texture>()).get();
}

// Replaces an earlier value even if that was of another type, and doesn't ask whether the shader
// knows the property.
void Material::Set(std::string_view property, Colour colour) {
  values_.insert_or_assign(std::string(property), colour);
}
void Material::Set(std::string_view property, float number) {
  values_.insert_or_assign(std::string(property), number);
}
void Material::Set(std::string_view property, Texture* texture) {
  // Must not land among the values, where GetTexture never looks for a main texture.
  if (IsMainTexture(property)) return SetMainTexture(texture);
  values_.insert_or_assign(std::string(property), Ref<Texture>(texture));
}

// A negative queue means that the material has none of its own; 0 is a real one. A material with
// "Effect/Above" and no own queue gets 3002.
int Material::queue() const {
  return queue_ >= 0 ? queue_ : shader_ ? shader_->queue : 2000;
}
