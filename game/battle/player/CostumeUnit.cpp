/*
 * Dresses a unit: swaps its body for a costume's model and hangs weapon models on the bones.
 * Weapons are kept in two separate ways. _attachobj holds loose pieces for the lobby and screens,
 * while mWeaponItem holds a main and a sub set for battle, both loaded in advance and shown one at
 * a time. Bones are found through the AniEvent below this object, so the body has to be in place
 * before weapons are hung on it.
 */
#include "game/battle/player/CostumeUnit.h"

#include "engine/physics/Shape.h"
#include "engine/render/ModelPart.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(CostumeUnit)

namespace {
using WeaponRow = GameTable::Weapon::Param;

// The order must match sWeaponItem::Pieces(), since MakeWeaponItem() pairs the two by index. The
// pointers lead into the row and last only as long as it does.
std::array<const std::string*, 6> ModelsOf(const WeaponRow& row) {
  return {&row.ModelR, &row.ModelL, &row.SubModelR, &row.SubModelL, &row.Sub2ModelR, &row.Sub2ModelL};
}

// The row that a weapon takes its models from: that of its skin, if it wears one.
const WeaponRow* LookOf(const WeaponData& weapon, int skin) {
  // Skin 0 means none. A skin id without a row falls back to the weapon's own row, which callers
  // must still test for null.
  const WeaponRow* worn = skin ? Tables::Game().FindWeapon(skin) : nullptr;
  return worn ? worn : weapon.TableData;
}

AttachObject* MakePiece(const std::string& model, bool switchedOff) {
  return ResourceMgr::Instance().Instantiate<AttachObject>("item", "Item/" + model + ".prefab", switchedOff);
}
}  // namespace

// ---- The body

void CostumeUnit::InitCostumeChar(const std::shared_ptr<CharData>& chardata, bool bweaponshow) {
  if (!chardata) return;
  m_charData = chardata;
  InitCostumeChar(chardata->EquipCostumeID, bweaponshow);
}

void CostumeUnit::InitCostumeChar(int tableid, bool) {
  if (tableid == 0) return;
  Param = Tables::Game().FindCostume(tableid);
  if (!Param || Param->Model.empty()) return;
  // Found before the new model is loaded, because afterwards the search could meet the new body
  // instead of the old one.
  AniEvent* before = Below<AniEvent>(true);
  if (!before) return;
  ::CostumeBody* body = LoadModel(Param->Model);
  if (!body) return;  // better the usual clothes than none
  _costumebody = body;
  // Removed at once and not later, so that the next search for an AniEvent, as in HangOnBone(),
  // finds the new body.
  RemoveNow(&before->object());
}

::CostumeBody* CostumeUnit::LoadModel(const std::string& strmodel) {
  SceneObject* model = CostumeBody::MakeModel(strmodel);
  if (!model) return nullptr;
  model->HangUnder(&object(), false);
  model->SetLocal({});
  return model->Own<::CostumeBody>();
}

void CostumeUnit::SetCostumeBody(const std::shared_ptr<CharData>& chardata) {
  if (chardata && _costumebody) _costumebody->InitCostumeBody(*chardata);
}
void CostumeUnit::SetCostumeBody(int costumeid, int costumecolor, int costumestateflag) {
  if (_costumebody) _costumebody->SetCostumeBody(costumeid, costumecolor, costumestateflag);
}

void CostumeUnit::ShowObject(const std::string& objName, bool show) {
  if (objName.empty() || !_costumebody) return;
  // Only meshes with bones count, and the search stops at the first one of that name.
  for (ModelPart* mesh : _costumebody->object().BelowAll<ModelPart>(true))
    if (!mesh->bones.empty() && mesh->object().name == objName) return mesh->object().SwitchOn(show);
}

// ---- Body and weapons

void CostumeUnit::SetCostume(const std::shared_ptr<CharData>& chardata, bool bweaponshow) {
  if (!chardata) return;
  SetWeaponAttach(chardata, bweaponshow);
  SetCostumeBody(chardata);
}

void CostumeUnit::SetCostume(const std::shared_ptr<CharData>& charData) {
  if (!charData) return;
  SetCostumeBody(charData);
  // Assigning a new set destroys the old one, and its destructor removes the old models.
  mWeaponItem[0] = CreateWeaponItemOrNull(*charData, charData->EquipWeaponUID, eWeaponSlot::MAIN);
  mWeaponItem[1] = CreateWeaponItemOrNull(*charData, charData->EquipWeapon2UID, eWeaponSlot::SUB);
  ShowWeaponByWeaponUID(charData->EquipWeaponUID);
}

void CostumeUnit::SetCostume(const std::shared_ptr<CharData>& charData,
                             const std::shared_ptr<WeaponData>& mainWeaponData,
                             const std::shared_ptr<WeaponData>& subWeaponData) {
  if (!charData) return;
  SetCostumeBody(charData);
  mWeaponItem[0] = CreateWeaponItemOrNull(*charData, mainWeaponData, true);
  mWeaponItem[1] = CreateWeaponItemOrNull(*charData, subWeaponData, false);
  // Chosen by index and not by UID, since the weapons passed in need not be those the character
  // has equipped.
  ShowWeaponByIndex(0);
}

// ---- Weapons of the lobby and of screens

void CostumeUnit::SetWeaponAttach(const std::shared_ptr<CharData>& chardata, bool bweaponshow) {
  const auto weapon = chardata ? GameInfo::Instance().GetWeaponData(chardata->EquipWeaponUID) : nullptr;
  const WeaponRow* look = weapon ? LookOf(*weapon, chardata->EquipWeaponSkinTID) : nullptr;
  // The look may come from a skin, but whether the glow is on depends on the weapon itself.
  if (look) SetWeaponAttach(*look, GameSupport::IsWeaponOpenTerms_Effect(*weapon));
  ShowAttachedObject(bweaponshow);
}

void CostumeUnit::SetWeaponAttachTableData(int weapontableid, bool wake, bool bweaponshow) {
  const WeaponRow* look = Tables::Game().FindWeapon(weapontableid);
  if (!look) return;
  SetWeaponAttach(*look, wake);
  ShowAttachedObject(bweaponshow);
}

void CostumeUnit::SetWeaponAttach(const WeaponRow& look, bool wake) {
  // Both hands are cleared once up front, and AttachItem() is told not to clear again. Otherwise a
  // sub model with the same slot type would remove the main model hung just before it.
  RemoveAttachItem(AttachObject::eTYPE::WEAPON_R);
  RemoveAttachItem(AttachObject::eTYPE::WEAPON_L);
  for (const std::string* model : ModelsOf(look))
    if (!model->empty()) AttachItem(*model, wake, true);
}

AttachObject* CostumeUnit::AttachItem(const std::string& strmodel, bool bmaxwake, bool skipRemoveAttachItem) {
  AttachObject* item = MakePiece(strmodel, false);
  if (!item) return nullptr;
  // The slot is known only from the loaded piece, so the old one goes after loading. If loading
  // fails, it stays.
  if (!skipRemoveAttachItem) RemoveAttachItem(item->kSlotType);
  HangOnBone(*item);
  item->ActiveEffect(bmaxwake);
  _attachobj.emplace_back(item);
  return item;
}

void CostumeUnit::HangOnBone(AttachObject& piece) {
  SceneObject& object = piece.object();
  // Read before SetLocal() below wipes it. A piece that doesn't snap to the bone gets this
  // position and rotation back once it hangs there.
  const Place place = object.local();
  const AniEvent* model = Below<AniEvent>(true);
  SceneObject* bone = model ? model->GetBoneByName(piece.kBoneName) : nullptr;
  object.SetLocal({});
  object.HangUnder(bone, !piece.kInitTrans);
  if (piece.kInitTrans) return;
  object.SetLocalPosition(place.position);
  object.SetLocalRotation(place.rotation);
}

void CostumeUnit::RemoveAttachItem(AttachObject::eTYPE slottype) {
  // Also drops entries whose piece is already gone, whatever slot was asked for.
  std::erase_if(_attachobj, [&](const Ref<AttachObject>& item) {
    if (!item) return true;
    if (item->kSlotType != slottype) return false;
    RemoveNow(&item->object());
    return true;
  });
}

AttachObject* CostumeUnit::GetAttachObject(AttachObject::eTYPE type) const {
  for (const Ref<AttachObject>& item : _attachobj)
    if (item && item->kSlotType == type) return item.get();
  return nullptr;
}

void CostumeUnit::ShowAttachedObject(bool show) {
  for (const Ref<AttachObject>& item : _attachobj)
    if (item) item->object().SwitchOn(show);
}

// ---- Weapons of a battle

std::unique_ptr<CostumeUnit::sWeaponItem> CostumeUnit::CreateWeaponItemOrNull(const CharData& charData,
                                                                              std::int64_t weaponUID,
                                                                              eWeaponSlot wpnSlot) {
  const auto weapon = GameInfo::Instance().GetWeaponData(weaponUID);
  if (!weapon) return nullptr;
  return MakeWeaponItem(*weapon,
                        wpnSlot == eWeaponSlot::MAIN ? charData.EquipWeaponSkinTID : charData.EquipWeapon2SkinTID);
}

std::unique_ptr<CostumeUnit::sWeaponItem> CostumeUnit::CreateWeaponItemOrNull(
    const CharData& charData, const std::shared_ptr<WeaponData>& weaponData, bool isMainWeapon) {
  if (!weaponData) return nullptr;
  auto item = MakeWeaponItem(*weaponData, isMainWeapon ? charData.EquipWeaponSkinTID : charData.EquipWeapon2SkinTID);
  // Only this form keeps the WeaponData with the set; the one that goes by UID leaves Data empty.
  if (item) item->Data = weaponData;
  return item;
}

std::unique_ptr<CostumeUnit::sWeaponItem> CostumeUnit::MakeWeaponItem(const WeaponData& weapon, int skin) {
  const WeaponRow* look = LookOf(weapon, skin);
  if (!look) return nullptr;
  auto item = std::make_unique<sWeaponItem>();
  item->UID = weapon.WeaponUID;
  const auto models = ModelsOf(*look);
  const auto pieces = item->Pieces();
  // Index 2, for example, loads SubModelR into RightSubObj. An empty model name leaves its place
  // empty.
  for (std::size_t i = 0; i < models.size(); ++i)
    if (!models[i]->empty()) *pieces[i] = LoadWeaponOrNull(*models[i], GameSupport::IsWeaponOpenTerms_Effect(weapon));
  if (!look->AddedUnitWeapon.empty())
    item->AddedUnitWeapon = GameSupport::CreateUnitWeapon(look->AddedUnitWeapon, true);
  return item;
}

AttachObject* CostumeUnit::LoadWeaponOrNull(const std::string& path, bool isWeaponMaxWake) {
  // Created switched off, so a set stays hidden until Show(true).
  AttachObject* piece = MakePiece(path, true);
  if (!piece) return nullptr;
  // The prefab's box shape goes before the piece is hung, so it isn't carried along on the bone.
  RemoveNow(piece->Own<BoxShape>());
  HangOnBone(*piece);
  piece->ActiveEffect(isWeaponMaxWake);
  return piece;
}

std::array<Ref<AttachObject>*, 6> CostumeUnit::sWeaponItem::Pieces() {
  return {&RightObj, &LeftObj, &RightSubObj, &LeftSubObj, &RightSub2Obj, &LeftSub2Obj};
}

// An added unit is woken or put to rest through its own calls, not just switched like the pieces.
void CostumeUnit::sWeaponItem::Show(bool show) {
  for (Ref<AttachObject>* piece : Pieces())
    if (*piece) (*piece)->object().SwitchOn(show);
  if (!AddedUnitWeapon) return;
  if (show)
    AddedUnitWeapon->Activate();
  else
    AddedUnitWeapon->Deactivate();
}

// The set owns its models: they go when it is replaced or when mWeaponItem is cleared.
CostumeUnit::sWeaponItem::~sWeaponItem() {
  for (Ref<AttachObject>* piece : Pieces())
    if (*piece) Remove(&(*piece)->object());
  if (AddedUnitWeapon) Remove(&AddedUnitWeapon->object());
}

// An index other than 0 or 1 gives null, and so does an empty place.
CostumeUnit::sWeaponItem* CostumeUnit::GetWeaponItemOrNull(int index) const {
  return index == 0 || index == 1 ? mWeaponItem[index].get() : nullptr;
}

void CostumeUnit::HideWeapon() {
  for (const auto& item : mWeaponItem)
    if (item) item->Show(false);
}

// Hides both sets first, so at most one is visible afterwards. If no set has this UID, both stay
// hidden.
void CostumeUnit::ShowWeaponByWeaponUID(std::int64_t weaponUID) {
  HideWeapon();
  for (const auto& item : mWeaponItem)
    if (item && item->UID == weaponUID) return item->Show(true);
}

void CostumeUnit::ShowWeaponByIndex(int index) {
  HideWeapon();
  if (sWeaponItem* item = GetWeaponItemOrNull(index)) item->Show(true);
}

void CostumeUnit::OnDestroyed() {
  // Clearing the array runs the destructors of the sets. The loose pieces have no such owner and
  // are removed one by one below.
  mWeaponItem = {};
  for (const Ref<AttachObject>& item : _attachobj)
    if (item) Remove(&item->object());
}

// ---- Searches

void CostumeUnit::AddTagMesh(std::vector<Ref<ModelPart>>& meshlist, const std::string& tag) const {
  // Adds to the caller's list without clearing it, and takes only meshes with bones.
  for (ModelPart* mesh : object().BelowAll<ModelPart>())
    if (!mesh->bones.empty() && mesh->object().tag == tag) meshlist.emplace_back(mesh);
}

SceneObject* CostumeUnit::FindChildByName(const std::string& name, SceneObject* ThisGObj) {
  // The object itself counts as a match, and null in gives null out.
  if (!ThisGObj || ThisGObj->name == name) return ThisGObj;
  return ThisGObj->FindBelow(name);
}
