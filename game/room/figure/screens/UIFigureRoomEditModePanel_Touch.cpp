/*
 * Turns touches, sliders and keys into changes of what is selected in the room. OnFrame either
 * goes on with a drag or lets a new press pick something, and the room's EditType tells which of
 * the two it is. Picking a handle, joint, figure or light changes the room's selection, which
 * ShowHandle and Turn then read. The sliders and the handle take turns: when one is in view, the
 * other is hidden.
 */
#include "engine/physics/Physics.h"
#include "engine/render/SceneLight.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Layers.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/RoomLight.h"
#include "game/room/figure/RotateAxis.h"
#include "game/room/figure/screens/UIFigureRoomEditModePanel.h"

using eEditType = FigureRoomScene::eEditType;

static void Drag(FigureRoomScene& room) {
  // The mode is read afresh here, so a drag that OnFrame has just ended falls to the default and
  // moves nothing more.
  switch (room.EditType) {
    case eEditType::FigurePosition:
      return room.EditingPosition();
    case eEditType::FigureRotation:
      return room.EditingRotation();
    case eEditType::FigureBonePosition:
      return room.EditingBonePosition();
    case eEditType::FigureBoneRotation:
      return room.EditingBoneRotation();
    case eEditType::LightPosition:
      return room.EditingLightPosition();
    case eEditType::LightRotation:
      return room.EditingLightRotation();
    default:
      return;
  }
}

void UIFigureRoomEditModePanel::OnFrame() {
  Base::OnFrame();
  FigureRoomScene* room = FigureRoomScene::Current();
  BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!room || !input || bClose() || room->EditType == eEditType::None) return;
  // Read before the release is handled, so the frame that ends a drag can't also pick something
  // new.
  const bool drags = room->EditType != eEditType::EditWaiting;
  if (drags && !input->GetButton(eKeyKind::Select)) room->SetEditType(eEditType::EditWaiting);  // also over a button
  // A release was dealt with above, so a drag ends even over the UI; dragging, picking and the
  // keys stop here.
  if (input->IsOverUI()) return;
  if (drags)
    Drag(*room);
  else if (input->GetButtonDown(eKeyKind::Select))
    Pick(*room);
  TurnByKeys(*input);
}

// ---- What a touch takes hold of

void UIFigureRoomEditModePanel::Pick(FigureRoomScene& room) {
  // The layers are asked in turn: a handle or joint mark wins over a figure, and a figure over a
  // light. The animation list closes only if neither of the first two was hit.
  if (const RayHit hit = room.Touched(eLayer::Pick)) return PickHandle(room, hit.object());
  if (const RayHit hit = room.Touched(eLayer::Figure)) return PickFigure(room, hit.object());
  HideAnimations();
  if (const RayHit hit = room.Touched(eLayer::HitBox)) PickLight(room, hit.object());
}

void UIFigureRoomEditModePanel::PickHandle(FigureRoomScene& room, SceneObject& touched) {
  room.UnselectLightObj();
  if (auto* handle = touched.Above<RotateAxis>()) {
    // The handle's name tells whether it turns the whole figure or the selected joint or part.
    const bool ofBody = handle->object().name.find("_Body") != std::string::npos;
    return ofBody ? room.SelectFigureRotAxis(handle, &touched) : room.SelectRotAxis(handle, &touched);
  }
  // Without an underscore, npos + 1 wraps to 0, which the next line refuses. In the example the
  // underscore is at 12, so the bone's name starts at 13 and reads "Bip001 Neck".
  const std::size_t bone = touched.name.find('_') + 1;  // "SelectObject_Bip001 Neck"
  if (bone == 0 || !room.SelectedFigureInfo || !room.SelectedFigureInfo->figure) return;
  const auto joint = room.SelectedFigureInfo->figure->FindBoneTypeByName(touched.name.substr(bone));
  // Kept from before SelectBone, so that touching the same joint again leaves the sliders where
  // they are, while another joint sets them to the middle.
  const auto before = room.SelectedBoneType;
  if (joint != FigureUnit::eEditableBoneType::None && room.SelectBone(joint)) ShowRotateSlideBar(joint != before);
}

void UIFigureRoomEditModePanel::PickFigure(FigureRoomScene& room, const SceneObject& touched) {
  room.UnselectLightObj();
  const auto info = room.GetPickingFigureInfo();
  if (!info || !touched.Above<FigureUnit>()) return;
  if (info == room.SelectedFigureInfo) {
    // Read before SelectFigure changes the selection. Going from a joint to the whole figure
    // resets the sliders; touching a figure already held as a whole doesn't.
    const bool wasBone = room.SelectedBoneData != nullptr;
    room.SelectFigure();
    return ShowRotateSlideBar(wasBone);
  }
  // Another figure was touched. The present one is saved before SetEditMode takes up the new one;
  // InitComponent and Renewal then load the tabs, sliders and costume state of the new one.
  room.SaveFigureData();
  room.SetEditMode(info->data);
  room.ShowPlacedUnselectFigure(true);
  InitComponent();
  Renewal(true);
}

void UIFigureRoomEditModePanel::PickLight(FigureRoomScene& room, SceneObject& touched) {
  if (auto* handle = touched.Above<RotateAxis>()) return room.SelectLightRotAxis(handle, &touched);
  const SceneLight* light = touched.Above<SceneLight>();
  if (!light) return;
  // What was held until now is let go before the light is taken: the joint if there is one,
  // otherwise whatever is selected on the figure.
  if (room.SelectedBoneData)
    room.SelectedBoneData->Unselect();
  else if (room.SelectedFigureInfo && room.SelectedFigureInfo->figure)
    room.SelectedFigureInfo->figure->UnselectAll();
  room.SelectLightObj(&light->object());
  ShowRotateSlideBar(true);
}

// ---- Turning it: by sliders, or by its handle in the room

void UIFigureRoomEditModePanel::ShowHandle(bool show) {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room) return;
  // One thing is served, in the order light, joint, whole figure, as in Turn. A joint's handle is
  // put away with Select() rather than Unselect(), so the joint remains the one being edited.
  if (room->SelectedLightObjInfo) return room->SelectedLightObjInfo->ShowRotAxis(show);
  if (const auto& bone = room->SelectedBoneData) return show ? bone->SelectRotAxis() : bone->Select();
  if (!room->SelectedFigureInfo || !room->SelectedFigureInfo->figure) return;
  FigureUnit& figure = *room->SelectedFigureInfo->figure;
  show ? figure.SelectBodyRotateAxis() : figure.UnselectBodyRotateAxis();
}

void UIFigureRoomEditModePanel::ShowRotateSlideBar(bool reset) {
  constexpr float kMiddle = 0.5f;
  for (ValueBar* slider : {SliderXRotate.get(), SliderYRotate.get(), SliderZRotate.get()}) {
    if (!reset || !slider) continue;
    // The remembered values are set before SetValue. If that call reaches Turn, the difference is
    // 0 and the reset doesn't turn anything.
    for (float& before : mBeforeSliderValue) before = kMiddle;
    slider->SetValue(kMiddle);
  }
  SlideIn(true);
}

void UIFigureRoomEditModePanel::OnBtnOpenSlider() {
  SlideIn(!mbOpenSlider);
}

void UIFigureRoomEditModePanel::SlideIn(bool in) {
  mbOpenSlider = in;
  in ? TweenPositionSlider->Run() : TweenPositionSlider->RunBack();
  ShowHandle(!in);
}

// A whole way of a slider is a whole turn. What is turned as a whole leans back and forth by the first one; joints and
// lights look to the sides.
void UIFigureRoomEditModePanel::Turn(int slider) {
  struct Way {
    Vec3 ofBody, ofPart;
    float degrees;
  };
  // Moving the first slider from 0.5 to 0.75 gives 0.25 * 360 = 90 degrees, about Right for a
  // whole figure and about Up for a joint or light. The second one turns the other way: the same
  // move gives -90.
  static const Way kWays[] = {
      {Vec3::Right(), Vec3::Up(), 360}, {Vec3::Up(), Vec3::Right(), -360}, {Vec3::Forward(), Vec3::Forward(), 360}};
  const ValueBar* bars[] = {SliderXRotate.get(), SliderYRotate.get(), SliderZRotate.get()};
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room) return;
  // The new value is remembered even if nothing gets turned, so the next call starts from where
  // the slider is now.
  const float before = std::exchange(mBeforeSliderValue[slider], bars[slider]->value());
  const float angle = (bars[slider]->value() - before) * kWays[slider].degrees;
  if (angle == 0) return;
  if (room->SelectedLightObjInfo) return room->RotateLightObj(kWays[slider].ofPart, angle);
  if (room->SelectedBoneData) return room->RotateSelectedBone(kWays[slider].ofPart, angle);
  room->RotateBody(kWays[slider].ofBody, angle);
}

void UIFigureRoomEditModePanel::Step(int slider, float steps) {
  ValueBar* bars[] = {SliderXRotate.get(), SliderYRotate.get(), SliderZRotate.get()};
  // Only the slider is moved here; the turning follows through its change, with Turn working out
  // the angle from the difference.
  if (bars[slider]) bars[slider]->SetValue(bars[slider]->value() + steps * SLIDER_VALUE_INTERVAL_BY_BTN);
}

void UIFigureRoomEditModePanel::TurnByKeys(BaseCustomInput& input) {
  const float way = input.GetYAxis();
  // Let go on each call and locked again below only while a key and the axis are used together, so
  // releasing either one frees the cursor.
  input.LockCursor = false;
  if (way == 0) return;
  constexpr eKeyKind kKeys[] = {eKeyKind::FigureRotX, eKeyKind::FigureRotY, eKeyKind::FigureRotZ};
  for (int slider = 0; slider < 3; ++slider) {
    if (!input.GetButton(kKeys[slider])) continue;
    input.LockCursor = true;
    // Only the direction of the axis counts, not its size: each frame is one step of 0.01,
    // backwards for a positive way. The return lets the first held key win, in the order X, Y, Z.
    return Step(slider, way > 0 ? -1 : 1);
  }
}
