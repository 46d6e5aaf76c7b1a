#include "engine/base/Log.h"
#include "engine/render/ProjectedShadow.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/unit/IKObject.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"

namespace {
constexpr float kShadowDistance = 5;

bool ShadowsWanted() {
  return Application::Quality() > 0;
}
}  // namespace

void Unit::SetShadow() {
  mShadowTexRenderer = Below<ShadowTexture>(true);
  if (!mShadowTexRenderer) return;
  SceneObject& shadow = mShadowTexRenderer->object();
  shadow.SwitchOn(true);
  mShadowProjector = shadow.Own<ShadowProjector>();
  if (mShadowProjector) {
    for (eLayer layer : {eLayer::IgnoreRaycast, eLayer::Player, eLayer::Enemy, eLayer::EnvObject, eLayer::EnemyGate})
      mShadowProjector->ignoredLayers |= 1u << +layer;
    mShadowProjector->material =
        ResourceMgr::Instance().LoadFromAssetBundle<Material>("etc", "Etc/Material/ShadowProjector.mat");
  }
  mDrawTargetObject = shadow.Own<ShadowDrawTarget>();
  if (mDrawTargetObject) SetShadowPosByLight();
  ShowShadow(ShadowsWanted());
}
void Unit::ShowShadow(bool show) {
  if (mShadowTexRenderer) mShadowTexRenderer->object().SwitchOn(show && ShadowsWanted());
}

void Unit::SetShadowPosByLight() {
  const World* world = World::Current();
  if (!mShadowTexRenderer || !world || AppMgr::Instance().SceneType != AppMgr::eSceneType::Stage) return;
  if (world->LightRotate == Vec3()) return;
  SceneObject& shadow = mShadowTexRenderer->object();
  shadow.SetRotation(Euler(world->LightRotate));
  shadow.SetPosition(shadow.Forward() * -kShadowDistance);
  if (mDrawTargetObject) mDrawTargetObject->originalRotation = world->LightRotate;
}
void Unit::SetShadowPosByLightInPrivateRoom() {
  NOT_BUILT;
}
void Unit::SetShadowCommandBufferDirty() {
  if (mDrawTargetObject) mDrawTargetObject->Rebuild();
}

void Unit::StartDissolve(float, bool, Colour) {
  NOT_BUILT;
}
void Unit::InitIK() {
  NOT_BUILT;
}
void Unit::EnableIK(bool) {
  NOT_BUILT;
}
sIKObject* Unit::GetIKObject(eBipedIK) const {
  NOT_BUILT;
  return nullptr;
}
