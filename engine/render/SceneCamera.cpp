/*
 * Works out what a camera sees and converts between pixels, viewport shares and the world.
 * ToScreen goes through ToViewport, and ScreenToWorld takes the opposite way through
 * ScreenToViewport and ViewportToWorld. Both ways rest on HalfView, which uses the same size and
 * HalfAtOneMetre as ProjectionMatrix, so positions agree with the drawn picture; a change to one
 * must reach the other.
 */
#include "engine/render/SceneCamera.h"

#include <cmath>
#include <numbers>

#include "engine/render/OffscreenTarget.h"
#include "engine/render/Screen.h"
#include "engine/render/Shown.h"

REGISTER_CLASS(SceneCamera)

void SceneCamera::OnEnabled() {
  Shown::Of<SceneCamera>().Add(*this);
}
void SceneCamera::OnDisabled() {
  Shown::Of<SceneCamera>().Drop(*this);
}

SceneCamera* SceneCamera::Main() {
  for (SceneCamera* camera : Shown::Of<SceneCamera>().all())
    if (camera->isMain) return camera;
  return nullptr;
}

Vec2 SceneCamera::TargetSize() const {
  if (const OffscreenTarget* texture = target.get())
    return {static_cast<float>(texture->width()), static_cast<float>(texture->height())};
  return {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
}

float SceneCamera::Aspect() const {
  const Vec2 pixels = TargetSize();
  return pixels.y > 0 ? pixels.x / pixels.y : 1;
}

Matrix SceneCamera::ViewMatrix() const {
  Place place = object().World();
  // The object's scale is left out, or it would stretch everything that the camera sees.
  place.scale = {1, 1, 1};
  return Inverse(Matrix(place));
}

float SceneCamera::HalfAtOneMetre() const {
  // Dividing by 360 halves the angle and turns degrees into radians: 60 gives the tangent of 30
  // degrees, 0.577.
  const float half = std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
  // Only an upright screen widens the view, not a texture. At an aspect of 0.25 the half height
  // doubles from 0.577 to 1.155, and the half width from 0.144 to 0.289.
  return target || Aspect() >= 1 ? half : half / std::sqrt(Aspect());
}

Matrix SceneCamera::ProjectionMatrix() const {
  if (orthographic) return Orthographic(size * Aspect(), size, nearPlane, farPlane);
  // Perspective takes the full angle in degrees, so the widened half height is turned back into
  // one.
  return Perspective(std::atan(HalfAtOneMetre()) * 360 / std::numbers::pi_v<float>, Aspect(), nearPlane, farPlane);
}

// Half the width and height of what is seen at a distance.
static Vec2 HalfView(const SceneCamera& camera, float distance) {
  const float half = camera.orthographic ? camera.size : distance * camera.HalfAtOneMetre();
  return {half * camera.Aspect(), half};
}

Vec3 SceneCamera::ToViewport(Vec3 world) const {
  const Place& place = object().World();
  const Vec3 seen = Inverse(place.rotation) * (world - place.position);
  const Vec2 half = HalfView(*this, seen.z);
  // In perspective, a point level with the camera has no extent to divide by, so it is put in the
  // middle.
  if (half.x == 0 || half.y == 0) return {0.5f, 0.5f, seen.z};
  // The edges of the view, at plus and minus half, become 1 and 0. Behind a perspective camera
  // half is negative, so sides are swapped there.
  return {0.5f + seen.x / half.x / 2, 0.5f + seen.y / half.y / 2, seen.z};
}

Vec3 SceneCamera::ToScreen(Vec3 world) const {
  const Vec3 share = ToViewport(world);
  const Vec2 pixels = TargetSize();
  return {share.x * pixels.x, share.y * pixels.y, share.z};
}

Vec3 SceneCamera::ViewportToWorld(float x, float y, float distance) const {
  const Vec2 half = HalfView(*this, distance);
  const Place& place = object().World();
  return place.position + place.rotation * Vec3{(x * 2 - 1) * half.x, (y * 2 - 1) * half.y, distance};
}

Vec3 SceneCamera::ScreenToWorld(float x, float y, float distance) const {
  const Vec2 share = ScreenToViewport({x, y});
  return ViewportToWorld(share.x, share.y, distance);
}

Vec2 SceneCamera::ScreenToViewport(Vec2 screen) const {
  const Vec2 pixels = TargetSize();
  return {pixels.x > 0 ? screen.x / pixels.x : 0, pixels.y > 0 ? screen.y / pixels.y : 0};
}

ViewRay SceneCamera::ScreenRay(float x, float y) const {
  const Vec3 from = ScreenToWorld(x, y, nearPlane);
  // Two points under the same pixel, one metre apart in depth, give the direction for both kinds
  // of camera; in an orthographic one it is straight forward.
  return {from, Normalised(ScreenToWorld(x, y, nearPlane + 1) - from)};
}
