/*
 * Marks the chosen axis of a turning handle by its length and shader. A change of selection first
 * gives all three axes their plain look and then marks the match, so Show also clears what was
 * chosen before.
 */
#include "game/room/figure/RotateAxis.h"

#include "engine/render/ModelPart.h"
#include "engine/scene/SceneObject.h"

REGISTER_CLASS(RotateAxis)

static void Look(const Ref<SceneObject>& axis, Vec3 scale, const char* shader) {
  if (!axis) return;
  axis->SetLocalScale(scale);
  for (ModelPart* part : axis->BelowAll<ModelPart>(true))
    for (const Ref<Material>& material : part->OwnMaterials())
      if (material) material->SetShader(Shader::Named(shader));
}

void RotateAxis::Init() {
  for (const Ref<SceneObject>& axis : {X, Y, Z}) Look(axis, {1, 1, 1}, "Effect/Above");
}

void RotateAxis::Show(bool show) {
  SelectAxis(nullptr);
  object().SwitchOn(show);
}

// The selected one is longer, and it shines.
void RotateAxis::SelectAxis(SceneObject* axis) {
  Init();
  CurrentType = eType::None;
  CurrentObject = nullptr;
  for (const auto& [type, each] : {std::pair{eType::X, X}, {eType::Y, Y}, {eType::Z, Z}}) {
    // Without the test for null, an axis the template left unset would match a null argument and
    // be selected.
    if (!axis || each != axis) continue;
    CurrentType = type;
    CurrentObject = axis;
    Look(each, {1, 1, 2}, "Effect/Above Add");
  }
}

Vec3 RotateAxis::AxisOf(eType type) {
  switch (type) {
    case eType::X:
      return Vec3::Up();
    case eType::Y:
      return Vec3::Right();
    case eType::Z:
      return Vec3::Forward();
    default:
      return {};
  }
}
