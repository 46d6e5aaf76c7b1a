/*
 * Changes a place once, when an object tagged Player enters its box. OnCreated keeps clips and
 * effects still and arms the box; OnTriggerBegin disarms it and starts the clip; OnTrigger follows
 * after a delay and changes materials and effects.
 */
#include "game/battle/world/EnvironmentOnTrigger.h"

#include "engine/animation/Clip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/render/Material.h"
#include "engine/render/ModelPart.h"

REGISTER_CLASS(EnvironmentOnTrigger)

void EnvironmentOnTrigger::OnCreated() {
  for (const sChangeMaterialObject& change : ChangeMtrlObjects)
    if (auto* player = change.Mesh ? change.Mesh->Own<ClipPlayer>() : nullptr) player->playOnLive = false;
  for (const Ref<SceneObject>& effect : Effects)
    if (effect) effect->SwitchOn(false);
  mBoxCol = Own<BoxShape>();
  if (mBoxCol) mBoxCol->SwitchOn(true);
}

void EnvironmentOnTrigger::OnTriggerBegin(const Touch& touch) {
  if (touch.otherObject.tag != "Player" || !mBoxCol || !mBoxCol->switchedOn()) return;
  // This makes it happen only once: the check above turns away whoever comes while the box is off.
  mBoxCol->SwitchOn(false);
  float seconds = 0;
  if (Ani && AniClip) {
    Ani->Remove(AniClip->name);
    Ani->Add(AniClip.get(), AniClip->name);
    Ani->Play(AniClip->name);
    seconds = AniClip->length();
  }
  // The change waits for the clip: one of 2 seconds gives 2.1. Without a clip it comes after 0.1.
  Later("OnTrigger", seconds + 0.1f, &EnvironmentOnTrigger::OnTrigger);
}

void EnvironmentOnTrigger::OnTrigger() {
  for (const sChangeMaterialObject& change : ChangeMtrlObjects) {
    if (!change.Mesh) continue;
    if (auto* player = change.Mesh->Own<ClipPlayer>()) player->Play();
    Material* material = change.Mesh->MaterialAt(0);
    if (!material) continue;
    // A material may lack either property, so each is asked for first.
    if (material->Has("_Color")) material->Set("_Color", change.Color);
    if (material->Has("_Emission_power")) material->Set("_Emission_power", change.Emission);
  }
  for (const Ref<SceneObject>& effect : Effects)
    if (effect) effect->SwitchOn(On);
}
