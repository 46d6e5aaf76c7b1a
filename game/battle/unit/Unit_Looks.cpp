/*
 * Gives a unit its drawn extras: the projected shadow, the dissolve that lets its model vanish or
 * appear, and the handles for its inverse kinematics. SetShadow has to come first for the shadow,
 * as the other shadow methods do nothing until it has found or made the objects they work on.
 * StartDissolve swaps the model's materials through the animation events, then a routine moves one
 * number step by step and puts the materials back. InitIK fills the list that GetIKObject reads by
 * index.
 */
#include "engine/animation/RigHelpers.h"
#include "engine/base/Log.h"
#include "engine/render/ModelPart.h"
#include "engine/render/ProjectedShadow.h"
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/IKObject.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"
#include "game/room/figure/FigureRoomScene.h"

namespace {
constexpr float kShadowDistance = 5, kRoomShadowDistance = 2.5f, kRoomShadowAside = 0.5f;
constexpr int kInFrontOfModels = 3001;  // in the drawing order

bool ShadowsWanted() {
  return Application::Quality() > 0;
}
}  // namespace

void Unit::SetShadow() {
  // A ShadowTexture that already hangs below the unit is used again, so calling this twice doesn't
  // add a second shadow object.
  mShadowTexRenderer = Below<ShadowTexture>(true);
  if (!mShadowTexRenderer) mShadowTexRenderer = NewObject("Shadow", &object())->Attach<ShadowTexture>();
  SceneObject& shadow = mShadowTexRenderer->object();
  shadow.SwitchOn(true);
  mShadowProjector = shadow.Own<ShadowProjector>();
  if (mShadowProjector) {
    // ignoredLayers is a bit mask: a layer numbered 8 would add 1 << 8 = 256. Bits that are
    // already set stay.
    for (eLayer layer : {eLayer::IgnoreRaycast, eLayer::Player, eLayer::Enemy, eLayer::EnvObject, eLayer::EnemyGate})
      mShadowProjector->ignoredLayers |= 1u << +layer;
    mShadowProjector->material =
        ResourceMgr::Instance().LoadFromAssetBundle<Material>("etc", "Etc/Material/ShadowProjector.mat");
  }
  mDrawTargetObject = shadow.Own<ShadowDrawTarget>();
  if (mDrawTargetObject) SetShadowPosByLight();
  ShowShadow(ShadowsWanted());
}
// The quality setting has the last word: with shadows unwanted, the object stays off even if show
// is true, as when Activate asks for it.
void Unit::ShowShadow(bool show) {
  if (mShadowTexRenderer) mShadowTexRenderer->object().SwitchOn(show && ShadowsWanted());
}

// The rotation has to be set first, because Forward() is read from it on the next line. With a
// forward of (0, -1, 0) and a distance of 5 the position becomes (0, 5, 0), so the projector
// stands back against the light and looks along it.
static void TurnTo(Vec3 light, float distance, SceneObject& shadow, ShadowDrawTarget* target) {
  shadow.SetRotation(Euler(light));
  shadow.SetPosition(shadow.Forward() * -distance);
  if (target) target->originalRotation = light;
}

void Unit::SetShadowPosByLight() {
  const World* world = World::Current();
  if (!mShadowTexRenderer || !world || AppMgr::Instance().SceneType != AppMgr::eSceneType::Stage) return;
  // A rotation of zero counts as no light given; the shadow then stays as it was.
  if (world->LightRotate == Vec3()) return;
  TurnTo(world->LightRotate, kShadowDistance, mShadowTexRenderer->object(), mDrawTargetObject.get());
}
void Unit::SetShadowPosByLightInPrivateRoom() {
  if (!mShadowTexRenderer) return;
  SceneObject& shadow = mShadowTexRenderer->object();
  const FigureRoomScene* room = FigureRoomScene::Current();
  const Vec3 light = room ? room->LightRotate : Vec3();
  if (light != Vec3()) return TurnTo(light, kRoomShadowDistance, shadow, mDrawTargetObject.get());
  // Without a light in the room the shadow hangs over its parent instead: 2.5 up and 0.5 to the
  // side, both turned with the parent.
  if (!shadow.parent()) return;
  const Place above = shadow.parent()->World();
  shadow.SetPosition(above.position + above.rotation * Vec3{-kRoomShadowAside, kRoomShadowDistance, 0});
}
void Unit::SetShadowCommandBufferDirty() {
  if (mDrawTargetObject) mDrawTargetObject->Rebuild();
}

// Lets the model vanish, or appear if backward.
void Unit::StartDissolve(float duration, bool backward, Colour color) {
  if (!m_aniEvent) return;
  if (!mMtrlDissolve)
    mMtrlDissolve =
        ResourceMgr::Instance().LoadFromAssetBundle<Material>("etc", "Etc/Material/mat_fx_behimos_die_dissolve.mat");
  if (!mMtrlDissolve) return;
  if (mMtrlDissolve->Has("_Main_Tex_Color")) mMtrlDissolve->Set("_Main_Tex_Color", color);
  // Read before SetMtrl replaces them, since the dissolve material has to show the model's own
  // texture. The first material's texture stands for the whole model.
  const auto materials = m_aniEvent->GetAllMtrl();
  Texture* texture = materials.empty() || !materials[0] ? nullptr : materials[0]->mainTexture();
  m_aniEvent->SetMtrl(mMtrlDissolve.get(), texture, "_Main_Tex");
  if (backward)
    Run(UpdateDissolveBackward(duration), "UpdateDissolveBackward");
  else
    Run(UpdateDissolveForward(duration), "UpdateDissolveForward");
}
// Works on the materials the model wears at the moment, so it reaches the dissolve material only
// between SetMtrl and RestoreMtrl. Materials without the property are passed over.
void Unit::SetDissolve(float power) {
  for (const Ref<Material>& material : m_aniEvent->GetAllMtrl())
    if (material && material->Has("_Dissolve_power")) material->Set("_Dissolve_power", power);
}
Routine Unit::UpdateDissolveForward(float duration) {
  if (duration <= 0) co_return;
  // The power falls from 1 to 0 over the duration: with 2 seconds and a step of 0.02 it loses 0.01
  // a step, about 100 steps in all.
  for (float power = 1; power > 0; power -= Clock::kStepTime / duration) {
    SetDissolve(power);
    co_yield NextStep();
  }
  // Back to the full value before the material is taken off, because mMtrlDissolve is kept and
  // used again by the next dissolve.
  SetDissolve(1);
  m_aniEvent->RestoreMtrl();
}
Routine Unit::UpdateDissolveBackward(float duration) {
  if (duration <= 0) co_return;
  for (float power = 0; power <= 1; power += Clock::kStepTime / duration) {
    SetDissolve(power);
    co_yield NextStep();
  }
  m_aniEvent->RestoreMtrl();
}

// Handles for the arms of a heroine who aims. A body whose bones aren't complete gets none.
void Unit::InitIK() {
  m_bipedIK = object().Attach<LimbSolver>();
  if (!m_bipedIK->FindBones(object())) {
    RemoveNow(m_bipedIK.get());
    m_bipedIK = nullptr;
    return;
  }
  for (int i = 0; i < +eBipedIK::Count; ++i) {
    auto handle = std::make_shared<sIKObject>();
    // Added before the prefab is known to exist, so that the index in the list stays equal to the
    // eBipedIK value even where a prefab is missing. Such a handle has neither targetLook nor
    // targetMovement.
    m_listIKObject.push_back(handle);
    const std::string name(NameOf(static_cast<eBipedIK>(i)));
    SceneObject* look = ResourceMgr::Instance().CreateFromAssetBundle("unit", "Unit/FigureSelectBone.prefab");
    if (!look) continue;
    look->name = name + "_TargetLook";
    look->HangUnder(&object(), false);
    if (auto* mesh = look->Below<ModelPart>(true))
      for (const Ref<Material>& material : mesh->OwnMaterials()) material->SetQueue(kInFrontOfModels);
    Utility::InitTransform(*look);
    // The movement part leaves the look and hangs directly under the unit, so switching the look
    // off below doesn't switch it off too.
    if (SceneObject* movement = look->Child("movement")) {
      movement->name = name + "_movement";
      movement->HangUnder(&object());
      handle->targetMovement = movement;
    }
    look->SwitchOn(false);
    handle->targetLook = look;
  }
}
void Unit::EnableIK(bool enable) {
  if (m_bipedIK) m_bipedIK->SwitchOn(enable);
}
sIKObject* Unit::GetIKObject(eBipedIK bipedIK) const {
  // A negative value turns into a huge unsigned one and fails the range check like any other bad
  // index. Before InitIK the list is empty and the answer is null.
  const auto index = static_cast<std::size_t>(bipedIK);
  return index < m_listIKObject.size() ? m_listIKObject[index].get() : nullptr;
}
