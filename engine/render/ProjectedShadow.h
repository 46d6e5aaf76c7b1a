#pragma once
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// Lets the figure that it hangs under throw a shadow, even where the figure's models throw none of their own.
class ShadowTexture : public Component {
  CLASS(ShadowTexture, Component)
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};

// The engine's lights place the shadow and draw it: these two only keep what they are told.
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
