/*
 * Moves the camera on its own object toward a shot's place and lens by a share, and does nothing
 * without a SceneCamera there.
 */
#include "engine/animation/CameraDriver.h"

#include "engine/animation/ShotCamera.h"
#include "engine/render/SceneCamera.h"

REGISTER_CLASS(ShotCamera)
REGISTER_CLASS(CameraDriver)

void CameraDriver::Show(const ShotCamera& shot, float share) {
  auto* camera = Own<SceneCamera>();
  if (!camera) return;
  const Place &now = object().World(), &there = shot.object().World();
  const Vec3 position = Lerp(now.position, there.position, share);
  const Quat rotation = Lerp(now.rotation, there.rotation, share);
  object().SetPosition(position);
  object().SetRotation(rotation);
  // Blending starts from the present value: 60 toward 40 at 0.25 gives 55, and the same call again
  // 51.25.
  auto blend = [share](float from, float to) { return from + (to - from) * share; };
  camera->fieldOfView = blend(camera->fieldOfView, shot.fieldOfView);
  camera->nearPlane = blend(camera->nearPlane, shot.nearPlane);
  camera->farPlane = blend(camera->farPlane, shot.farPlane);
}
