/*
 * Answers the game's questions about input from the state that InputPart works out once a frame,
 * and hands settings and made-up events back to it. Key queries look into sets that ReadInput
 * fills, so asking doesn't use up a press. The Inject functions put their events into the same
 * queue as the devices do, and so follow the same order and waiting. For typing and the cursor,
 * the state is kept even without a window, and SDL is called only with one.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include "engine/input/InputPart.h"

static InputPart& Devices() {
  return InputPart::Current();
}

bool Input::Held(int code) {
  return Devices().held.contains(code);
}
bool Input::WentDown(int code) {
  return Devices().wentDown.contains(code);
}
bool Input::WentUp(int code) {
  return Devices().wentUp.contains(code);
}
bool Input::Struck(int code) {
  return Devices().wentDown.contains(code) || Devices().repeated.contains(code);
}
int Input::NextPress() {
  return Devices().nextPress;
}

void Input::NameKeys(std::function<std::string(int code)> name) {
  Devices().keyNames = std::move(name);
}

std::string Input::KeyName(int code) {
  // The program's own name comes first; an empty answer falls through to the usual names below.
  if (Devices().keyNames)
    if (std::string name = Devices().keyNames(code); !name.empty()) return name;
  struct Named {
    int first;
    std::vector<const char*> names;
  };
  // A name's place in its list is its distance from the first code. Code 274 is one past kUp
  // (273), which gives "Down"; 305 is two past kRightShift (303), which gives "RightControl".
  static const std::vector<Named> special = {
      {Key::kBackspace, {"Backspace", "Tab"}},
      {Key::kReturn, {"Return"}},
      {Key::kEscape, {"Escape"}},
      {Key::kSpace, {"Space"}},
      {Key::kDelete, {"Delete"}},
      {Key::kNumpad0 + 10, {"Num .", "Num /", "Num *", "Num -", "Num +", "Num Enter", "Num ="}},
      {Key::kUp, {"Up", "Down", "Right", "Left", "Insert", "Home", "End", "PageUp", "PageDown"}},
      {Key::kNumLock, {"NumLock", "CapsLock", "ScrollLock"}},
      {Key::kRightShift,
       {"RightShift", "LeftShift", "RightControl", "LeftControl", "RightAlt", "LeftAlt", "RightSystem", "LeftSystem"}}};
  for (const Named& named : special)
    if (code >= named.first && code < named.first + static_cast<int>(named.names.size()))
      return named.names[code - named.first];
  auto numbered = [&](const char* name, int first) { return name + std::to_string(code - first); };
  if (code >= 'a' && code <= 'z') return {static_cast<char>(code - 'a' + 'A')};
  // Space and Delete have their names from the table above, so both ends are left out here.
  if (code > Key::kSpace && code < Key::kDelete) return {static_cast<char>(code)};
  if (code >= Key::kNumpad0 && code < Key::kNumpad0 + 10) return numbered("Num ", Key::kNumpad0);
  // Counted from one below kF1, because these names start at 1: code 283 less 281 gives "F2". The
  // other groups start at 0.
  if (code >= Key::kF1 && code < Key::kF1 + 15) return numbered("F", Key::kF1 - 1);
  if (code >= Key::kMouse && code < Key::kMouse + 7) return numbered("Mouse", Key::kMouse);
  if (code >= Key::kPad && code < Key::kPad + 8) return numbered("Button", Key::kPad);
  return {};
}

const std::vector<Finger>& Input::Fingers() {
  return Devices().fingers;
}
void Input::SetMultiTouch(bool on) {
  Devices().multiTouch = on;
}
bool Input::MultiTouch() {
  return Devices().multiTouch;
}
void Input::TouchByMouse(bool on) {
  Devices().touchByMouse = on;
}
Vec2 Input::MousePosition() {
  return Devices().mouse;
}
bool Input::HasTouchScreen() {
  const std::string_view system = SDL_GetPlatform();
  return system == "Android" || system == "iOS";
}

float Input::Axis(std::string_view name) {
  // An axis enters the map with its first event; until then it reads as 0. The map compares
  // without making a string of the name.
  auto found = Devices().axes.find(name);
  return found == Devices().axes.end() ? 0 : found->second;
}
std::vector<std::string> Input::Gamepads() {
  return Devices().Gamepads();
}

void Input::StartTyping(Rect field) {
  // Set before the window is looked at, so that injected text is taken without a window too.
  Devices().typing = true;
  if (!Engine::Current().settings().window) return;
  const SDL_Rect place{static_cast<int>(field.x), static_cast<int>(field.y), static_cast<int>(field.width),
                       static_cast<int>(field.height)};
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
}
void Input::StopTyping() {
  Devices().typing = false;
  // The unfinished word goes at once, while text already typed stays readable until the next
  // frame.
  Devices().composed.clear();
  if (Engine::Current().settings().window) SDL_StopTextInput();
}
bool Input::Typing() {
  return Devices().typing;
}
const std::string& Input::Typed() {
  return Devices().typed;
}
const std::string& Input::Composed() {
  return Devices().composed;
}

bool Input::CursorVisible() {
  return Devices().cursorVisible;
}
void Input::SetCursorVisible(bool on) {
  Devices().cursorVisible = on;
  if (Engine::Current().settings().window) SDL_ShowCursor(on ? SDL_ENABLE : SDL_DISABLE);
}
bool Input::CursorLocked() {
  return Devices().cursorLocked;
}
void Input::SetCursorLocked(bool on) {
  // While this is on, mouse motion from the device brings movement but no new position.
  Devices().cursorLocked = on;
  if (Engine::Current().settings().window) SDL_SetRelativeMouseMode(on ? SDL_TRUE : SDL_FALSE);
}

// Events made by hand.

using EventKind = InputPart::Event::Kind;

void Input::InjectKey(int code, bool down) {
  // A down and an up injected together are seen in two frames, as a code changes at most once in
  // each.
  Devices().Push(EventKind::Key, [&](auto& event) { event.code = code, event.down = down; });
}
void Input::InjectMouse(Vec2 position) {
  Devices().Push(EventKind::Mouse, [&](auto& event) { event.position = position; });
}
void Input::InjectWheel(float notches) {
  // Given in notches, added to the axis in tenths: 2 notches give 0.2.
  Devices().Push(EventKind::Wheel, [&](auto& event) { event.value = notches; });
}
void Input::InjectTouch(int finger, Finger::Phase phase, Vec2 position) {
  // The number ties the phases together: Began for a finger already down is ignored, and so is a
  // move or an end for one that isn't.
  Devices().Push(EventKind::Finger,
                 [&](auto& event) { event.code = finger, event.phase = phase, event.position = position; });
}
void Input::InjectAxis(std::string_view name, float value) {
  // Replaces the axis' value instead of adding to it, even for the mouse's movement.
  Devices().Push(EventKind::Axis, [&](auto& event) { event.text = name, event.value = value; });
}
void Input::InjectText(std::string_view text) {
  // Lost unless someone is typing when the event is taken.
  Devices().Push(EventKind::Text, [&](auto& event) { event.text = text; });
}
