/*
 * Turns drags of the touch into moves and turns of the selected figure, bone or light. A Select
 * method sets the edit type and the point where the drag starts; each Editing step then applies
 * the way from mBeforeTouchPos to mCurTouchPos and makes the new point the old one. Both fields
 * are shared by all drags, as world points for moves and pixels for turns, so a step must follow
 * the Select method of its own kind. OnFrame runs the bone drag by itself and keeps the camera's
 * near plane right.
 */
#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/render/SceneCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/RoomLight.h"
#include "game/room/figure/RotateAxis.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyScreens.h"

static Vec3 TouchInPixels() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  return input ? input->GetTouchPos() : Vec3{};
}

// Turns it about an axis of its own.
static void Turn(SceneObject* object, Vec3 axis, float angle) {
  // The turn stands on the right of the product, which makes the axis the object's own; on the
  // left it would be one of the world.
  if (object) object->SetRotation(object->World().rotation * AxisAngle(axis, angle));
}

// While something is dragged, the camera stands still.
void FigureRoomScene::SetEditType(eEditType type) {
  // Asking for the same type again must not set the camera anew.
  if (type == EditType) return;
  EditType = type;
  if (!RoomCamera) return;
  if (type != eEditType::EditWaiting) return RoomCamera->SetCameraType(LobbyCamera::eType::FixedTarget, nullptr, false);
  FigureUnit* figure = SelectedFigureInfo ? SelectedFigureInfo->figure.get() : nullptr;
  RoomCamera->SetCameraType(LobbyCamera::eType::LookAtTarget, figure ? &figure->object() : nullptr, false);
}

// ---- What is dragged

void FigureRoomScene::SelectFigure() {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return;
  SetEditType(eEditType::FigurePosition);
  SelectedFigureInfo->figure->UnselectAll();
  SelectedBoneData = nullptr;
  SelectedBoneType = {};
  // Both points start out equal, so the first step moves the figure only as far as the touch has
  // gone since. An old point would make it jump.
  mCurTouchPos = mBeforeTouchPos = Get3DPosFromMousePosition(&SelectedFigureInfo->figure->object());
}

void FigureRoomScene::SelectAxis(eEditType type, RotateAxis* handle, SceneObject* axis) {
  SetEditType(type);
  if (handle) handle->SelectAxis(axis);
  // Pixels, because AngleOfTouch measures the turn on the screen.
  mCurTouchPos = mBeforeTouchPos = TouchInPixels();
}
void FigureRoomScene::SelectFigureRotAxis(RotateAxis* selectedRotAxis, SceneObject* selectedAxis) {
  SelectAxis(eEditType::FigureRotation, selectedRotAxis, selectedAxis);
}
void FigureRoomScene::SelectRotAxis(RotateAxis* selectedRotAxis, SceneObject* selectedAxis) {
  SelectAxis(eEditType::FigureBoneRotation, selectedRotAxis, selectedAxis);
}
void FigureRoomScene::SelectLightRotAxis(RotateAxis* selectedRotAxis, SceneObject* selectedAxis) {
  SelectAxis(eEditType::LightRotation, selectedRotAxis, selectedAxis);
}

bool FigureRoomScene::SelectBone(FigureUnit::eEditableBoneType boneType) {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return false;
  FigureUnit& figure = *SelectedFigureInfo->figure;
  SetEditType(eEditType::FigureBonePosition);
  figure.UnselectBodyRotateAxis();
  if (SelectedBoneData) SelectedBoneData->Unselect();
  SelectedBoneType = boneType;
  SelectedBoneData = figure.GetSelectedBoneDataOrNull(boneType);
  // The type is already FigureBonePosition here, but without a bone EditingBonePosition does
  // nothing.
  if (!SelectedBoneData) return false;
  SelectedBoneData->Select();
  mCurTouchPos = mBeforeTouchPos = Get3DPosFromMousePosition(SelectedBoneData->Target.get());
  return true;
}

void FigureRoomScene::SelectLightObj(SceneObject* lightObj) {
  // A null object matches no light, and an unknown one leaves the present selection alone.
  const auto light = std::ranges::find_if(
      mListLightObj, [lightObj](const LightInfo& each) { return lightObj && each->ShowingObj == lightObj; });
  if (light == mListLightObj.end()) return;
  SelectedLightObjInfo = *light;
  SelectedLightObjInfo->Select();
  mCurTouchPos = mBeforeTouchPos = Get3DPosFromMousePosition(lightObj);
  SetEditType(eEditType::LightPosition);
}

// Without a selected light the edit type stays too; otherwise the camera goes back to the selected
// figure.
void FigureRoomScene::UnselectLightObj() {
  if (!SelectedLightObjInfo) return;
  SelectedLightObjInfo->Unselect();
  SelectedLightObjInfo->ShowRotAxis(false);
  SelectedLightObjInfo = nullptr;
  SetEditType(eEditType::EditWaiting);
}

// ---- The touch in the room

Vec3 FigureRoomScene::TouchAt(float depth) const {
  const SceneCamera* camera = RoomCamera ? RoomCamera->camera() : nullptr;
  const Vec3 touch = TouchInPixels();
  return camera ? camera->ScreenToWorld(touch.x, touch.y, depth) : Vec3{};
}

Vec3 FigureRoomScene::Get3DPosFromMousePosition(SceneObject* bone) {
  const SceneCamera* camera = RoomCamera ? RoomCamera->camera() : nullptr;
  // The z of a screen point is its depth, so the touch is set into the room as far from the camera
  // as the object is.
  return camera && bone ? TouchAt(camera->ToScreen(bone->World().position).z) : Vec3{};
}

Vec3 FigureRoomScene::GetTouchPos(Vec3& beforeTouchPos, bool updateBeforeTouchPos) {
  const Vec3 touch = RoomCamera ? TouchAt(RoomCamera->distance.z) : Vec3{};
  if (updateBeforeTouchPos) beforeTouchPos = touch;
  return touch;
}

// ---- One step of a drag

// It keeps its distance from the camera.
void FigureRoomScene::MoveWithTouch(SceneObject* object) {
  if (!object) return;
  mCurTouchPos = Get3DPosFromMousePosition(object);
  // Adds the way of the touch instead of jumping to it: what is gripped 0.2 beside its middle
  // stays 0.2 beside it.
  object->SetPosition(object->World().position + mCurTouchPos - mBeforeTouchPos);
  mBeforeTouchPos = mCurTouchPos;
}

// 20 pixels along x and 10 along y make 30 * 0.35 = 10.5 degrees, while 20 and -20 cancel out.
// Call it once a step, since it uses up the way.
float FigureRoomScene::AngleOfTouch() {
  constexpr float kDegreesPerPixel = 0.35f;
  mCurTouchPos = TouchInPixels();
  const Vec3 way = mCurTouchPos - mBeforeTouchPos;
  mBeforeTouchPos = mCurTouchPos;
  return (way.x + way.y) * kDegreesPerPixel;
}

// So high over the floor, whichever part is the lowest.
static void PutAbove(FigureUnit& figure, float height) {
  figure.object().SetPosition(figure.object().World().position + Vec3::Up() * (height - figure.LowestPart()));
}

void FigureRoomScene::EditingPosition() {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return;
  FigureUnit& figure = *SelectedFigureInfo->figure;
  MoveWithTouch(&figure.object());
  // If the drag leaves the lowest part at -0.3, the figure is lifted by 0.3 onto the floor; at 0.5
  // it stays as it is.
  PutAbove(figure, std::max(figure.LowestPart(), 0.0f));
}
void FigureRoomScene::EditingLightPosition() {
  if (SelectedLightObjInfo) MoveWithTouch(SelectedLightObjInfo->ShowingObj.get());
}

void FigureRoomScene::EditingRotation() {
  const RotateAxis* handle =
      SelectedFigureInfo && SelectedFigureInfo->figure ? SelectedFigureInfo->figure->BodyRotateAxis.get() : nullptr;
  if (handle) RotateBody(RotateAxis::AxisOf(handle->CurrentType), AngleOfTouch());
}
void FigureRoomScene::EditingBoneRotation() {
  const RotateAxis* handle = SelectedBoneData ? SelectedBoneData->RotAxis.get() : nullptr;
  if (handle) RotateSelectedBone(RotateAxis::AxisOf(handle->CurrentType), AngleOfTouch());
}
void FigureRoomScene::EditingLightRotation() {
  const RotateAxis* handle = SelectedLightObjInfo ? SelectedLightObjInfo->RotAxis.get() : nullptr;
  if (handle) RotateLightObj(RotateAxis::AxisOf(handle->CurrentType), AngleOfTouch());
}

// The joint above follows: who pulls a knee swings the thigh.
void FigureRoomScene::EditingBonePosition() {
  const auto& joint = SelectedBoneData;
  if (!joint || !joint->Target || !joint->Parent || !joint->Parent->Bone) return;
  SceneObject& above = *joint->Parent->Bone;
  // The depth is that of the handle before it moves, so it has to be read first.
  mCurTouchPos = Get3DPosFromMousePosition(joint->Target.get());
  joint->Target->SetPosition(joint->Target->World().position + mCurTouchPos - mBeforeTouchPos);
  const Vec3 centre = above.World().position;
  // Seen from the joint above, the old and the new touch are two directions, and the turn from one
  // to the other is given to that joint. From x to y, for example, makes 90 degrees about z. The
  // axis is one of the world, so the turn goes on the left.
  const Vec3 from = Normalised(mBeforeTouchPos - centre), to = Normalised(mCurTouchPos - centre);
  const Vec3 axis = Cross(from, to);
  // If both directions are the same there is no axis to turn about, and the joint stays.
  if (axis != Vec3{}) above.SetRotation(AxisAngle(axis, SignedAngle(from, to, axis)) * above.World().rotation);
  mBeforeTouchPos = mCurTouchPos;
}

void FigureRoomScene::RotateBody(Vec3 axis, float angle) {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return;
  FigureUnit& figure = *SelectedFigureInfo->figure;
  // Measured before the turn, which changes which part is the lowest.
  const float height = std::max(figure.LowestPart(), 0.0f);
  Turn(&figure.object(), axis, angle);
  PutAbove(figure, height);  // who lies down lies on the floor, and stands on it again
}
void FigureRoomScene::RotateSelectedBone(Vec3 axis, float angle) {
  if (SelectedBoneData) Turn(SelectedBoneData->Bone.get(), axis, angle);
}
void FigureRoomScene::RotateLightObj(Vec3 axis, float angle) {
  if (SelectedLightObjInfo) Turn(SelectedLightObjInfo->ShowingObj.get(), axis, angle);
}

// Who looks from outside sees no wall, but always the figures.
void FigureRoomScene::LookThroughWalls() const {
  // The near plane goes to 2.6 before the middle of the room, but at least 0.7 before the nearest
  // placed figure. From 5 away that is 2.4; a figure at depth 2 brings it to 1.3. Inside the room,
  // 1 from the middle, the sum is -1.6 and the usual 0.1 holds.
  constexpr float kUsual = 0.1f, kHalfRoom = 2.6f, kReach = 0.7f;
  SceneCamera* camera = RoomCamera ? RoomCamera->camera() : nullptr;
  if (!camera) return;
  const Vec3 eye = camera->object().World().position, forward = camera->object().Forward();
  float near = Dot(forward, -eye) - kHalfRoom;
  for (const FigureInfo& info : ListFigureInfo)
    if (info->data.placement && info->figure)
      near = std::min(near, Dot(forward, info->figure->object().World().position - eye) - kReach);
  camera->nearPlane = std::max(near, kUsual);
}

void FigureRoomScene::OnFrame() {
  Base::OnFrame();
  // Stands before the returns below, as walls must be cut away even when nothing is edited.
  LookThroughWalls();
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (EditType == eEditType::None || !input || input->IsOverUI() || ShownScreen("MessagePopup")) return;
  // Stops the camera from drifting on while something is edited.
  if (RoomCamera && RoomCamera->RigidBody) RoomCamera->RigidBody->velocity = {};
  if (EditType != eEditType::FigureBonePosition) return;
  // Letting go ends the drag without a last step.
  if (input->GetButtonUp(eKeyKind::Select)) return SetEditType(eEditType::EditWaiting);
  EditingBonePosition();
}
