#pragma once
#include <cstdint>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

// Lights what lies on its layers. The sun shines along its object's forward direction and casts shadows.
class SceneLight : public Component {
  CLASS(SceneLight, Component)
 public:
  NESTED_ENUM(Kind, std::uint8_t, Sun, Lamp)

  Kind kind = Kind::Sun;
  Colour colour;
  float intensity = 1;
  std::uint32_t layers = ~0u;
  float range = 10;  // of a lamp
  bool castsShadow = true;

  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(SceneLight, kind, colour, intensity, layers, range, castsShadow)

// Sky, light from all around and fog of a scene. The one that became live last holds.
class Surroundings : public Component {
  CLASS(Surroundings, Component)
 public:
  Colour sky{0.33f, 0.52f, 0.83f, 1}, horizon{0.78f, 0.86f, 0.95f, 1}, ground{0.36f, 0.34f, 0.33f, 1};
  float ambient = 0.5f;  // share of the sky's and the ground's colour that reaches everything
  Colour fogColour{0.78f, 0.86f, 0.95f, 1};
  float fogStart = 40, fogEnd = 220;

  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(Surroundings, sky, horizon, ground, ambient, fogColour, fogStart, fogEnd)

// One switch for all scenes.
namespace Fog {
bool On();
void Set(bool on);
}  // namespace Fog
