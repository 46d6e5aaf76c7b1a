#pragma once
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Body;
class LookPass;
class SceneCamera;
class VirtualJoystick;

// Steers a camera outside battle: it stands still where it was put, or the player moves it about. Fingers and keys move
// its body.
class LobbyCamera : public Component {
  CLASS(LobbyCamera, Component)
 public:
  NESTED_ENUM(eType, std::int32_t, None, Normal, FixedTarget, LookAtTarget, Joystick)

  float DEFAULT_FOV = 55;
  Vec3 distance{0, 1, -2};  // where it starts in the world, and from a target that it looks at
  float lookAtY = 0.5f;     // above that target's foot
  Ref<Body> RigidBody;
  float moveSpeed = 3;    // metres a second
  float rotateSpeed = 5;  // degrees for each unit of a drag, a second

  SceneCamera* camera() const;
  eType type() const { return m_type; }

  void InitCameraTransform();  // back to its start
  void SetCameraType(eType type, SceneObject* target, bool keepPoint);
  void SetJoystick(VirtualJoystick* joystick);
  void MoveVertical(bool up);  // a step, each frame while a button is held
  void SpeedUp(float ratio) { moveSpeed *= ratio; }
  void ResetSpeed() { moveSpeed = m_originalMoveSpeed; }
  void EnablePostProcess(bool enable);
  void EnableCamera(bool enable);

  void OnCreated() override;
  void OnFrame() override;

 private:
  void Move(Vec3 way);
  void Turn(Vec2 drag);

  eType m_type = eType::None;
  Ref<SceneCamera> m_camera;
  Ref<VirtualJoystick> m_joystick;
  Ref<SceneObject> m_target;  // the last one that was given
  Quat m_qOriginal;
  float m_originalMoveSpeed = 0;
  Ref<LookPass> mPostProcessLayer;
};
DESCRIBE(LobbyCamera, DEFAULT_FOV, distance, lookAtY, moveSpeed, rotateSpeed)
