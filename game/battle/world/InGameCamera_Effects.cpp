#include "engine/base/Log.h"
#include "game/battle/world/InGameCamera.h"

void InGameCamera::InitPostProcess() {
  NOT_BUILT;
}
void InGameCamera::EnablePostEffects(bool) {
  NOT_BUILT;
}
void InGameCamera::ChangePostProcessProfile(Look*, float) {
  NOT_BUILT;
}
void InGameCamera::EnableLUT(float, Texture*, float) {
  NOT_BUILT;
}
void InGameCamera::ResetPostProcess() {
  NOT_BUILT;
}
void InGameCamera::EnableMotionBlur(float, float) {
  NOT_BUILT;
}
void InGameCamera::DisableMotionBlur() {
  NOT_BUILT;
}
void InGameCamera::PlayShake(float, float, float, float) {
  NOT_BUILT;
}
void InGameCamera::StopShake() {
  NOT_BUILT;
}
void InGameCamera::PlayAnimation(Clip*, SceneObject*, bool) {
  NOT_BUILT;
}
void InGameCamera::StopAni() {
  NOT_BUILT;
}
bool InGameCamera::IsAnimationPlayingInPlayer() const {
  NOT_BUILT;
  return false;
}
void InGameCamera::SetCullingMask(int) {
  NOT_BUILT;
}
void InGameCamera::AddCullingMask(int) {
  NOT_BUILT;
}
void InGameCamera::ExcludCullingMask(int) {
  NOT_BUILT;
}
void InGameCamera::RestoreCullingMask() {
  NOT_BUILT;
}
void InGameCamera::ActivePlayerLight(bool) {
  NOT_BUILT;
}
void InGameCamera::SetPlayerLightPositionAndRotation(Vec3, Vec3, bool) {
  NOT_BUILT;
}
