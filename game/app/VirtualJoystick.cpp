/*
 * Turns a touch into a thumb position and a direction, anew on each frame. Without input, camera
 * or touch OnFrame resets the stick. A contact steers only if it began inside the area, and
 * MoveThumb then derives direction_ from where the thumb ended up, which dir() turns into a world
 * direction.
 */
#include "game/app/VirtualJoystick.h"

#include <cmath>

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Utility.h"

REGISTER_CLASS(VirtualJoystick)

void VirtualJoystick::Init() {
  sprBg->object().SetLocalPosition({});
  sprThumb->object().SetLocalPosition({});
  direction_ = {};
  steers_ = false;
}

Vec3 VirtualJoystick::dir() const {
  return Utility::Get3DDirFrom2DDir({direction_.x, direction_.y}, true);
}

void VirtualJoystick::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  const LayerCamera* camera = LayerCamera::Main();
  if (!input || !camera || input->IsNoTouch()) return Init();
  Vec3 position = input->GetTouchPos();
  Vec2 pixels{position.x, position.y};
  if (!Utility::IsInJoystickArea(pixels)) return;
  // Init clears steers_, so it must come before the line that sets it.
  if (input->IsTouchBegin || input->IsTouchEnd) Init();
  if (input->IsTouchBegin) steers_ = true;
  if (steers_) MoveThumb(camera->ScreenToWorld(position.x, position.y, 0));
}

void VirtualJoystick::MoveThumb(Vec3 touch) {
  // The thumb follows the finger up to the rim.
  Vec3 centre = object().World().position;
  Vec3 way = touch - centre;
  float angle = std::atan2(way.y, way.x);
  Vec2 rim = Vec2{std::cos(angle), std::sin(angle)} * MAX_THUMB_RADIUS;
  // Each axis takes the shorter of finger and rim: (0.3, 0.4) has its rim at (0.15, 0.2) and stops
  // there, while (0.06, 0.08) stays.
  Vec3 thumb{std::abs(way.x) < std::abs(rim.x) ? way.x : rim.x, std::abs(way.y) < std::abs(rim.y) ? way.y : rim.y, 0};
  sprThumb->object().SetPosition(centre + thumb);
  sprThumb->colour.a = centre + thumb == Vec3() ? 0.4f : 0.8f;

  Vec3 shift = sprThumb->object().local().position - sprBg->object().local().position;
  direction_ = shift / MAX_THUMB_RADIUS;
  if (Length(direction_) <= MIN_MOVE_DISTANCE) direction_ = {};
}
