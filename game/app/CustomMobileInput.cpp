/*
 * Turns the list of fingers into the touch state that BaseCustomInput holds. In each frame finger
 * 0 gives the touch and its drag, and finger 1, if there is one, the second touch and the pinch.
 * The drag is the way from mBeforeTouchPos to mTouchPos, both in pixels, so whatever changes the
 * leading finger or the number of fingers must first set the two equal, or the view would jump.
 */
#include "game/app/CustomMobileInput.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/Utility.h"

REGISTER_CLASS(CustomMobileInput)

using Phase = Finger::Phase;

void CustomMobileInput::Init(bool useCustomCursor) {
  Base::Init(useCustomCursor);
  InputType = eInputType::Touch;
}

static Vec3 OnScreen(Vec2 pixels) {
  return {pixels.x, pixels.y, 0};
}

Vec3 CustomMobileInput::GetTouchPos() const {
  const std::vector<Finger>& fingers = Input::Fingers();
  return OnScreen(fingers.empty() ? Input::MousePosition() : fingers[0].position);
}

bool CustomMobileInput::IsOverUI() const {
  const std::vector<Finger>& fingers = Input::Fingers();
  return std::any_of(fingers.begin(), fingers.end(), [](const Finger& finger) { return IsOverUI(finger.position); }) ||
         IsOverUI(Input::MousePosition());
}

template <class F>
static Finger FirstFinger(F fits) {
  // When none fits, the result is a default Finger; InputController takes a negative id for no
  // finger.
  for (const Finger& finger : Input::Fingers())
    if (fits(finger)) return finger;
  return {};
}
Finger CustomMobileInput::GetTouchByFingerId(int fingerId) const {
  return FirstFinger([&](const Finger& finger) { return finger.id == fingerId; });
}
Finger CustomMobileInput::GetTouchInJoystickArea() const {
  return FirstFinger([](const Finger& finger) { return Utility::IsInJoystickArea(finger.position); });
}
Finger CustomMobileInput::GetTouchOutJoystickArea() const {
  return FirstFinger(
      [](const Finger& finger) { return !Utility::IsInJoystickArea(finger.position) && !IsOverUI(finger.position); });
}

void CustomMobileInput::OnFrame() {
  Base::OnFrame();
  const std::vector<Finger>& fingers = Input::Fingers();
  if (fingers.empty()) return InitTouch();

  const Finger& first = fingers[0];
  IsTouchBegin = first.phase == Phase::Began;
  IsTouchEnd = first.phase == Phase::Ended || first.phase == Phase::Canceled;
  IsTouching = first.phase == Phase::Moved || first.phase == Phase::Stationary;
  mTouchPos = OnScreen(first.position);
  // Without this the distance between two different fingers would count as a drag.
  if (std::exchange(first_, first.id) != first.id) mBeforeTouchPos = mTouchPos;  // the other one was lifted
  if (fingers.size() > 1) {
    const Finger& second = fingers[1];
    if (!IsMultiTouch) mBeforeTouchPos = mTouchPos;  // the second finger drags nothing by landing
    IsMultiTouch = true;
    float before = Length((first.position - first.moved) - (second.position - second.moved));
    float now = Length(first.position - second.position);
    // Spreading the fingers gives a positive Delta: from 200 to 250 pixels in a frame of 0.02
    // seconds, -50 * -0.08 = 4.
    Delta = (before - now) * (Clock::FrameTime() * -4);
    IsSubTouchBegin = Delta == 0 && second.phase == Phase::Began;
    IsSubTouchEnd = second.phase == Phase::Ended || second.phase == Phase::Canceled;
  } else {
    IsMultiTouch = IsSubTouchBegin = IsSubTouchEnd = false;
    Delta = 0;
  }
  Vec3 drag = mTouchPos - mBeforeTouchPos;
  // One finger's drag goes to DeltaPos, that of two to MultiTouchDeltaPos, so at least one of them
  // is zero.
  DeltaPos = IsTouching && !IsMultiTouch ? drag : Vec3();
  MultiTouchDeltaPos = IsMultiTouch ? drag : Vec3();
  mBeforeTouchPos = mTouchPos;
}
