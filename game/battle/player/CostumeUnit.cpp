#include "game/battle/player/CostumeUnit.h"

#include "engine/base/Log.h"
#include "game/data/CharData.h"
#include "game/data/WeaponData.h"

REGISTER_CLASS(CostumeUnit)

void CostumeUnit::sWeaponItem::Show(bool) {
  NOT_BUILT;
}
void CostumeUnit::InitCostumeChar(const std::shared_ptr<CharData>&, bool) {
  NOT_BUILT;
}
void CostumeUnit::InitCostumeChar(int, bool) {
  NOT_BUILT;
}
::CostumeBody* CostumeUnit::LoadModel(const std::string&) {
  NOT_BUILT;
  return {};
}
void CostumeUnit::SetCostume(const std::shared_ptr<CharData>&, bool) {
  NOT_BUILT;
}
void CostumeUnit::SetCostume(const std::shared_ptr<CharData>&) {
  NOT_BUILT;
}
void CostumeUnit::SetCostume(const std::shared_ptr<CharData>&, const std::shared_ptr<WeaponData>&,
                             const std::shared_ptr<WeaponData>&) {
  NOT_BUILT;
}
void CostumeUnit::SetCostumeBody(const std::shared_ptr<CharData>&) {
  NOT_BUILT;
}
void CostumeUnit::SetCostumeBody(int, int, int) {
  NOT_BUILT;
}
void CostumeUnit::SetWeaponAttach(const std::shared_ptr<CharData>&, bool) {
  NOT_BUILT;
}
void CostumeUnit::SetWeaponAttachTableData(int, bool, bool) {
  NOT_BUILT;
}
std::unique_ptr<CostumeUnit::sWeaponItem> CostumeUnit::CreateWeaponItemOrNull(const CharData&, std::int64_t,
                                                                              eWeaponSlot) {
  NOT_BUILT;
  return {};
}
std::unique_ptr<CostumeUnit::sWeaponItem> CostumeUnit::CreateWeaponItemOrNull(const CharData&,
                                                                              const std::shared_ptr<WeaponData>&,
                                                                              bool) {
  NOT_BUILT;
  return {};
}
void CostumeUnit::ShowWeaponByWeaponUID(std::int64_t) {
  NOT_BUILT;
}
void CostumeUnit::ShowWeaponByIndex(int) {
  NOT_BUILT;
}
void CostumeUnit::HideWeapon() {
  NOT_BUILT;
}
CostumeUnit::sWeaponItem* CostumeUnit::GetWeaponItemOrNull(int) const {
  NOT_BUILT;
  return {};
}
void CostumeUnit::ShowObject(const std::string&, bool) {
  NOT_BUILT;
}
AttachObject* CostumeUnit::AttachItem(const std::string&, bool, bool) {
  NOT_BUILT;
  return {};
}
void CostumeUnit::RemoveAttachItem(AttachObject::eTYPE) {
  NOT_BUILT;
}
AttachObject* CostumeUnit::GetAttachObject(AttachObject::eTYPE) const {
  NOT_BUILT;
  return {};
}
void CostumeUnit::ShowAttachedObject(bool) {
  NOT_BUILT;
}
AttachObject* CostumeUnit::LoadWeaponOrNull(const std::string&, bool) {
  NOT_BUILT;
  return {};
}
void CostumeUnit::AddTagMesh(std::vector<Ref<ModelPart>>&, const std::string&) const {
  NOT_BUILT;
}
SceneObject* CostumeUnit::FindChildByName(const std::string&, SceneObject*) {
  NOT_BUILT;
  return {};
}
