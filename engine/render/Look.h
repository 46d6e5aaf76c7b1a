#pragma once
#include <array>
#include <cstdint>

#include "engine/assets/Asset.h"
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Texture;

// What happens to a finished picture. Looks are shared: whoever holds a setting changes it for all.
class Look : public Asset {
 public:
  NESTED_ENUM(Kind, std::uint8_t, Grading, Vignette, Bloom, AmbientOcclusion)
  struct Setting : Object {
    bool active = true;
    // Of the grading. The look-up texture has 32 pictures of 32 by 32 side by side: red goes right, green up, blue from
    // picture to picture.
    Colour filter;
    Ref<Texture> lookup;
    float lookupAmount = 0;
  };

  Setting* Find(Kind kind) { return has_[+kind] ? &settings_[+kind] : nullptr; }
  const Setting* Find(Kind kind) const { return has_[+kind] ? &settings_[+kind] : nullptr; }
  Setting& Add(Kind kind) {
    has_[+kind] = true;
    return settings_[+kind];
  }

 private:
  std::array<Setting, 4> settings_;
  std::array<bool, 4> has_{};
};

// On a camera: live, it lets the looks of the scene change this camera's picture.
class LookPass : public Component {
  CLASS(LookPass, Component)
 public:
  std::uint32_t layers = ~0u;  // of the objects whose looks it takes
};
DESCRIBE(LookPass, layers)

// Puts a look over the scene, by its share.
class LookBlend : public Component {
  CLASS(LookBlend, Component)
 public:
  Ref<Look> look;
  float weight = 1;  // 0..1
  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(LookBlend, look, weight)

// On a camera: smears its picture away from the centre.
class RadialBlur : public Component {
  CLASS(RadialBlur, Component)
 public:
  float strength = 0;  // 0..1.5
  float distance = 1;  // 0..2
};
DESCRIBE(RadialBlur, strength, distance)
