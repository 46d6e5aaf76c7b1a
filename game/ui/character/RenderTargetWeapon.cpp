/*
 * Builds the models of one weapon for both hands, with the unit that may come with it, and hangs
 * them on the anchors of a layout. InitRenderTargetWeapon removes the old models, finds the table
 * row, then the heroine's PositionList and its layout 0, which also gives the camera its size, and
 * loads the right hand before the left. MoveType later hangs the same models on another layout,
 * and finds it through the _tableid that the first call left behind.
 */
#include "game/ui/character/RenderTargetWeapon.h"

#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/unit/Unit.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(RenderTargetWeapon)

constexpr char kLayer[] = "RenderTargetWeapon";

void RenderTargetWeapon::OnCreated() {
  Base::OnCreated();
  // Kept before a layout changes the camera, since a weapon without a layout goes back to this
  // size.
  if (camDefault) _defaultSize = camDefault->size;
}

PositionList* RenderTargetWeapon::GetWeaponCharPosition(const GameTable::Weapon::Param& row) const {
  for (const Part<PositionList>& list : WeaponPositionList)
    if (list->kIndex == row.CharacterID) return list.get();
  return nullptr;
}

// Either end may be missing, so callers pass models and anchors unchecked. The local transform is
// reset so that the anchor alone decides where the model stands.
static void Hang(Component* model, SceneObject* place) {
  if (!model || !place) return;
  model->object().HangUnder(place, false);
  model->object().SetLocal({});
}

template <class... Models>
static void Remove(Ref<Models>&... models) {
  ((models ? RemoveNow(&models->object()) : void()), ...);
}

void RenderTargetWeapon::InitRenderTargetWeapon(int tableid, std::int64_t uid, bool change) {
  // The same weapon is left as it stands, unless change forces a rebuild or MoveType has taken it
  // off layout 0.
  if (!change && tableid == _tableid && uid == _uid && _type == 0) return;
  _tableid = tableid;
  _uid = uid;
  _type = 0;
  camDefault->size = _defaultSize;
  Remove(_first, _second, _addedweapon);

  const auto owned = GameInfo::Instance().GetWeaponData(uid);
  // An owned weapon's own row goes before tableid, which counts only when the uid finds none.
  const GameTable::Weapon::Param* row = owned ? owned->TableData : Tables::Game().FindWeapon(tableid);
  const PositionList* heroine = row ? GetWeaponCharPosition(*row) : nullptr;
  const PositionList* layout = heroine ? heroine->GetPosition(0) : nullptr;
  if (!layout) return;
  camDefault->size = layout->kSize;

  const bool glows = owned && GameSupport::IsWeaponOpenTerms_Effect(*owned);
  SceneObject *right = layout->GetGameObject(0), *left = layout->GetGameObject(1);
  if (!row->ModelR.empty()) {
    _first = LoadHand(row->ModelR, row->SubModelR, row->Sub2ModelR, false, right, glows);
    if (!_first) return;
  }
  if (!row->ModelL.empty()) {
    _second = LoadHand(row->ModelL, row->SubModelL, row->Sub2ModelL, true, left, glows);
    if (!_second) return;
  }
  if (row->AddedUnitWeapon.empty()) return;
  _addedweapon = GameSupport::CreateUnitWeapon(row->AddedUnitWeapon, false);
  if (!_addedweapon) return;
  Hang(_addedweapon.get(), left);
  Utility::ChangeLayersRecursively(_addedweapon->object(), kLayer);
}

AttachObject* RenderTargetWeapon::Load(const std::string& model, SceneObject* place, bool glows) const {
  auto* made = ResourceMgr::Instance().CreateFromAssetBundle<AttachObject>("item", "Item/" + model + ".prefab");
  if (!made) return nullptr;
  Hang(made, place);
  made->ActiveEffect(glows);
  Utility::ChangeLayersRecursively(made->object(), kLayer);
  return made;
}

// A hand's model, with those that hang on its own bones.
AttachObject* RenderTargetWeapon::LoadHand(const std::string& model, const std::string& sub, const std::string& sub2,
                                           bool left, SceneObject* place, bool glows) const {
  AttachObject* made = Load(model, place, glows);
  if (!made) return nullptr;
  int index = 0;
  for (const std::string& part : {sub, sub2}) {
    // Counted for an empty name too, so that a part keeps its bone: with only sub2 given, bone 2
    // is asked for.
    ++index;
    SceneObject* bone = part.empty() ? nullptr : GameSupport::GetSubWeaponBoneOrNull(made->object(), left, index);
    if (bone) Load(part, bone, glows);
  }
  return made;
}

void RenderTargetWeapon::MoveType(int type) {
  const GameTable::Weapon::Param* row = Tables::Game().FindWeapon(_tableid);
  const PositionList* heroine = row ? GetWeaponCharPosition(*row) : nullptr;
  const PositionList* layout = heroine ? heroine->GetPosition(type) : nullptr;
  // An unknown layout leaves the models and _type as they were.
  if (!layout) return;
  _type = type;
  Hang(_first.get(), layout->GetGameObject(0));
  Hang(_second.get(), layout->GetGameObject(1));
  Hang(_addedweapon.get(), layout->GetGameObject(1));
}

void RenderTargetWeapon::ShowWeaponEffect(bool show) {
  if (!_first) return;
  _first->ActiveEffect(show);
  if (_second) _second->ActiveEffect(show);
}
