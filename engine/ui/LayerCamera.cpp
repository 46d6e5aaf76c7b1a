/*
 * Ties one layer of widgets to the screen. While enabled, the camera is known to the Interface,
 * which finds areas and builds triangles for it; effects are added after the widgets.
 */
#include "engine/ui/LayerCamera.h"

#include "engine/effects/EffectsPart.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/ui/Interface.h"

REGISTER_CLASS(LayerCamera)

LayerCamera::LayerCamera() {
  orthographic = true;
  size = 1;
  nearPlane = -20;
  farPlane = 50;
  layers = 1u << kInterface;
  clear = Clear::Depth;
  depth = 50;
}

LayerCamera* LayerCamera::ForLayer(int layer) {
  return Interface::Current().CameraOf(layer);
}

static Vec3 Flat(Vec3 point) {
  return {point.x, point.y, 0};
}

Vec3 LayerCamera::PointAt(Vec2 pixels) const {
  return Flat(ScreenToWorld(pixels.x, pixels.y, 0));
}

Vec3 LayerCamera::FromScene(const SceneCamera& camera, Vec3 scenePoint) const {
  // The viewport is what both cameras share: a point at half the width of one appears at half the
  // width of the other.
  const Vec3 share = camera.ToViewport(scenePoint);
  return Flat(ViewportToWorld(share.x, share.y, 0));
}

SceneObject* LayerCamera::Hit(Vec2 pixels) const {
  const TapArea* area = Interface::Current().AreaAt(*this, pixels);
  return area ? &area->object() : nullptr;
}

void LayerCamera::AddTriangles(const SceneCamera& camera, DrawList& list) {
  // Answers for itself alone, or the widgets would also be drawn by other cameras that ask.
  if (&camera != this) return;
  Interface::Current().Build(drawnLayer, list);
  EffectsPart::Current().AddAmongWidgets(*this, list);
}

void LayerCamera::OnEnabled() {
  Base::OnEnabled();
  Interface::Current().Enter(*this);
}
void LayerCamera::OnDisabled() {
  Interface::Current().Leave(*this);
  Base::OnDisabled();
}
