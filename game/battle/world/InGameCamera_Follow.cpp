#include "engine/base/Log.h"
#include "game/battle/world/InGameCamera.h"

REGISTER_CLASS(InGameCamera)

void InGameCamera::OnCreated() {
  NOT_BUILT;
}
void InGameCamera::OnFrame() {}
void InGameCamera::OnFixedStep() {}
void InGameCamera::OnAfterFrame() {}
void InGameCamera::SetPlayer(Player*) {
  NOT_BUILT;
}
void InGameCamera::EnableCamera(bool) {
  NOT_BUILT;
}
void InGameCamera::SetMode(EMode, ISetting*, float) {
  NOT_BUILT;
}
void InGameCamera::SetInitialDefaultMode() {
  NOT_BUILT;
}
void InGameCamera::SetDefaultMode(Vec3, Vec2, bool, float, float) {
  NOT_BUILT;
}
void InGameCamera::SetDefaultMode(const sDefaultSetting&, bool) {
  NOT_BUILT;
}
void InGameCamera::SetDefaultMode(bool, float) {
  NOT_BUILT;
}
void InGameCamera::SetDefaultMode() {
  NOT_BUILT;
}
void InGameCamera::SetPlayerBackCamera(float) {
  NOT_BUILT;
}
void InGameCamera::SetUserSetting(Vec3, Vec2, bool, float, Unit*, float) {
  NOT_BUILT;
}
void InGameCamera::SetUserSetting(Vec3, Vec2, Vec3) {
  NOT_BUILT;
}
void InGameCamera::EndUserSetting() {
  NOT_BUILT;
}
void InGameCamera::TurnToTarget(Vec3, float, bool) {
  NOT_BUILT;
}
void InGameCamera::TurnToTarget(Vec3, float, bool, Unit*) {
  NOT_BUILT;
}
void InGameCamera::TurnToTarget(Vec3, float, bool, Vec3) {
  NOT_BUILT;
}
void InGameCamera::StopTurnToTarget() {
  NOT_BUILT;
}
void InGameCamera::SetSideMode(Vec3, Vec2, eAxisType, float) {
  NOT_BUILT;
}
void InGameCamera::SetSideMode(const sSideSetting&) {
  NOT_BUILT;
}
void InGameCamera::SetFocusMode(SceneObject*, float, Vec3, Vec3) {
  NOT_BUILT;
}
void InGameCamera::SetFixedMode(Vec3, Vec3, float, bool) {
  NOT_BUILT;
}
void InGameCamera::SetFixedMode(const sFixedSetting&) {
  NOT_BUILT;
}
void InGameCamera::SetFollowPlayerMode(Vec3, Vec2) {
  NOT_BUILT;
}
void InGameCamera::SetSimpleMode(Vec3) {
  NOT_BUILT;
}
void InGameCamera::InitRelativePos(float) {
  NOT_BUILT;
}
void InGameCamera::EndTouch() {
  NOT_BUILT;
}
Vec3 InGameCamera::CheckCollisionWall(Vec3) const {
  NOT_BUILT;
  return object().World().position;
}
void InGameCamera::ResumePlayerInput() {
  NOT_BUILT;
}
