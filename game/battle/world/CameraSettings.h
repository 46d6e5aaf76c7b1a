#pragma once
#include <cstdint>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/object/Object.h"
#include "game/battle/BattleEnums.h"

class InGameCamera;
class Unit;

// How the camera of a battle follows.
ENUM(eCameraMode, std::int32_t, DEFAULT, SIDE, FOCUS, FIXED, FOLLOW_PLAYER, SIMPLE, PVP, _COUNT)

// The settings of its modes. Areas, waves and portals hold one of each and hand over that of their mode.
struct ISetting {
  virtual ~ISetting() = default;
};

struct sDefaultSetting : ISetting {
  sDefaultSetting() = default;
  sDefaultSetting(Vec3 distance, Vec3 lookAt) : Distance(distance), LookAt{lookAt.x, lookAt.y} {}

  Vec3 Distance;                  // from the heroine, turned by the camera's yaw and pitch
  Vec2 LookAt;                    // to the side, and above her
  Ref<Unit> Target;               // kept in view, too
  bool isTargetBoss = false;      // moves the camera to the side
  float T = 0;                    // carried along
  bool LookAtPlayerBack = false;  // turns behind her
  float LookAtPlayerBackAngle = 0, LookAtPlayerBackCheckTime = 0, LookAtPlayerBackDuration = 0;
  float SmoothTimeRatio = 0;
  float FOV = 0;

  void Duplicate(sDefaultSetting& defaultSetting) const { defaultSetting = *this; }
};
DESCRIBE(sDefaultSetting, Distance, LookAt, isTargetBoss, LookAtPlayerBack, LookAtPlayerBackDuration, SmoothTimeRatio,
         FOV)

struct sSideSetting : ISetting {
  sSideSetting() = default;
  sSideSetting(Vec3 distance, Vec2 lookAt, eAxisType lockAxis)
      : Distance(distance), LookAt(lookAt), LockAxis(lockAxis), SmoothTime(0.2f) {}

  Vec3 Distance;         // from the heroine, in the world
  Vec2 LookAt;           // y: height above her
  eAxisType LockAxis{};  // she can't move along it
  float SmoothTime = 0;

  void Save() const;  // for a stage that goes on later
  void Load();
  static void RemoveSaveData();
};
DESCRIBE(sSideSetting, Distance, LookAt, LockAxis, SmoothTime)

struct sFocusSetting : ISetting {
  Ref<SceneObject> Target;
  float FOV = 0;
  Vec3 Position;      // to the target's right, up and ahead
  Vec3 Rotation;      // degrees, behind facing the target
  Quat LookRotation;  // when the mode began
};
DESCRIBE(sFocusSetting, Target, FOV, Position, Rotation)

struct sFixedSetting : ISetting {
  Vec3 Position, Rotation;  // in the world; degrees
  float FOV = 0;

  void Save() const;
  void Load();
  static void RemoveSaveData();
};
DESCRIBE(sFixedSetting, Position, Rotation, FOV)

struct sFollowPlayerSetting : ISetting {
  Vec3 Distance;  // turned as she is
  Vec2 LookAt;
};
DESCRIBE(sFollowPlayerSetting, Distance, LookAt)

struct sSimpleSetting : ISetting {
  Vec3 Distance;  // where she stands, seen from the camera
};
DESCRIBE(sSimpleSetting, Distance)

// How the camera follows in a place. Levels set it on areas, waves and portals, and for the whole of themselves.
struct CameraOfPlace {
  bool UseCameraSetting = false;
  eCameraMode CameraMode{};
  sDefaultSetting CameraDefaultSetting{{0, 2.3f, -5}, {0, 1.3f, 0}};
  sSideSetting CameraSideSetting{{0, 1.5f, 4}, {0, 1}, eAxisType::Z};
  sFixedSetting CameraFixedSetting;
  sFollowPlayerSetting CameraFollowPlayerSetting;

  void SetCameraOfPlace(InGameCamera& camera, float duration);  // seconds; modes that no place has change nothing
  void KeepCameraOfPlace() const;                               // for a stage that goes on later
};
