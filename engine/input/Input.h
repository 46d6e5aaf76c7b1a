#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

// Codes of keys and buttons. They are stored in preferences and never change. Printable keys have the code of their
// lower-case character.
namespace Key {
constexpr int kNone = 0, kBackspace = 8, kTab = 9, kReturn = 13, kEscape = 27, kSpace = 32, kDelete = 127;
constexpr int kNumpad0 = 256, kUp = 273, kDown = 274, kRight = 275, kLeft = 276, kInsert = 277, kHome = 278, kEnd = 279,
              kPageUp = 280, kPageDown = 281, kF1 = 282;
constexpr int kNumLock = 300, kRightShift = 303, kLeftShift = 304, kRightControl = 305, kLeftControl = 306,
              kRightAlt = 307, kLeftAlt = 308;
constexpr int kMouse = 323;  // the left button; 324 the right one, 325 the middle one, up to 329
constexpr int kPad = 350;    // the first gamepad's buttons
constexpr int kPadA = kPad, kPadB = kPad + 1, kPadX = kPad + 2, kPadY = kPad + 3, kPadLB = kPad + 4, kPadRB = kPad + 5,
              kPadView = kPad + 6, kPadMenu = kPad + 7;
}  // namespace Key

struct Finger {
  enum class Phase : std::uint8_t { Began, Moved, Stationary, Ended, Canceled };
  int id = -1;  // the same while it is down
  Vec2 position;
  Vec2 moved;  // since the last frame
  Phase phase = Phase::Began;
};

// What keys, pointer and gamepads did up to this frame. Edges hold for the whole frame. Positions are pixels of the
// screen's present resolution, from its lower left corner.
namespace Input {
bool Held(int code);
bool WentDown(int code);
bool WentUp(int code);
bool Struck(int code);                                     // went down, or is held and repeats, as text fields want it
std::string KeyName(int code);                             // for hints; empty for none
void NameKeys(std::function<std::string(int code)> name);  // in the player's language; empty leaves the usual name
int NextPress();  // the key or mouse button that went down in this frame, else none

// The first finger works the left mouse button and the mouse position too.
const std::vector<Finger>& Fingers();  // in the order they began
void SetMultiTouch(bool on);           // off: only the first finger counts
bool MultiTouch();
void TouchByMouse(bool on);  // the left mouse button is a finger too; off at the start
Vec2 MousePosition();
bool HasTouchScreen();  // on phones: no mouse besides the fingers

// "GamePad L XAxis", "GamePad L YAxis", "GamePad R XAxis", "GamePad R YAxis", "GamePad D XAxis", "GamePad D YAxis",
// "GamePad L Trigger" (0 to -1), "GamePad R Trigger", "MouseX", "MouseY" (movement of this frame), "Mouse ScrollWheel".
float Axis(std::string_view name);
constexpr float kWheelNotch = 0.1f;  // on its axis
std::vector<std::string> Gamepads();

// Text typed in this frame, for the text field that asked for it.
void StartTyping(Rect field = {});  // where it lies on screen, for the system's word list
void StopTyping();
bool Typing();
const std::string& Typed();
const std::string& Composed();  // what the system's word list is still about to become

bool CursorVisible();
void SetCursorVisible(bool on);
bool CursorLocked();
void SetCursorLocked(bool on);  // held in place: only its movement is told

// As if the machine had sent it; it counts from the next frame on.
void InjectKey(int code, bool down);
void InjectMouse(Vec2 position);
void InjectWheel(float notches);
void InjectTouch(int finger, Finger::Phase phase, Vec2 position);
void InjectAxis(std::string_view name, float value);  // stays until changed; those of the mouse for one frame
void InjectText(std::string_view text);
}  // namespace Input
