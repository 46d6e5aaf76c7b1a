#include "engine/base/Log.h"
#include "game/room/figure/FigureRoomScene.h"

void FigureRoomScene::SetEditType(eEditType) {
  NOT_BUILT;
}
void FigureRoomScene::SelectFigure() {
  NOT_BUILT;
}
void FigureRoomScene::SelectFigureRotAxis(RotateAxis*, SceneObject*) {
  NOT_BUILT;
}
bool FigureRoomScene::SelectBone(FigureUnit::eEditableBoneType) {
  NOT_BUILT;
  return false;
}
void FigureRoomScene::SelectRotAxis(RotateAxis*, SceneObject*) {
  NOT_BUILT;
}
void FigureRoomScene::SelectLightObj(SceneObject*) {
  NOT_BUILT;
}
void FigureRoomScene::UnselectLightObj() {
  NOT_BUILT;
}
void FigureRoomScene::SelectLightRotAxis(RotateAxis*, SceneObject*) {
  NOT_BUILT;
}
void FigureRoomScene::EditingPosition() {
  NOT_BUILT;
}
void FigureRoomScene::EditingRotation() {
  NOT_BUILT;
}
void FigureRoomScene::EditingBonePosition() {
  NOT_BUILT;
}
void FigureRoomScene::EditingBoneRotation() {
  NOT_BUILT;
}
void FigureRoomScene::EditingLightPosition() {
  NOT_BUILT;
}
void FigureRoomScene::EditingLightRotation() {
  NOT_BUILT;
}
void FigureRoomScene::RotateBody(Vec3, float) {
  NOT_BUILT;
}
void FigureRoomScene::RotateSelectedBone(Vec3, float) {
  NOT_BUILT;
}
void FigureRoomScene::RotateLightObj(Vec3, float) {
  NOT_BUILT;
}
Vec3 FigureRoomScene::Get3DPosFromMousePosition(SceneObject*) {
  NOT_BUILT;
  return {};
}
Vec3 FigureRoomScene::GetTouchPos(Vec3&, bool) {
  NOT_BUILT;
  return {};
}

void FigureRoomScene::OnFrame() {
  NOT_BUILT;
}
