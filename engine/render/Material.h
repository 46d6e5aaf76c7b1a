#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"
#include "engine/render/Texture.h"

// A way of drawing, with the values that materials may set. The engine brings them all; packages name them.
class Shader : public Asset {
 public:
  using Value = std::variant<Colour, float, Ref<Texture>>;
  struct Property {
    std::string name;
    Value usual;
  };
  enum class Kind : std::uint8_t { Toon, Level, Plain, Dissolve, Rim, Widget, ColourDodge, Circle };
  enum class Mix : std::uint8_t { Solid, Blend, Add };

  Kind kind = Kind::Level;
  Mix mix = Mix::Solid;
  int queue = 2000;
  bool above = false;  // drawn over what stands before it
  std::vector<Property> properties;

  const Property* Find(std::string_view property) const;

  // By its name, with or without folders and ".shader". An unknown name gives none and is logged once.
  static Shader* Named(std::string_view name);
};

// What is drawn in which way. "_MainTex" and "_Main_Tex" are the main texture. Values survive a change of shader.
class Material : public Asset {
 public:
  Material() = default;
  explicit Material(Shader* shader) : shader_(shader) {}
  explicit Material(std::string_view shader) : shader_(Shader::Named(shader)) {}
  std::unique_ptr<Material> Copy() const;

  Shader* shader() const { return shader_.get(); }
  void SetShader(Shader* shader) { shader_ = shader; }

  bool Has(std::string_view property) const;          // whether the present shader knows it
  Colour GetColour(std::string_view property) const;  // what was set, else the shader's usual value
  float GetNumber(std::string_view property) const;
  Texture* GetTexture(std::string_view property) const;
  void Set(std::string_view property, Colour colour);
  void Set(std::string_view property, float number);
  void Set(std::string_view property, Texture* texture);
  Texture* mainTexture() const { return mainTexture_.get(); }
  void SetMainTexture(Texture* texture) { mainTexture_ = texture; }

  int queue() const;  // its place in the drawing order: higher is drawn later
  void SetQueue(int queue) { queue_ = queue; }

 private:
  friend class ModelPart;
  template <class T>
  T Get(std::string_view property, T none) const;

  Ref<Shader> shader_;
  Ref<Texture> mainTexture_;
  std::map<std::string, Shader::Value, std::less<>> values_;
  int queue_ = -1;  // as the shader says
  bool ownedByPart_ = false;
};
