/*
 * Dresses a costume's model from a costume id, a colour and a set of flag bits. Both forms of
 * InitCostumeBody() lead to SetCostumeBody(), which looks up the costume, dyes its meshes and
 * switches hair, accessories and other parts. Hair is a model of its own that hangs on the
 * wearer's head, so it is removed separately at the end. The form for figures also finds the face,
 * without which the eye setters do nothing.
 */
#include "game/battle/player/CostumeBody.h"

#include <algorithm>

#include "engine/animation/RigHelpers.h"
#include "engine/render/ModelPart.h"
#include "game/app/AppMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/data/AccountEnums.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureData.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(CostumeBody)

SceneObject* CostumeBody::MakeModel(const std::string& strmodel) {
  const bool android = AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos;
  ResourceMgr& resources = ResourceMgr::Instance();
  const std::string own = "Item/" + strmodel + "_aos.prefab";
  // The file is looked for only on Android. There "hat" gives Item/hat_aos.prefab if that exists
  // and Item/hat.prefab otherwise.
  const bool hasOwn = android && resources.Has("item", own);
  return resources.Instantiate("item", hasOwn ? own : "Item/" + strmodel + ".prefab");
}

void CostumeBody::InitCostumeBody(const CharData& chardata) {
  SetCostumeBody(chardata.EquipCostumeID, chardata.CostumeColor, chardata.CostumeStateFlag);
}

void CostumeBody::InitCostumeBody(const FigureData& data) {
  if (data.tableData) SetCostumeBody(data.tableData->ContentsIndex, data.CostumeColor, data.CostumeStateFlag);
  // Comes after SetCostumeBody(), which may only just have made _costumehair. The list is a copy,
  // so kAttachList doesn't grow.
  std::vector<Ref<SceneObject>> parts = kAttachList;
  parts.insert(parts.end(), {kBaseHair, _costumehair, BaseOtherParts, AttachOtherParts});
  for (const Ref<SceneObject>& part : parts)
    if (part) part->SetLayer(+eLayer::Figure);
  FindFace();
}

void CostumeBody::SetCostumeBody(int costumeid, int costumecolor, int costumestateflag) {
  TableData = Tables::Game().FindCostume(costumeid);
  // An unknown id leaves the look as it was, but TableData is null from then on.
  if (!TableData) return;
  const auto isOn = [&](eCostumeStateFlag flag) {
    return GameSupport::_IsOnBitIdx(static_cast<std::uint32_t>(costumestateflag), +flag);
  };
  if (costumecolor >= 0) SetColour(static_cast<std::size_t>(costumecolor));
  // The flags differ in sense: CSF_ATTACH_1 hides the accessories and CSF_HAIR brings back the
  // base hair, while CSF_ATTACH_2 shows the other parts in place of the base ones.
  for (const Ref<SceneObject>& accessory : kAttachList)
    if (accessory) accessory->SwitchOn(!isOn(eCostumeStateFlag::CSF_ATTACH_1));
  if (!TableData->HairModel.empty()) ShowHair(TableData->HairModel, !isOn(eCostumeStateFlag::CSF_HAIR));
  // Without a replacement the base parts stay as they are, whatever the flag says.
  if (!AttachOtherParts) return;
  const bool other = isOn(eCostumeStateFlag::CSF_ATTACH_2);
  if (BaseOtherParts) BaseOtherParts->SwitchOn(!other);
  AttachOtherParts->SwitchOn(other);
}

// A colour that a mesh doesn't have leaves it as it is.
void CostumeBody::SetColour(std::size_t colour) {
  for (const CostumeResMaterial& dyed : kCostumeResMaterialList)
    if (dyed.kMesh && dyed.kMaterialIndex >= 0 && colour < dyed.kMaterialList.size())
      dyed.kMesh->SetMaterial(static_cast<std::size_t>(dyed.kMaterialIndex), dyed.kMaterialList[colour].get());
}

void CostumeBody::ShowHair(const std::string& strmodel, bool ofCostume) {
  // Made at the first call even if it is to be hidden, then kept, so later changes only switch it.
  if (!_costumehair) AttachHair(strmodel);
  if (kBaseHair) kBaseHair->SwitchOn(!ofCostume);
  if (_costumehair) _costumehair->SwitchOn(ofCostume);
}

// A figure may stand there without animations.
static SceneObject* HeadOf(const Unit* wearer) {
  constexpr const char* kSocket = "Socket_head";
  if (!wearer) return nullptr;
  return wearer->aniEvent() ? wearer->aniEvent()->GetBoneByName(kSocket) : wearer->object().FindBelow(kSocket);
}

SceneObject* CostumeBody::AttachHair(const std::string& strmodel) {
  SceneObject* hair = MakeModel(strmodel);
  if (!hair) return nullptr;
  // The unit is looked for on the direct parent, so the body must hang under its wearer before the
  // hair is attached.
  const Unit* wearer = object().parent() ? object().parent()->Own<Unit>() : nullptr;
  hair->HangUnder(HeadOf(wearer), false);
  hair->SetLocal({});
  // The hair collides with this body's shapes instead of its own, but only where the counts agree;
  // a strand set up for another number keeps its list.
  for (SpringBone* strand : hair->OwnAll<SpringBone>())
    if (strand->bodyShapes.size() == kColliderList.size()) strand->bodyShapes = kColliderList;
  _costumehair = hair;
  return hair;
}

void CostumeBody::OnDestroyed() {
  Remove(_costumehair.get());  // which may hang on no head
}

// ---- The eyes of figures

void CostumeBody::FindFace() {
  mFaceMesh = nullptr;
  mFaceMtrls.clear();
  for (ModelPart* mesh : object().BelowAll<ModelPart>(true)) {
    const std::string& name = mesh->object().name;
    // The face is the first mesh with "face" or "Face" in its object's name that also has a
    // material with "eye" in its name.
    if (name.find("face") == name.npos && name.find("Face") == name.npos) continue;
    const auto eye = std::ranges::find_if(mesh->materials, [](const Ref<Material>& material) {
      return material && material->name.find("eye") != std::string::npos;
    });
    if (eye == mesh->materials.end()) continue;
    mFaceMesh = mesh;
    mEyeMtrlIndex = static_cast<int>(eye - mesh->materials.begin());
    // mNewFaceMtrls is the list that SetEye() edits, while mFaceMtrls keeps the materials as they
    // were found.
    mFaceMtrls = mNewFaceMtrls = mesh->OwnMaterials();
    return;
  }
}

void CostumeBody::SetNormalEye() {
  SetEye(MtrlEyeNormal.get());
}
void CostumeBody::SetSurpriseEye() {
  SetEye(MtrlEyeSurprise.get());
}
void CostumeBody::SetEye(Material* eye) {
  // Both eyes are required even to set one, so a face never gets a look that it can't change back
  // from.
  if (!mFaceMesh || !MtrlEyeNormal || !MtrlEyeSurprise) return;
  mNewFaceMtrls[mEyeMtrlIndex] = eye;
  mFaceMesh->SetMaterials(mNewFaceMtrls);
}

bool CostumeBody::HasColor(int tableId, int& colorCount) {
  const GameTable::Costume::Param* row = Tables::Game().FindCostume(tableId);
  if (!row) return false;
  colorCount = row->ColorCnt;
  // A single colour is no choice, so a count of 1 gives false. For an unknown costume colorCount
  // isn't written.
  return colorCount > 1;
}
