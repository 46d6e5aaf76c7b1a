#include "engine/base/Log.h"
#include "game/room/figure/FigureUnit.h"

void FigureUnit::InitCostume(const FigureData&) {
  NOT_BUILT;
}
void FigureUnit::SetCostumeBody(int, int) {
  NOT_BUILT;
}
void FigureUnit::GetAttachObjectsInfo(bool&, bool&, bool&, bool&, int&) {
  NOT_BUILT;
}
void FigureUnit::PlayFigureFaceAni(eFaceAnimation, int, float) {
  NOT_BUILT;
}
void FigureUnit::SetAlpha(float) {
  NOT_BUILT;
}
void FigureUnit::ResetFigure() {
  NOT_BUILT;
}
void FigureUnit::ShowAllSelectObject(bool) {
  NOT_BUILT;
}
void FigureUnit::UnselectAll() {
  NOT_BUILT;
}
void FigureUnit::SelectBodyRotateAxis() {
  NOT_BUILT;
}
void FigureUnit::UnselectBodyRotateAxis() {
  NOT_BUILT;
}
SceneObject* FigureUnit::GetBoneByNameOrNull(const std::string&) {
  NOT_BUILT;
  return nullptr;
}
FigureUnit::BoneData FigureUnit::GetSelectedBoneDataOrNull(eEditableBoneType) {
  NOT_BUILT;
  return {};
}
FigureUnit::eEditableBoneType FigureUnit::FindBoneTypeByName(const std::string&) {
  NOT_BUILT;
  return {};
}
bool FigureUnit::Save() {
  NOT_BUILT;
  return false;
}
bool FigureUnit::Load(const sSaveData*) {
  NOT_BUILT;
  return false;
}
bool FigureUnit::SaveToFile(const std::string&) {
  NOT_BUILT;
  return false;
}
bool FigureUnit::LoadFromFile(const std::string&) {
  NOT_BUILT;
  return false;
}
void FigureUnit::MakeBonesEditable() {
  NOT_BUILT;
}

// ---- One joint

void FigureUnit::sEditableBoneData::Select() {
  NOT_BUILT;
}
void FigureUnit::sEditableBoneData::Unselect() {
  NOT_BUILT;
}
void FigureUnit::sEditableBoneData::SelectRotAxis() {
  NOT_BUILT;
}
void FigureUnit::sEditableBoneData::UnselectRotAxis() {
  NOT_BUILT;
}
void FigureUnit::sEditableBoneData::HideSelectObjects() {
  NOT_BUILT;
}
void FigureUnit::sEditableBoneData::UpdateSelectObj() {
  NOT_BUILT;
}
void FigureUnit::sEditableBoneData::Reset() {
  NOT_BUILT;
}
