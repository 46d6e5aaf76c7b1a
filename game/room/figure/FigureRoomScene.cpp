#include "game/room/figure/FigureRoomScene.h"

#include "engine/base/Log.h"
#include "engine/render/SceneLight.h"
#include "game/room/figure/RoomLight.h"
#include "game/ui/lobby/LobbyCamera.h"

REGISTER_CLASS(FigureRoomScene)

void FigureRoomScene::Init() {
  NOT_BUILT;
}
Routine FigureRoomScene::LoadFigures() {
  NOT_BUILT;
  co_return;
}
void FigureRoomScene::DestroyFigureListInfo() {
  NOT_BUILT;
}
void FigureRoomScene::LoadThemeFigureListByLocalData() {
  NOT_BUILT;
}
void FigureRoomScene::ResetRoomCamera() {
  NOT_BUILT;
}
void FigureRoomScene::LoadRoomFunctions() {
  NOT_BUILT;
}
void FigureRoomScene::ActiveRoomFunc(const RoomThemeFuncData&) {
  NOT_BUILT;
}
void FigureRoomScene::PlacementFigure(int, bool) {
  NOT_BUILT;
}
void FigureRoomScene::SetFigureUnit(const FigureInfo&) {
  NOT_BUILT;
}
void FigureRoomScene::PlayFaceAni(const std::string&, FigureUnit*, int, float) {
  NOT_BUILT;
}
void FigureRoomScene::ResetFigureJoints(const FigureInfo&) {
  NOT_BUILT;
}
void FigureRoomScene::ResetSelectedFigureJoints(bool) {
  NOT_BUILT;
}
bool FigureRoomScene::SelectFigureInfo(const FigureData&) {
  NOT_BUILT;
  return false;
}
bool FigureRoomScene::SetEditMode(const FigureData&) {
  NOT_BUILT;
  return false;
}
void FigureRoomScene::EndEditMode() {
  NOT_BUILT;
}
void FigureRoomScene::ShowAllPlacedSelectObject(bool) {
  NOT_BUILT;
}
void FigureRoomScene::ShowAllPlacedFigure(bool) {
  NOT_BUILT;
}
void FigureRoomScene::ShowPlacedUnselectFigure(bool) {
  NOT_BUILT;
}
void FigureRoomScene::SaveFigureData() {
  NOT_BUILT;
}
void FigureRoomScene::SaveSelectedFigureJoints() {
  NOT_BUILT;
}
void FigureRoomScene::LoadSelectedFigureJoints() {
  NOT_BUILT;
}
FigureRoomScene::FigureInfo FigureRoomScene::GetPickingFigureInfo() {
  NOT_BUILT;
  return {};
}
void FigureRoomScene::ResetSelectedFigureInfo() {
  NOT_BUILT;
}
void FigureRoomScene::SetARMode(eFigureRoomMode) {
  NOT_BUILT;
}
Vec3 FigureRoomScene::ARModeSelectFigurePos() const {
  NOT_BUILT;
  return {};
}

void FigureRoomScene::OnDestroyed() {
  NOT_BUILT;
  Base::OnDestroyed();
}
