#pragma once
#include "engine/scene/Component.h"

class SceneCamera;

// Draws the widgets of one layer and answers what lies under a point. Screen points are pixels, viewport points shares
// of the screen, both from the lower left corner.
class LayerCamera : public Component {
  CLASS(LayerCamera, Component)
 public:
  static constexpr int kInterface = 5;  // the layer of screens
  int drawnLayer = kInterface;
  bool multiTouch = true;  // off: only the first touch reaches the widgets

  static LayerCamera* Main() { return ForLayer(kInterface); }
  static LayerCamera* ForLayer(int layer);

  Vec3 ScreenToWorld(Vec2 pixels) const;
  Vec2 WorldToScreen(Vec3 point) const;
  Vec3 ViewportToWorld(Vec2 share) const;
  Vec2 WorldToViewport(Vec3 point) const;

  // Where a point of the 3D scene appears in this layer: a world position with z 0.
  Vec3 FromScene(const SceneCamera& camera, Vec3 scenePoint) const;

  // The topmost object with a TapArea under a screen point, or none: then the pointer isn't over the interface.
  SceneObject* Hit(Vec2 pixels) const;

  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(LayerCamera, drawnLayer, multiTouch)
