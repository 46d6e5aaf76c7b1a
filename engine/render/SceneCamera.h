#pragma once
#include <cstdint>

#include "engine/base/Enum.h"
#include "engine/render/Matrix.h"
#include "engine/scene/Component.h"

class OffscreenTarget;

struct ViewRay {
  Vec3 origin, direction;  // the direction has length 1
};

// Shows what its layers hold. Screen positions are pixels from the lower left corner of its target; their z, as that of
// viewport positions (0..1), is the distance in front of the camera, negative behind it.
class SceneCamera : public Component {
  CLASS(SceneCamera, Component)
 public:
  NESTED_ENUM(Clear, std::uint8_t, Sky, Colour, Depth, Nothing)

  bool isMain = false;
  bool orthographic = false;
  float fieldOfView = 60;  // from top to bottom; an upright screen shows more, or little would stand beside the middle
  float size = 5;          // orthographic: half the visible height
  float nearPlane = 0.1f, farPlane = 1000;
  std::uint32_t layers = ~0u;  // draws these only; nothing else depends on it
  int depth = 0;               // lowest first, behind those that draw into textures
  Clear clear = Clear::Sky;
  Colour background{0.1f, 0.12f, 0.16f, 1};
  Ref<OffscreenTarget> target;  // none: the screen
  bool occlusionTest = false;
  bool multisample = true;

  static SceneCamera* Main();  // the first that is live, switched on and marked as main

  Vec3 ToScreen(Vec3 world) const;
  Vec3 ToViewport(Vec3 world) const;
  Vec3 ScreenToWorld(float x, float y, float distance) const;
  Vec3 ViewportToWorld(float x, float y, float distance) const;
  Vec2 ScreenToViewport(Vec2 screen) const;
  ViewRay ScreenRay(float x, float y) const;

  Vec2 TargetSize() const;
  float Aspect() const;
  float HalfAtOneMetre() const;  // of the height that it sees
  Matrix ViewMatrix() const;     // from the world into the camera's space, z forward
  Matrix ProjectionMatrix() const;
  bool Sees(const SceneObject& object) const { return layers >> object.layer & 1; }

  void DrawNow();  // into its target, outside the frame's drawing

  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(SceneCamera, isMain, orthographic, fieldOfView, size, nearPlane, farPlane, layers, depth, clear, background,
         target, occlusionTest, multisample)
