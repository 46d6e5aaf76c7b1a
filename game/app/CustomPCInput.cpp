/*
 * Turns mouse, keyboard and gamepad into the same touch state that fingers give. In each frame
 * OnFrame reads the buttons, lets UpdateCursor place the cursor, and then UpdateDrag derives the
 * drags from the way it went. With the game's own cursor mTouchPos is in interface units from the
 * centre, otherwise in pixels; GetTouchPos returns pixels in both cases. Mouse and gamepad take
 * the cursor from each other in CheckController, and a locked system cursor stops both the
 * gamepad's pointing and the test for being over the interface.
 */
#include "game/app/CustomPCInput.h"

#include <algorithm>

#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Screen.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(CustomPCInput)

// The cursor counts from the centre, in the interface's units: 1280 across, more on wide screens.
static float UnitsPerPixel() {
  const ScreenScaler* scaler = ScreenScaler::Find();
  // Without a scaler 1280 units span the width: on a screen of 1920 pixels one pixel is 0.667
  // units.
  return scaler ? scaler->UnitsPerPixel() : 1280 / static_cast<float>(Screen::Width());
}
static Vec2 Centre() {
  return {static_cast<float>(Screen::Width() / 2), static_cast<float>(Screen::Height() / 2)};
}
static Vec3 ToUnits(Vec2 pixels) {
  // On 1920 by 1080 without a scaler, pixel (1440, 540) lies 480 pixels right of the centre and
  // becomes (320, 0). ToPixels is the inverse.
  Vec2 units = (pixels - Centre()) * UnitsPerPixel();
  return {units.x, units.y, 0};
}
static Vec2 ToPixels(Vec3 units) {
  return Vec2{units.x, units.y} / UnitsPerPixel() + Centre();
}

void CustomPCInput::Init(bool useCustomCursor) {
  Base::Init(useCustomCursor);
  InputType = eInputType::KMGP;
  useGamePad_ = false;
  // Each run begins with the mouse; CheckController goes over to the gamepad once it is touched.
  if (UsedGamePadLast()) SetLastDevice(false);  // in the last run; it may be gone
}

void CustomPCInput::OnStart() {
  SetSensitivity(FSaveData::Instance().GetSensitivity());
  // A missing preference reads as 1, which leaves the axis as it is.
  InverseCameraYAxis = Preferences::GetInt(kUpDown, 1) == 0;
  InverseCameraXAxis = Preferences::GetInt(kRightLeft, 1) == 0;
  if (mUseCustomCursor) MakeCursor();
  beforeMousePos_ = Input::MousePosition();
  mBeforeTouchPos = ToUnits(beforeMousePos_);
  ShowCursor(true);
}

// It belongs to the scene's interface. A scene without one keeps the system's cursor.
void CustomPCInput::MakeCursor() {
  SceneObject* root = Scenes::ObjectNamed("UIRoot");
  if (!root) root = Scenes::ObjectNamed("UI Root");
  if (!root) return;
  ResourceMgr& resources = ResourceMgr::Instance();
  // A repeated call replaces the earlier cursor, so that two never hang in the interface.
  if (cursor_) Remove(cursor_.get());
  cursor_ = resources.Instantiate(resources.LoadResourceFromCache<ObjectTemplate>("Input/CursorObject"));
  if (!cursor_) return;
  cursor_->HangUnder(root, false);
  Utility::InitTransform(*cursor_);
  Utility::SetLayer(cursor_.get(), root->layer, true);
}

void CustomPCInput::UseCustomCursor(bool use) {
  Base::UseCustomCursor(use);
  Input::SetCursorVisible(!use);
  if (cursor_) cursor_->SwitchOn(use);
}

void CustomPCInput::ShowCursor(bool show) {
  // Nothing happens when the cursor is in the wanted state already, so the lock changes only
  // together with the cursor's switch.
  if (!mUseCustomCursor || !cursor_ || cursor_->ownSwitch() == show) return;
  // The cursor comes back where the last frame's UpdateDrag recorded it.
  if (show && useGamePad_) mTouchPos = mBeforeTouchPos;
  Input::SetCursorLocked(!show);
  IsShowCursor = show;
  cursor_->SwitchOn(show);
}

Vec3 CustomPCInput::GetTouchPos() const {
  Vec2 pixels = mUseCustomCursor && cursor_ ? ToPixels(mTouchPos) : Input::MousePosition();
  return {pixels.x, pixels.y, 0};
}

bool CustomPCInput::IsOverUI() const {
  Vec3 position = GetTouchPos();
  // While the system's cursor is locked the pointer aims at the world, whatever widget lies under
  // its position.
  return !Input::CursorLocked() && IsOverUI(Vec2{position.x, position.y});
}

void CustomPCInput::OnFrame() {
  Base::OnFrame();
  IsTouchBegin = GetButtonDown(eKeyKind::Select);
  IsTouchEnd = GetButtonUp(eKeyKind::Select);
  IsTouching = GetButton(eKeyKind::Select);
  IsSubTouchBegin = GetButtonDown(eKeyKind::MouseRight);
  IsSubTouchEnd = GetButtonUp(eKeyKind::MouseRight);
  IsMultiTouch = IsTouching && GetButton(eKeyKind::MouseRight);
  // UpdateDrag subtracts mBeforeTouchPos from mTouchPos, so the position must be settled before it
  // runs.
  if (!UpdateCursor()) mTouchPos = {Input::MousePosition().x, Input::MousePosition().y, 0};
  UpdateDrag();
}

// False when the system's cursor is the one that counts.
bool CustomPCInput::UpdateCursor() {
  if (!mUseCustomCursor || !cursor_) return false;
  // mTouchPos stays as it was, so the cursor adds nothing to the drag; changes of device wait as
  // well.
  if (LockCursor) return true;
  if (Input::CursorVisible()) Input::SetCursorVisible(false);
  // This may change useGamePad_ and mTouchPos, so it goes before the branch that depends on them.
  CheckController();
  if (!useGamePad_) {
    mTouchPos = ToUnits(Input::MousePosition());
  } else if (!Input::CursorLocked()) {  // the heroine who walks must not take it into a corner
    const float speed = 1.8f * Sensitivity;
    // Half the screen in units: 640 by 360 on 1920 by 1080 without a scaler. The clamps keep the
    // cursor within it.
    const Vec2 edge = Centre() * UnitsPerPixel();
    mTouchPos.x = std::clamp(mTouchPos.x + WayOf(GetXAxis(true)) * speed, -edge.x, edge.x);
    mTouchPos.y = std::clamp(mTouchPos.y + WayOf(GetYAxis(true)) * speed, -edge.y, edge.y);
  }
  PointWithGamePad();
  mTouchPos.z = -150;
  cursor_->SetLocalPosition(mTouchPos);
  // Recorded after CheckController, which compares the mouse with its place in the frame before.
  beforeMousePos_ = Input::MousePosition();
  return true;
}

// The interface knows the mouse by itself.
void CustomPCInput::PointWithGamePad() const {
  constexpr int kPointer = -2;
  const sKeyMapping* select = GetKeyMapping(eKeyKind::Select);
  Interface& widgets = Interface::Current();
  // Withdraws the gamepad's pointer, so that no widget stays pressed or marked by it once the
  // mouse takes over or the cursor is locked.
  if (!useGamePad_ || !select || Input::CursorLocked()) return widgets.Cancel(kPointer);
  const Vec2 pixels = ToPixels(mTouchPos);
  widgets.Move(pixels, kPointer);
  if (Input::WentDown(select->GetGamePadKey())) widgets.Press(pixels, kPointer);
  if (Input::WentUp(select->GetGamePadKey())) widgets.Release(pixels, kPointer);
}

static bool TouchesGamePad() {
  // Relies on the codes from kPadA to kPadMenu being consecutive.
  for (int button = Key::kPadA; button <= Key::kPadMenu; ++button)
    if (Input::WentDown(button)) return true;
  constexpr const char* kAxes[] = {"GamePad L XAxis", "GamePad L YAxis", "GamePad R XAxis",   "GamePad R YAxis",
                                   "GamePad D XAxis", "GamePad D YAxis", "GamePad L Trigger", "GamePad R Trigger"};
  return std::ranges::any_of(kAxes, [](const char* axis) { return Input::Axis(axis) != 0; });
}

// Whichever device is touched takes the cursor, and the buttons show its keys. A locked mouse tells only its movement.
void CustomPCInput::CheckController() {
  Vec2 mouse = Input::MousePosition();
  if (useGamePad_) {
    // The position must differ by at least 0.1 pixels from the last frame's, so a resting mouse
    // doesn't take the cursor back. The axes catch the movement of a locked one.
    const bool moved =
        Length(mouse - beforeMousePos_) >= 0.1f || Input::Axis("MouseX") != 0 || Input::Axis("MouseY") != 0;
    if (!moved && Input::NextPress() == Key::kNone) return;
  } else {
    if (!TouchesGamePad()) return;
    // The mouse may be outside the window when the gamepad takes over; the cursor still starts on
    // the screen.
    mouse.x = std::clamp(mouse.x, 0.0f, static_cast<float>(Screen::Width()));
    mouse.y = std::clamp(mouse.y, 0.0f, static_cast<float>(Screen::Height()));
  }
  mTouchPos = ToUnits(mouse);
  SwitchTo(!useGamePad_);
}

void CustomPCInput::SwitchTo(bool gamePad) {
  useGamePad_ = gamePad;
  SetLastDevice(gamePad);
  // Called last, so that a listener that asks UseGamePad gets the new device.
  if (OnKeyMappingCallBack) OnKeyMappingCallBack();
}

void CustomPCInput::UpdateDrag() {
  const float triggers = Input::Axis("GamePad L Trigger") + Input::Axis("GamePad R Trigger");
  Delta = (Input::Axis("Mouse ScrollWheel") + WayOf(triggers)) * Sensitivity;
  Vec3 stick = Vec3{WayOf(GetRStickXAxis()), -WayOf(GetRStickYAxis()), 0} * Sensitivity;
  Vec3 pad = Vec3{WayOf(GetDPadXAxis()), -WayOf(GetDPadYAxis()), 0} * Sensitivity;
  Vec3 drag = mTouchPos - mBeforeTouchPos;

  // The directional pad and two contacts win over the right stick and one.
  bool two = IsMultiTouch || pad != Vec3();
  bool one = !two && (IsTouching || stick != Vec3());
  // Moving the mouse alone drags nothing: it takes a held button or a deflected stick. With the
  // directional pad pressed as well, DeltaPos is zero and MultiTouchDeltaPos gets drag + pad.
  DeltaPos = one ? drag + stick : Vec3();
  MultiTouchDeltaPos = two ? drag + pad : Vec3();
  // Recorded even when nothing drags, so that a later press doesn't count the way the cursor went
  // before it.
  mBeforeTouchPos = mTouchPos;
}
