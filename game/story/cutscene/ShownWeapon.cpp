/*
 * Builds the models of a weapon from its table row, puts them under hands or bones, and takes them
 * away again. Make() clears the former set and creates right, left and added models; Place() then
 * parents whichever of them exist. Sub-weapons are hung on the weapon's bones during Make(), so
 * they travel with it. ShowPicture() stands apart and swaps the texture of a plane.
 */
#include "game/story/cutscene/ShownWeapon.h"

#include "engine/render/ModelPart.h"
#include "engine/render/Texture.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/unit/Unit.h"
#include "game/data/GameTable_Equipment.h"
#include "game/rules/GameSupport.h"

static void PutInto(SceneObject* object, SceneObject* parent) {
  if (!object) return;
  if (parent) object->HangUnder(parent);
  // Runs after the parenting, so the reset applies to the place under the new parent. Reset and
  // layer change also happen without a parent.
  Utility::InitTransform(*object);
  Utility::ChangeLayersRecursively(*object, +eLayer::Director);
}

static AttachObject* MakeModel(const std::string& name) {
  if (name.empty()) return nullptr;
  return ResourceMgr::Instance().CreateFromAssetBundle<AttachObject>("item", "Item/" + name + ".prefab");
}

// Hangs on a bone of the weapon; a weapon without it goes without.
static void AddSubWeapon(AttachObject& weapon, const std::string& name, bool isLeft, int index, bool glows) {
  // The bone is looked up before the model is loaded, so no model is created that would have
  // nowhere to hang.
  SceneObject* bone = name.empty() ? nullptr : GameSupport::GetSubWeaponBoneOrNull(weapon.object(), isLeft, index);
  AttachObject* sub = bone ? MakeModel(name) : nullptr;
  if (!sub) return;
  if (!glows) sub->HideEffect();
  PutInto(&sub->object(), bone);
}

void ShownWeapon::Make(const GameTable::Weapon::Param& row, Glow glow) {
  Remove();
  auto make = [glow](const std::string& model, const std::string& sub, const std::string& sub2, bool isLeft) {
    AttachObject* weapon = MakeModel(model);
    if (!weapon) return weapon;
    // Whole keeps every effect, SubWeapons hides those of the main model alone, and None hides
    // them on the sub-weapons too.
    if (glow != Glow::Whole) weapon->HideEffect();
    AddSubWeapon(*weapon, sub, isLeft, 1, glow != Glow::None);
    AddSubWeapon(*weapon, sub2, isLeft, 2, glow != Glow::None);
    return weapon;
  };
  right = make(row.ModelR, row.SubModelR, row.Sub2ModelR, false);
  left = make(row.ModelL, row.SubModelL, row.Sub2ModelL, true);
  if (!row.AddedUnitWeapon.empty()) added = GameSupport::CreateUnitWeapon(row.AddedUnitWeapon, false);
}

void ShownWeapon::Place(SceneObject* rightHand, SceneObject* leftHand, SceneObject* addedBone) {
  if (right) PutInto(&right->object(), rightHand);
  if (left) PutInto(&left->object(), leftHand);
  if (added) PutInto(&added->object(), addedBone);
}

void ShownWeapon::Remove() {
  // The casts bring both types to one base for the loop; a null stays null through them and is
  // skipped.
  for (Component* shown : {static_cast<Component*>(right.get()), static_cast<Component*>(left.get()),
                           static_cast<Component*>(added.get())})
    if (shown) RemoveNow(&shown->object());
}

void ShowPicture(SceneObject* plane, const std::string& package, const std::string& path) {
  auto* part = plane ? plane->Below<ModelPart>(true) : nullptr;
  Material* material = part ? part->MaterialAt(0) : nullptr;
  if (material) material->SetMainTexture(ResourceMgr::Instance().LoadFromAssetBundle<Texture>(package, path));
}
