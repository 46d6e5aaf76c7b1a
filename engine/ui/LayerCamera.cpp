#include "engine/ui/LayerCamera.h"

#include "engine/base/Log.h"

REGISTER_CLASS(LayerCamera)

LayerCamera* LayerCamera::ForLayer(int) {
  NOT_BUILT;
  return {};
}
Vec3 LayerCamera::ScreenToWorld(Vec2) const {
  NOT_BUILT;
  return {};
}
Vec2 LayerCamera::WorldToScreen(Vec3) const {
  NOT_BUILT;
  return {};
}
Vec3 LayerCamera::ViewportToWorld(Vec2) const {
  NOT_BUILT;
  return {};
}
Vec2 LayerCamera::WorldToViewport(Vec3) const {
  NOT_BUILT;
  return {};
}
Vec3 LayerCamera::FromScene(const SceneCamera&, Vec3) const {
  NOT_BUILT;
  return {};
}
SceneObject* LayerCamera::Hit(Vec2) const {
  NOT_BUILT;
  return {};
}
void LayerCamera::OnEnabled() {
  NOT_BUILT;
}
void LayerCamera::OnDisabled() {
  NOT_BUILT;
}
