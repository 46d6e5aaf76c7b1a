/*
 * Places the lobby's camera by a target and lets the player's input move it. SetCameraType sets
 * the mode and the target; OnFrame then reads the wheel, the pinch, the stick or a pan, and last
 * the turning drag. Move goes through the physics body, while Turn and SetCameraType set the
 * object's place directly. FixedTarget shuts out all input in OnFrame, and in Joystick mode stick
 * and drags work only once SetJoystick has given a stick.
 */
#include "game/ui/lobby/LobbyCamera.h"

#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/render/Look.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/VirtualJoystick.h"

REGISTER_CLASS(LobbyCamera)

void LobbyCamera::OnCreated() {
  m_camera = Own<SceneCamera>();
  RigidBody = Own<Body>();
  // Rotation and speed are noted before anything changes them: InitCameraTransform goes back to
  // this rotation, and ResetSpeed to this speed however often SpeedUp has multiplied it.
  m_qOriginal = object().World().rotation;
  m_originalMoveSpeed = moveSpeed;
  InitCameraTransform();
  mPostProcessLayer = Own<LookPass>();
}

SceneCamera* LobbyCamera::camera() const {
  return m_camera.get();
}

void LobbyCamera::InitCameraTransform() {
  object().SetPosition(distance);
  object().SetRotation(m_qOriginal);
  if (m_camera) m_camera->fieldOfView = DEFAULT_FOV;
}

void LobbyCamera::SetCameraType(eType type, SceneObject* target, bool keepPoint) {
  m_type = type;
  // Without a target the new mode still holds, but the camera stays in place and keeps its former
  // target.
  if (!target) return;
  m_target = target;
  const Place& place = target->World();
  if (type == eType::FixedTarget || type == eType::Joystick) {
    object().SetPosition(place.position);
    object().SetRotation(place.rotation);
  } else if (type == eType::LookAtTarget && keepPoint) {
    // With the default distance, a target at (2, 0, 5) puts the camera at (2, 1, 3), looking at
    // (2, 0.5, 5). The position comes first because the rotation is worked out from it.
    object().SetPosition(place.position + distance);
    object().SetRotation(LookRotation(place.position + Vec3{0, lookAtY, 0} - object().World().position));
  }
}

void LobbyCamera::SetJoystick(VirtualJoystick* joystick) {
  m_joystick = joystick;
  if (joystick) joystick->Init();
}

void LobbyCamera::EnablePostProcess(bool enable) {
  if (mPostProcessLayer) mPostProcessLayer->SwitchOn(enable);
}

void LobbyCamera::EnableCamera(bool enable) {
  if (m_camera) m_camera->SwitchOn(enable);
}

// ---- Steered by the player

void LobbyCamera::Move(Vec3 way) {
  if (RigidBody) RigidBody->MoveTo(RigidBody->position() + way);
}

void LobbyCamera::MoveVertical(bool up) {
  Move(Vec3::Up() * (up ? 1.0f : -1.0f) * moveSpeed * Clock::kStepTime);
}

void LobbyCamera::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!input || m_type == eType::FixedTarget || input->IsOverUI()) return;

  // A notch of the wheel lasts for one frame; triggers and fingers go on.
  constexpr float kLeastZoom = 0.1f, kNotch = 0.25f;  // the latter in metres
  const float notches = Input::Axis("Mouse ScrollWheel") / Input::kWheelNotch;
  if (notches != 0) return Move(object().Forward() * notches * kNotch);
  // Either zoom ends the frame's input, so fingers that pinch don't pan or turn as well.
  if (std::abs(input->Delta) > kLeastZoom) return Move(object().Forward() * input->Delta * Clock::kStepTime);

  const Quat view = object().World().rotation;
  if (m_type == eType::Joystick) {
    if (!m_joystick) return;
    const Vec3 stick = m_joystick->rawDir();
    Move(view * Normalised(Vec3{stick.x, 0, stick.z}) * moveSpeed * Clock::kStepTime);
  } else if (const Vec3 drag = input->MultiTouchDeltaPos; drag.x != 0 || drag.y != 0) {
    constexpr float kPan = 0.5f;  // the scene follows the fingers
    Move((view * Vec3{-drag.x, -drag.y, 0}) * kPan * Clock::kStepTime);
  }
  if (const Vec3 drag = input->DeltaPos; drag.x != 0 || drag.y != 0) Turn({drag.x, drag.y});
}

// About itself, or about what it looks at. A drag is a way: it turns as far in short frames as in long ones.
void LobbyCamera::Turn(Vec2 drag) {
  const float degrees = rotateSpeed * Clock::kStepTime;
  const bool about = m_type == eType::LookAtTarget;
  if (about && !m_target) return;
  const Vec3 centre = about ? m_target->World().position + Vec3{0, lookAtY, 0} : object().World().position;
  const auto turn = [&](Vec3 axis, float angle) {
    const Place place = object().World();
    object().SetPosition(TurnedAbout(place.position, centre, axis, angle));
    object().SetRotation(AxisAngle(axis, angle) * place.rotation);
  };
  turn(Vec3::Up(), drag.x * degrees);
  // This place is taken between the two turns: the tilt needs the right axis of the camera as
  // already turned, and it is what the camera returns to when the tilt takes it too low.
  const Place level = object().World();
  turn(level.rotation * Vec3::Right(), -drag.y * degrees);

  // Whoever looks at a figure from below stays above the floor.
  constexpr float kLowest = 0.05f;
  const float height = object().World().position.y;
  // A tilt from a height of 0.06 down to 0.03 is undone, though the sideways turn stays. One from
  // 0.02 up to 0.04 is kept, so a camera that is already too low can still climb.
  if (!about || height >= kLowest || height >= level.position.y) return;
  object().SetPosition(level.position);
  object().SetRotation(level.rotation);
}
