/*
 * Turns the queue of waiting events into the state that the game sees for one frame. ReadInput
 * first clears what held for the last frame only, drops stale clicks and lets the devices add
 * their events. Then it takes events from the front until one refuses; that one and those behind
 * it stay for the next frame, which keeps their order. Fingers and the left mouse button can work
 * each other, and SetKey ends the circle by ignoring a state that is already there.
 */
#include "engine/input/InputPart.h"

#include <algorithm>

REGISTER_ENGINE_PART(InputPart, Input)

namespace {

constexpr float kMouseAxis = 0.05f;    // for each pixel
constexpr double kLongestWait = 0.25;  // seconds: behind that, the player has long seen something else

bool IsMomentary(std::string_view axis) {
  return axis == "MouseX" || axis == "MouseY" || axis == "Mouse ScrollWheel";
}

// The mouse or a finger goes down or up.
bool IsPointer(const InputPart::Event& event, bool down) {
  if (event.kind == InputPart::Event::Kind::Key)
    return event.code >= Key::kMouse && event.code < Key::kPad && event.down == down;
  if (event.kind != InputPart::Event::Kind::Finger) return false;
  return down ? event.phase == Finger::Phase::Began
              : event.phase == Finger::Phase::Ended || event.phase == Finger::Phase::Canceled;
}

}  // namespace

// Each press takes two frames. On a slow machine, impatient clicks would go on working for minutes.
void InputPart::DropLatePresses() {
  for (std::size_t i = 0; i < waiting_.size();) {
    const Event press = waiting_[i];
    // Looks for the release that belongs to this press: of the same kind, with the same button or
    // finger.
    const auto end = std::find_if(waiting_.begin() + static_cast<std::ptrdiff_t>(i), waiting_.end(), [&](auto& event) {
      return IsPointer(event, false) && event.kind == press.kind && event.code == press.code;
    });
    // A press without a waiting release stays, however old, since the button may still be down.
    // With one, a press from 0.3 seconds ago goes and one from 0.2 seconds ago stays.
    if (!IsPointer(press, true) || end == waiting_.end() || Clock::RealTime() - press.since <= kLongestWait) {
      ++i;
      continue;
    }
    // The release lies behind the press, so erasing it first leaves index i valid. The next event
    // then moves to i, which is why i doesn't advance.
    waiting_.erase(end);
    waiting_.erase(waiting_.begin() + static_cast<std::ptrdiff_t>(i));
  }
}

void InputPart::ReadInput() {
  wentDown.clear();
  wentUp.clear();
  repeated.clear();
  letGo = false;
  nextPress = Key::kNone;
  typed.clear();
  // Mouse movement and wheel are summed up within a frame and must start at zero. Sticks and
  // triggers keep their value until a new one comes.
  for (auto& [name, value] : axes)
    if (IsMomentary(name)) value = 0;
  // An ended finger stays listed for the frame in which it ended, and goes here.
  std::erase_if(fingers, [](const Finger& finger) {
    return finger.phase == Finger::Phase::Ended || finger.phase == Finger::Phase::Canceled;
  });
  for (Finger& finger : fingers) {
    finger.phase = Finger::Phase::Stationary;
    finger.moved = {};
  }

  DropLatePresses();
  // Without a window there is no machine, and only injected events arrive.
  if (machine_) ReadMachine();
  while (!waiting_.empty() && Take(waiting_.front())) waiting_.pop_front();
}

bool InputPart::SetKey(int code, bool down) {
  // Nothing to change counts as done, such as the release of a key that LetGo has already freed.
  if (code == Key::kNone || held.contains(code) == down) return true;
  // If down and up come together, the up is refused here and taken in the next frame, once the
  // sets are cleared.
  if (wentDown.contains(code) || wentUp.contains(code)) return false;
  if (down) {
    held.insert(code);
    wentDown.insert(code);
    if (nextPress == Key::kNone && code < Key::kPad) nextPress = code;
  } else {
    held.erase(code);
    wentUp.insert(code);
  }
  return true;
}

bool InputPart::Take(const Event& event) {
  // The made finger keeps the number 0 from press to release, so its phases find each other.
  auto touch = [&](Finger::Phase phase) {
    Event finger;
    finger.phase = phase;
    finger.position = mouse;
    TakeFinger(finger);
  };
  switch (event.kind) {
    case Event::Kind::Key:
      if (!SetKey(event.code, event.down)) return false;
      if (event.code == Key::kMouse && touchByMouse) touch(event.down ? Finger::Phase::Began : Finger::Phase::Ended);
      return true;
    case Event::Kind::LetGo:
      // A key that went down in this frame must first be seen as held.
      if (!wentDown.empty()) return false;
      wentUp.merge(std::exchange(held, {}));
      letGo = true;
      return true;
    case Event::Kind::Repeat:
      repeated.insert(event.code);
      return true;
    case Event::Kind::Mouse:
      if (wentDown.contains(Key::kMouse) || wentUp.contains(Key::kMouse)) return false;  // a click counts where it was
      mouse = event.position;
      if (touchByMouse && held.contains(Key::kMouse)) touch(Finger::Phase::Moved);
      return true;
    case Event::Kind::MouseBy:
      axes["MouseX"] += event.position.x * kMouseAxis;
      axes["MouseY"] += event.position.y * kMouseAxis;
      return true;
    case Event::Kind::Wheel:
      axes["Mouse ScrollWheel"] += event.value * Input::kWheelNotch;
      return true;
    case Event::Kind::Axis:
      axes[event.text] = event.value;
      return true;
    case Event::Kind::Text:
      if (typing) typed += event.text;
      composed.clear();
      return true;
    case Event::Kind::Composed:
      composed = event.text;
      return true;
    case Event::Kind::Finger:
      return TakeFinger(event);
  }
  return true;
}

// The finger that has been down longest works the mouse.
bool InputPart::TakeFinger(const Event& event) {
  const bool ends = event.phase == Finger::Phase::Ended || event.phase == Finger::Phase::Canceled;
  auto finger = std::find_if(fingers.begin(), fingers.end(), [&](auto& one) { return one.id == event.code; });

  if (event.phase == Finger::Phase::Began) {
    // A new finger waits until the ended one has left the list; otherwise it would come second and
    // not press the mouse button.
    for (const Finger& one : fingers)
      if (one.phase == Finger::Phase::Ended || one.phase == Finger::Phase::Canceled) return false;
    if (finger != fingers.end()) return true;
    if (!multiTouch && !fingers.empty()) return true;
    fingers.push_back({event.code, event.position, {}, Finger::Phase::Began});
    if (fingers.size() > 1) return true;
    mouse = event.position;
    return SetKey(Key::kMouse, true);
  }
  if (finger == fingers.end()) return true;
  if (finger->phase == Finger::Phase::Began) return false;  // seen for a frame at least, and where it landed
  // Several moves in one frame add up, here and in the position.
  finger->moved += event.position - finger->position;
  finger->position = event.position;
  finger->phase = ends ? event.phase : Finger::Phase::Moved;
  if (finger != fingers.begin()) return true;
  mouse = event.position;
  // The next oldest finger then moves the mouse but doesn't press the button again: only one that
  // begins alone does that.
  if (ends) SetKey(Key::kMouse, false);
  return true;
}
