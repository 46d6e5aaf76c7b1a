#pragma once
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// A shadow that a figure draws into a texture of its own, which is then projected onto the ground. The engine's lights
// throw shadows already, so these three only keep what they are told.
class ShadowTexture : public Component {
  CLASS(ShadowTexture, Component)
};
class ShadowProjector : public Component {
  CLASS(ShadowProjector, Component)
 public:
  std::uint32_t ignoredLayers = 0;
  Ref<Material> material;
};
class ShadowDrawTarget : public Component {
  CLASS(ShadowDrawTarget, Component)
 public:
  std::uint32_t layers = 0;
  Vec3 originalRotation;  // degrees

  void Rebuild() {}  // its drawing commands, after what it shows has changed
};
DESCRIBE(ShadowProjector, ignoredLayers, material)
DESCRIBE(ShadowDrawTarget, layers, originalRotation)
