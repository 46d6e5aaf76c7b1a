#include "game/battle/player/CostumeBody.h"

#include "engine/base/Log.h"
#include "game/data/CharData.h"

REGISTER_CLASS(CostumeBody)

void CostumeBody::InitCostumeBody(const CharData&) {
  NOT_BUILT;
}
void CostumeBody::InitCostumeBody(const FigureData&) {
  NOT_BUILT;
}
void CostumeBody::SetCostumeBody(int, int, int) {
  NOT_BUILT;
}
SceneObject* CostumeBody::AttachHair(const std::string&) {
  NOT_BUILT;
  return {};
}
void CostumeBody::SetNormalEye() {
  NOT_BUILT;
}
void CostumeBody::SetSurpriseEye() {
  NOT_BUILT;
}
bool CostumeBody::HasColor(int, int&) {
  NOT_BUILT;
  return {};
}
void CostumeBody::FindFace() {
  NOT_BUILT;
}
void CostumeBody::SetEye(Material*) {
  NOT_BUILT;
}
