/*
 * Applies the camera mode set for a place and stores side and fixed settings in the preferences,
 * so that they can be read back later. SetCameraOfPlace hands the camera the setting that belongs
 * to CameraMode, and KeepCameraOfPlace writes it down. Each setting's Save, Load and
 * RemoveSaveData use the same key names and have to change together.
 */
#include "game/battle/world/CameraSettings.h"

#include <string>

#include "engine/services/Preferences.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/FSaveData.h"

// What a stage that goes on later remembers of its camera. Stored stages know these names.
static const std::string kKeys = "SAVE_STAGE_CAMERA_";

static void SaveMode(eCameraMode mode) {
  Preferences::SetInt(kKeys + "MODE_", +mode);
}
// The name ends in an underscore and the axis follows: "DISTANCE_" writes
// SAVE_STAGE_CAMERA_DISTANCE_X_, then Y_ and Z_.
static void Save(const char* name, Vec3 value) {
  Preferences::SetFloat(kKeys + name + "X_", value.x);
  Preferences::SetFloat(kKeys + name + "Y_", value.y);
  Preferences::SetFloat(kKeys + name + "Z_", value.z);
}
static Vec3 Load(const char* name) {
  return {Preferences::GetFloat(kKeys + name + "X_"), Preferences::GetFloat(kKeys + name + "Y_"),
          Preferences::GetFloat(kKeys + name + "Z_")};
}
// Takes whole names after the prefix, so a vector needs its three axes listed.
static void Erase(std::initializer_list<const char*> names) {
  for (const char* name : names) Preferences::Erase(kKeys + name);
}

// Inside the struct the member Save hides the helper for vectors, hence the leading colons. LookAt
// has two parts and is written by hand.
void sSideSetting::Save() const {
  SaveMode(eCameraMode::SIDE);
  ::Save("DISTANCE_", Distance);
  Preferences::SetFloat(kKeys + "LOOKAT_X_", LookAt.x);
  Preferences::SetFloat(kKeys + "LOOKAT_Y_", LookAt.y);
  Preferences::SetInt(kKeys + "LOCK_AXIS_", +LockAxis);
  Preferences::SetFloat(kKeys + "SMOOTH_TIME_", SmoothTime);
}
void sSideSetting::Load() {
  Distance = ::Load("DISTANCE_");
  LookAt = {Preferences::GetFloat(kKeys + "LOOKAT_X_"), Preferences::GetFloat(kKeys + "LOOKAT_Y_")};
  // The enum is stored as its number, so renumbering eAxisType would change what stored stages
  // mean.
  LockAxis = static_cast<eAxisType>(Preferences::GetInt(kKeys + "LOCK_AXIS_"));
  SmoothTime = Preferences::GetFloat(kKeys + "SMOOTH_TIME_");
}
void sSideSetting::RemoveSaveData() {
  Erase({"MODE_", "DISTANCE_X_", "DISTANCE_Y_", "DISTANCE_Z_", "LOOKAT_X_", "LOOKAT_Y_", "LOCK_AXIS_", "SMOOTH_TIME_"});
}

void sFixedSetting::Save() const {
  SaveMode(eCameraMode::FIXED);
  ::Save("POSITION_", Position);
  ::Save("ROTATION_", Rotation);
  Preferences::SetFloat(kKeys + "FOV_", FOV);
}
void sFixedSetting::Load() {
  Position = ::Load("POSITION_");
  Rotation = ::Load("ROTATION_");
  FOV = Preferences::GetFloat(kKeys + "FOV_");
}
void sFixedSetting::RemoveSaveData() {
  // The mode goes too, so no mode is left behind without its values.
  Erase({"MODE_", "POSITION_X_", "POSITION_Y_", "POSITION_Z_", "ROTATION_X_", "ROTATION_Y_", "ROTATION_Z_", "FOV_"});
}

// The modes exclude each other, so at most one call is made. The camera gets a pointer to the
// setting inside this object.
void CameraOfPlace::SetCameraOfPlace(InGameCamera& camera, float duration) {
  if (CameraMode == eCameraMode::DEFAULT) camera.SetMode(CameraMode, &CameraDefaultSetting, duration);
  if (CameraMode == eCameraMode::SIDE) camera.SetMode(CameraMode, &CameraSideSetting, duration);
  if (CameraMode == eCameraMode::FIXED) camera.SetMode(CameraMode, &CameraFixedSetting, duration);
  if (CameraMode == eCameraMode::FOLLOW_PLAYER) camera.SetMode(CameraMode, &CameraFollowPlayerSetting, duration);
}

// The default mode is kept by removing stored data. Side and fixed share the mode's key but no
// value's, so the mode tells which was saved last.
void CameraOfPlace::KeepCameraOfPlace() const {
  if (CameraMode == eCameraMode::DEFAULT) FSaveData::Instance().RemoveCameraSettingData();
  if (CameraMode == eCameraMode::SIDE) CameraSideSetting.Save();
  if (CameraMode == eCameraMode::FIXED) CameraFixedSetting.Save();
}
