/*
 * Translates SDL's events into InputPart's own, with the game's key codes, axis names and pixels.
 * ReadMachine empties SDL's queue through Machine::Take, which picks a helper by the event's type.
 * Keys, pointer, touches, text and gamepads go into the waiting queue and change nothing until
 * InputPart takes them; going to the background, resizing and closing act at once. Of the gamepads
 * only the first in the list is heard, and a press or a firm push on another moves that one to the
 * front.
 */
#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/input/InputPart.h"
#include "engine/render/Window.h"
#include "engine/services/Application.h"

// What the machine's devices report, in the codes and axes of the game.

namespace {

// Special keys in the order of their codes, where they follow each other on both sides.
struct KeyRange {
  int first;
  std::vector<SDL_Keycode> keys;
};
const std::vector<KeyRange>& SpecialKeys() {
  // A key's code is the range's first plus its place in the list: SDLK_DOWN gives 273 + 1 = 274,
  // and SDLK_RSHIFT gives 300 + 3 = 303. A key put in between would shift the codes behind it,
  // which are stored in preferences and named by the same places in Input::KeyName.
  static const std::vector<KeyRange> ranges = {
      {Key::kNumpad0,
       {SDLK_KP_0, SDLK_KP_1, SDLK_KP_2, SDLK_KP_3, SDLK_KP_4, SDLK_KP_5, SDLK_KP_6, SDLK_KP_7, SDLK_KP_8, SDLK_KP_9,
        SDLK_KP_PERIOD, SDLK_KP_DIVIDE, SDLK_KP_MULTIPLY, SDLK_KP_MINUS, SDLK_KP_PLUS, SDLK_KP_ENTER, SDLK_KP_EQUALS}},
      {Key::kUp,
       {SDLK_UP, SDLK_DOWN, SDLK_RIGHT, SDLK_LEFT, SDLK_INSERT, SDLK_HOME, SDLK_END, SDLK_PAGEUP, SDLK_PAGEDOWN}},
      {Key::kF1,
       {SDLK_F1, SDLK_F2, SDLK_F3, SDLK_F4, SDLK_F5, SDLK_F6, SDLK_F7, SDLK_F8, SDLK_F9, SDLK_F10, SDLK_F11, SDLK_F12,
        SDLK_F13, SDLK_F14, SDLK_F15}},
      {Key::kNumLock,
       {SDLK_NUMLOCKCLEAR, SDLK_CAPSLOCK, SDLK_SCROLLLOCK, SDLK_RSHIFT, SDLK_LSHIFT, SDLK_RCTRL, SDLK_LCTRL, SDLK_RALT,
        SDLK_LALT, SDLK_RGUI, SDLK_LGUI}}};
  return ranges;
}

int CodeOf(SDL_Keycode key) {
  if (key == SDLK_AC_BACK) return Key::kEscape;  // of a phone
  // SDL uses the character itself as the code of such keys, as the game does; Backspace, Tab,
  // Return, Escape and Delete agree too. A key beyond that and outside the ranges becomes kNone,
  // which SetKey ignores.
  if (key > 0 && key <= 127) return key;
  for (const KeyRange& range : SpecialKeys())
    for (std::size_t i = 0; i < range.keys.size(); ++i)
      if (range.keys[i] == key) return range.first + static_cast<int>(i);
  return Key::kNone;
}

int CodeOfMouse(int button) {
  // SDL counts left, middle, right, but the game left, right, middle, so these can't be worked out
  // from the number. Further buttons can: 4 gives 323 + 3 = 326, and 7 gives 329.
  switch (button) {
    case SDL_BUTTON_LEFT:
      return Key::kMouse;
    case SDL_BUTTON_RIGHT:
      return Key::kMouse + 1;
    case SDL_BUTTON_MIDDLE:
      return Key::kMouse + 2;
    default:
      return button > 3 && button <= 7 ? Key::kMouse + button - 1 : Key::kNone;
  }
}

int CodeOfPad(int button) {
  // The order is that of the codes from kPad on, so SDL_CONTROLLER_BUTTON_BACK in seventh place
  // gives 356, kPadView. Buttons not listed become kNone.
  constexpr int kButtons[] = {SDL_CONTROLLER_BUTTON_A,
                              SDL_CONTROLLER_BUTTON_B,
                              SDL_CONTROLLER_BUTTON_X,
                              SDL_CONTROLLER_BUTTON_Y,
                              SDL_CONTROLLER_BUTTON_LEFTSHOULDER,
                              SDL_CONTROLLER_BUTTON_RIGHTSHOULDER,
                              SDL_CONTROLLER_BUTTON_BACK,
                              SDL_CONTROLLER_BUTTON_START};
  const auto* found = std::find(std::begin(kButtons), std::end(kButtons), button);
  return found == std::end(kButtons) ? Key::kNone : Key::kPad + static_cast<int>(found - kButtons);
}

float WithoutDeadZone(Sint16 raw, float zone = 0.2f) {
  // The lowest raw value, -32768, would come out just below -1 without the clamp.
  const float value = std::clamp(static_cast<float>(raw) / 32767, -1.0f, 1.0f);
  // What is left beyond the dead zone is stretched to the full range, so that the value starts
  // from 0 at its edge instead of jumping to 0.2. Half way out gives (0.5 - 0.2) / 0.8 = 0.375.
  return std::abs(value) <= zone ? 0 : std::copysign((std::abs(value) - zone) / (1 - zone), value);
}

// From the window's positions, y down, to the resolution's pixels, y up.
Vec2 ToPixels(float x, float y) {
  const Vec2 window = Window::Current().windowSize();
  // With a window of 800 by 600 and a resolution of 1600 by 1200, the window's lowest row, 599,
  // gives 0 and its top row gives 599 * 2 = 1198.
  return {x * static_cast<float>(Screen::Width()) / window.x,
          (window.y - 1 - y) * static_cast<float>(Screen::Height()) / window.y};
}

}  // namespace

struct InputPart::Machine {
  // Gamepads that are already plugged in are reported by SDL as added, so the list can start
  // empty.
  explicit Machine(InputPart& part) : input(part) { SDL_InitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER); }
  ~Machine() {
    // The pads must be closed while SDL's controller system still runs.
    for (SDL_GameController* pad : pads) SDL_GameControllerClose(pad);
    SDL_QuitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER);
  }

  void Take(const SDL_Event& event);
  void TakeWindow(int event);
  void TakeMotion(const SDL_MouseMotionEvent& motion);
  void TakeFinger(const SDL_TouchFingerEvent& touch, Finger::Phase phase);
  void TakePad(const SDL_Event& event);
  void TakePadButton(int button, bool down);
  void PlayWith(SDL_JoystickID id);
  void RemovePad(SDL_JoystickID id);
  void LetGoOfPad();

  void PushKey(int code, bool down) {
    input.Push(Event::Kind::Key, [&](Event& made) { made.code = code, made.down = down; });
  }
  void PushAxis(const std::string& name, float value) {
    input.Push(Event::Kind::Axis, [&](Event& made) { made.text = name, made.value = value; });
  }

  static SDL_JoystickID IdOf(SDL_GameController* pad) {
    return SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(pad));
  }
  bool IsFirst(SDL_JoystickID id) const { return !pads.empty() && IdOf(pads[0]) == id; }
  // Gives a finger the lowest free number and keeps it until the finger is lifted. With 0 and 1
  // down, lifting 0 frees that number for the next finger, while the other one stays 1.
  int Number(SDL_FingerID finger) {
    for (std::size_t i = 0; i < fingers.size(); ++i)
      if (fingers[i] == finger) return static_cast<int>(i);
    auto unused = std::find(fingers.begin(), fingers.end(), std::nullopt);
    // Inserting may move the list's memory, so the iterator is taken anew from the result.
    if (unused == fingers.end()) unused = fingers.insert(unused, std::nullopt);
    *unused = finger;
    return static_cast<int>(unused - fingers.begin());
  }

  InputPart& input;
  std::vector<SDL_GameController*> pads;             // the first one plays: it was touched last
  std::vector<std::optional<SDL_FingerID>> fingers;  // by their number in the game
};

InputPart::InputPart() {
  if (Engine::Current().settings().window) machine_ = std::make_unique<Machine>(*this);
}

// Defined here because destroying the pointer needs the whole of Machine, which the header only
// declares.
InputPart::~InputPart() = default;

std::vector<std::string> InputPart::Gamepads() const {
  std::vector<std::string> names;
  if (!machine_) return names;
  for (SDL_GameController* pad : machine_->pads) {
    const char* name = SDL_GameControllerName(pad);
    // SDL may know no name for a pad and then returns null.
    names.emplace_back(name ? name : "Gamepad");
  }
  return names;
}

void InputPart::ReadMachine() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) machine_->Take(event);
}

void InputPart::Machine::Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return Application::CloseWindow();
    case SDL_APP_WILLENTERBACKGROUND:
      return Engine::Current().SetBackground(true);
    case SDL_APP_DIDENTERFOREGROUND:
      return Engine::Current().SetBackground(false);
    case SDL_WINDOWEVENT:
      return TakeWindow(event.window.event);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      // Repeats go their own way, since SetKey would ignore a second down of a held key.
      if (!event.key.repeat) return PushKey(CodeOf(event.key.keysym.sym), event.type == SDL_KEYDOWN);
      return input.Push(Event::Kind::Repeat, [&](Event& made) { made.code = CodeOf(event.key.keysym.sym); });
    case SDL_TEXTINPUT:
      return input.Push(Event::Kind::Text, [&](Event& made) { made.text = event.text.text; });
    case SDL_TEXTEDITING:
      return input.Push(Event::Kind::Composed, [&](Event& made) { made.text = event.edit.text; });
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return PushKey(CodeOfMouse(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
    case SDL_MOUSEMOTION:
      return TakeMotion(event.motion);
    case SDL_MOUSEWHEEL:
      // The precise value keeps parts of a notch, as smooth wheels and touchpads send them.
      return input.Push(Event::Kind::Wheel, [&](Event& made) { made.value = event.wheel.preciseY; });
    case SDL_FINGERDOWN:
      return TakeFinger(event.tfinger, Finger::Phase::Began);
    case SDL_FINGERMOTION:
      return TakeFinger(event.tfinger, Finger::Phase::Moved);
    case SDL_FINGERUP:
      return TakeFinger(event.tfinger, Finger::Phase::Ended);
    default:
      // TakePad does nothing with types that it doesn't know, so other events end there.
      return TakePad(event);
  }
}

void InputPart::Machine::TakeWindow(int event) {
  Engine& engine = Engine::Current();
  switch (event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return Window::Current().PlayerResized(Window::Current().windowSize());
    case SDL_WINDOWEVENT_MINIMIZED:
      return engine.SetBackground(true);
    case SDL_WINDOWEVENT_RESTORED:
      return engine.SetBackground(false);
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return engine.SetFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      input.Push(Event::Kind::LetGo, [](Event&) {});  // what is held is released over another window
      return engine.SetFocus(false);
  }
}

void InputPart::Machine::TakeMotion(const SDL_MouseMotionEvent& motion) {
  // SDL's y runs down and the game's runs up, hence the minus. Movement is queued ahead of the
  // position, because a position has to wait after a click in the same frame and holds up what is
  // behind it.
  input.Push(Event::Kind::MouseBy, [&](Event& made) {
    made.position = {static_cast<float>(motion.xrel), static_cast<float>(-motion.yrel)};
  });
  if (input.cursorLocked) return;
  input.Push(Event::Kind::Mouse, [&](Event& made) {
    made.position = ToPixels(static_cast<float>(motion.x), static_cast<float>(motion.y));
  });
}

void InputPart::Machine::TakeFinger(const SDL_TouchFingerEvent& touch, Finger::Phase phase) {
  const int number = Number(touch.fingerId);
  // The number is free again before the game has seen the end. A new finger may get it at once:
  // its Began is queued behind this end, and TakeFinger makes it wait until the ended one is gone.
  if (phase == Finger::Phase::Ended) fingers[number].reset();
  input.Push(Event::Kind::Finger, [&](Event& made) {
    made.code = number;
    made.phase = phase;
    // SDL gives touches as shares of the window from its top: at a height of 1000, a y of 0.25
    // gives 750 from below.
    made.position = {touch.x * static_cast<float>(Screen::Width()),
                     (1 - touch.y) * static_cast<float>(Screen::Height())};
  });
}

void InputPart::Machine::TakePad(const SDL_Event& event) {
  struct PadAxis {
    const char* name;
    float sign;
  };
  // In the order of SDL's axis numbers, which serve as the index. SDL's sticks count down as
  // positive, so their y is turned round; the left trigger runs from 0 to -1.
  static constexpr PadAxis kAxes[SDL_CONTROLLER_AXIS_MAX] = {{"GamePad L XAxis", 1},    {"GamePad L YAxis", -1},
                                                             {"GamePad R XAxis", 1},    {"GamePad R YAxis", -1},
                                                             {"GamePad L Trigger", -1}, {"GamePad R Trigger", 1}};
  switch (event.type) {
    case SDL_CONTROLLERDEVICEADDED:
      // Here the event holds the device's index, but in the other gamepad events its instance id,
      // which is what IdOf gives for comparing.
      if (SDL_GameController* pad = SDL_GameControllerOpen(event.cdevice.which)) pads.push_back(pad);
      return;
    case SDL_CONTROLLERDEVICEREMOVED:
      return RemovePad(event.cdevice.which);
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      // Only a press brings a pad to the front; a release from another pad is ignored.
      if (event.type == SDL_CONTROLLERBUTTONDOWN) PlayWith(event.cbutton.which);
      if (IsFirst(event.cbutton.which)) TakePadButton(event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN);
      return;
    case SDL_CONTROLLERAXISMOTION:
      if (event.caxis.axis >= SDL_CONTROLLER_AXIS_MAX) return;
      constexpr float kMeant = 0.5f;  // an idle stick may drift a little
      // Measured after the dead zone is taken off, so the stick has to be more than 0.6 of the way
      // out: (0.6 - 0.2) / 0.8 = 0.5.
      if (std::abs(WithoutDeadZone(event.caxis.value)) > kMeant) PlayWith(event.caxis.which);
      if (!IsFirst(event.caxis.which)) return;
      const PadAxis& axis = kAxes[event.caxis.axis];
      return PushAxis(axis.name, axis.sign * WithoutDeadZone(event.caxis.value));
  }
}

void InputPart::Machine::TakePadButton(int button, bool down) {
  // The cross comes as four buttons but is told as two axes: left pressed gives -1, right gives 1,
  // and letting go of either gives 0.
  const float way = down ? 1 : 0;
  switch (button) {
    case SDL_CONTROLLER_BUTTON_DPAD_LEFT:
      return PushAxis("GamePad D XAxis", -way);
    case SDL_CONTROLLER_BUTTON_DPAD_RIGHT:
      return PushAxis("GamePad D XAxis", way);
    case SDL_CONTROLLER_BUTTON_DPAD_DOWN:
      return PushAxis("GamePad D YAxis", -way);
    case SDL_CONTROLLER_BUTTON_DPAD_UP:
      return PushAxis("GamePad D YAxis", way);
    default:
      return PushKey(CodeOfPad(button), down);
  }
}

void InputPart::Machine::PlayWith(SDL_JoystickID id) {
  const auto touched = std::ranges::find(pads, id, &IdOf);
  // Nothing to do if it plays already or isn't in the list.
  if (touched == pads.begin() || touched == pads.end()) return;
  // The caller queues the new pad's press or push after this returns, so the old pad's releases
  // come before it and can't undo it.
  LetGoOfPad();
  // Moves the touched pad to the front and keeps the order of the rest: A, B, C with C touched
  // becomes C, A, B.
  std::rotate(pads.begin(), touched, touched + 1);
}

// What the first one held down is released.
void InputPart::Machine::LetGoOfPad() {
  // PushKey only queues an event, so the set doesn't change while the loop runs over it. Gamepad
  // codes are the highest, so one comparison tells them from keys and mouse buttons.
  for (int code : input.held)
    if (code >= Key::kPad) PushKey(code, false);
  for (auto& [name, value] : input.axes)
    if (name.starts_with("GamePad")) PushAxis(name, 0);
}

void InputPart::Machine::RemovePad(SDL_JoystickID id) {
  // Must come before the pad leaves the list, since IsFirst looks at its front. Afterwards the
  // next pad in the list is the one that plays.
  if (IsFirst(id)) LetGoOfPad();
  std::erase_if(pads, [&](SDL_GameController* pad) {
    // The id is read before closing, as the pad can't be asked afterwards.
    const bool gone = IdOf(pad) == id;
    if (gone) SDL_GameControllerClose(pad);
    return gone;
  });
}
