#include "game/battle/world/EffectManager.h"

#include "engine/base/Log.h"
#include "engine/effects/Particles.h"

REGISTER_CLASS(EffectManager)
REGISTER_CLASS(ConnectCommonEffect)

void EffectManager::LoadEffs() {
  NOT_BUILT;
}
void EffectManager::Release() {
  NOT_BUILT;
}
float EffectManager::Play(Unit*, int, eType, float, bool, bool) {
  NOT_BUILT;
  return 0;
}
float EffectManager::Play(Vec3, int, eType) {
  NOT_BUILT;
  return 0;
}
float EffectManager::Play(int, eType) {
  NOT_BUILT;
  return 0;
}
float EffectManager::Play(SceneObject*, int, eType) {
  NOT_BUILT;
  return 0;
}
float EffectManager::Play(Unit*, Unit*, int, eType, int, eType) {
  NOT_BUILT;
  return 0;
}
Particles* EffectManager::GetEffectOrNull(int, eType) {
  NOT_BUILT;
  return nullptr;
}
void EffectManager::StopEffImmediate(int, eType, SceneObject*) {
  NOT_BUILT;
}
void EffectManager::StopEffImmediate(Particles*, SceneObject*, const std::function<void()>&) {
  NOT_BUILT;
}
void EffectManager::StopAll() {
  NOT_BUILT;
}
void EffectManager::StopAllByParent(const SceneObject*) {
  NOT_BUILT;
}
void EffectManager::Detach(Unit*, int, eType) {
  NOT_BUILT;
}
void EffectManager::ChangeDuration(int, eType, float) {
  NOT_BUILT;
}
void EffectManager::RegisterStopEff(sEffect&, SceneObject*) {
  NOT_BUILT;
}
void EffectManager::RegisterStopEff(Particles*, SceneObject*, std::function<void()>) {
  NOT_BUILT;
}
void EffectManager::RegisterStopEffByDuration(Particles*, SceneObject*, float, std::function<void()>) {
  NOT_BUILT;
}
void EffectManager::RegisterStopEffAtOwnerDie(Particles*, Unit*) {
  NOT_BUILT;
}
void ConnectCommonEffect::Play() {
  NOT_BUILT;
}
void ConnectCommonEffect::OnCreated() {}
