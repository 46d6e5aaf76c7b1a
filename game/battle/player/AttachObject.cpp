/*
 * Sets up a worn or held piece when it is created, and later switches its glow and tells its
 * model's plain name.
 */
#include "game/battle/player/AttachObject.h"

#include "engine/base/Text.h"
#include "engine/render/ModelPart.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"

REGISTER_CLASS(AttachObject)

void AttachObject::OnCreated() {
  Base::OnCreated();
  m_listMeshRenderer.clear();
  for (ModelPart* mesh : object().BelowAll<ModelPart>()) {
    mesh->occlusionTest = false;
    m_listMeshRenderer.emplace_back(mesh);
  }
  Utility::SetLayer(&object(), eLayer::Player, true, +eLayer::TransparentFX);
}

void AttachObject::ActiveEffect(bool b) {
  // A piece without effects never counts as glowing: bActiveEffect stays untouched.
  if (kEffectList.empty()) return;
  for (const Ref<SceneObject>& effect : kEffectList)
    if (effect) effect->SwitchOn(b);
  bActiveEffect = b;
}

std::string AttachObject::GetModelName() const {
  // "prf_sword(Clone)" becomes "sword".
  return Replaced(Replaced(object().name, "(Clone)", ""), "prf_", "");
}
