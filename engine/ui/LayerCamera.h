#pragma once
#include "engine/render/SceneCamera.h"
#include "engine/render/TriangleSource.h"

// Draws the widgets of one layer, and the models that stand among them, and answers what lies under a point of the
// screen. It sees 2 world units from bottom to top.
class LayerCamera : public SceneCamera, public TriangleSource {
  CLASS(LayerCamera, SceneCamera)
 public:
  static constexpr int kInterface = 5;  // the layer of screens
  int drawnLayer = kInterface;
  bool multiTouch = true;  // off: only the first touch reaches the widgets

  LayerCamera();
  static LayerCamera* Main() { return ForLayer(kInterface); }
  static LayerCamera* ForLayer(int layer);

  Vec3 PointAt(Vec2 pixels) const;  // the world position under a point of the screen, z 0

  // Where a point of the 3D scene appears in this layer: a world position with z 0.
  Vec3 FromScene(const SceneCamera& camera, Vec3 scenePoint) const;

  // The topmost object with a TapArea under a screen point, or none: then the pointer isn't over the interface.
  SceneObject* Hit(Vec2 pixels) const;

  void AddTriangles(const SceneCamera& camera, DrawList& list) override;
  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(LayerCamera, drawnLayer, multiTouch)
