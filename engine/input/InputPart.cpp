#include "engine/input/InputPart.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/base/Log.h"
#include "engine/render/Window.h"

REGISTER_ENGINE_PART(InputPart)

namespace {

using Event = InputPart::Event;

// Special keys in the order of their codes, where they follow each other on both sides.
struct KeyRange {
  int first;
  std::vector<SDL_Keycode> keys;
};
const std::vector<KeyRange>& SpecialKeys() {
  static const std::vector<KeyRange> ranges = {
      {Key::kNumpad0,
       {SDLK_KP_0, SDLK_KP_1, SDLK_KP_2, SDLK_KP_3, SDLK_KP_4, SDLK_KP_5, SDLK_KP_6, SDLK_KP_7, SDLK_KP_8, SDLK_KP_9,
        SDLK_KP_PERIOD, SDLK_KP_DIVIDE, SDLK_KP_MULTIPLY, SDLK_KP_MINUS, SDLK_KP_PLUS, SDLK_KP_ENTER, SDLK_KP_EQUALS}},
      {Key::kUp,
       {SDLK_UP, SDLK_DOWN, SDLK_RIGHT, SDLK_LEFT, SDLK_INSERT, SDLK_HOME, SDLK_END, SDLK_PAGEUP, SDLK_PAGEDOWN}},
      {Key::kF1,
       {SDLK_F1, SDLK_F2, SDLK_F3, SDLK_F4, SDLK_F5, SDLK_F6, SDLK_F7, SDLK_F8, SDLK_F9, SDLK_F10, SDLK_F11, SDLK_F12,
        SDLK_F13, SDLK_F14, SDLK_F15}},
      {300,
       {SDLK_NUMLOCKCLEAR, SDLK_CAPSLOCK, SDLK_SCROLLLOCK, SDLK_RSHIFT, SDLK_LSHIFT, SDLK_RCTRL, SDLK_LCTRL, SDLK_RALT,
        SDLK_LALT, SDLK_RGUI, SDLK_LGUI}}};
  return ranges;
}

int CodeOf(SDL_Keycode key) {
  if (key == SDLK_AC_BACK) return Key::kEscape;  // of a phone
  if (key > 0 && key <= 127) return key;
  for (const KeyRange& range : SpecialKeys())
    for (std::size_t i = 0; i < range.keys.size(); ++i)
      if (range.keys[i] == key) return range.first + static_cast<int>(i);
  return Key::kNone;
}

int CodeOfMouse(int button) {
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
  const float value = std::clamp(static_cast<float>(raw) / 32767, -1.0f, 1.0f);
  return std::abs(value) <= zone ? 0 : std::copysign((std::abs(value) - zone) / (1 - zone), value);
}

// From the window's positions, y down, to the resolution's pixels, y up.
Vec2 ToPixels(float x, float y) {
  const Vec2 window = Window::Current().windowSize();
  return {x * static_cast<float>(Screen::Width()) / window.x,
          (window.y - 1 - y) * static_cast<float>(Screen::Height()) / window.y};
}

constexpr float kMouseAxis = 0.05f;  // for each pixel
constexpr float kWheelAxis = 0.1f;   // for each notch

bool IsMomentary(std::string_view axis) {
  return axis == "MouseX" || axis == "MouseY" || axis == "Mouse ScrollWheel";
}

}  // namespace

struct InputPart::Machine {
  Machine() { SDL_InitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER); }
  ~Machine() {
    for (SDL_GameController* pad : pads) SDL_GameControllerClose(pad);
    SDL_QuitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER);
  }
  bool IsFirst(SDL_JoystickID id) const {
    return !pads.empty() && SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(pads[0])) == id;
  }
  int Number(SDL_FingerID finger) {
    for (std::size_t i = 0; i < fingers.size(); ++i)
      if (fingers[i] == finger) return static_cast<int>(i);
    auto unused = std::find(fingers.begin(), fingers.end(), std::nullopt);
    if (unused == fingers.end()) unused = fingers.insert(unused, std::nullopt);
    *unused = finger;
    return static_cast<int>(unused - fingers.begin());
  }

  std::vector<SDL_GameController*> pads;
  std::vector<std::optional<SDL_FingerID>> fingers;  // by their number in the game
};

InputPart::InputPart() {
  if (Engine::Current().settings().window) machine_ = std::make_unique<Machine>();
}

InputPart::~InputPart() = default;

std::vector<std::string> InputPart::Gamepads() const {
  std::vector<std::string> names;
  if (!machine_) return names;
  for (SDL_GameController* pad : machine_->pads) {
    const char* name = SDL_GameControllerName(pad);
    names.emplace_back(name ? name : "Gamepad");
  }
  return names;
}

void InputPart::ReadInput() {
  wentDown.clear();
  wentUp.clear();
  repeated.clear();
  nextPress = Key::kNone;
  typed.clear();
  for (auto& [name, value] : axes)
    if (IsMomentary(name)) value = 0;
  std::erase_if(fingers, [](const Finger& finger) {
    return finger.phase == Finger::Phase::Ended || finger.phase == Finger::Phase::Canceled;
  });
  for (Finger& finger : fingers) {
    finger.phase = Finger::Phase::Stationary;
    finger.moved = {};
  }

  if (machine_) ReadMachine();
  while (!waiting_.empty() && Take(waiting_.front())) waiting_.pop_front();
}

void InputPart::ReadMachine() {
  Engine& engine = Engine::Current();
  auto push = [&](Event::Kind kind, auto fill) {
    Event event;
    event.kind = kind;
    fill(event);
    Push(std::move(event));
  };
  auto key = [&](int code, bool down) {
    push(Event::Kind::Key, [&](Event& event) { event.code = code, event.down = down; });
  };
  auto axis = [&](const char* name, float value) {
    push(Event::Kind::Axis, [&](Event& event) { event.text = name, event.value = value; });
  };
  auto finger = [&](const SDL_TouchFingerEvent& touch, Finger::Phase phase) {
    const int number = machine_->Number(touch.fingerId);
    if (phase == Finger::Phase::Ended) machine_->fingers[static_cast<std::size_t>(number)].reset();
    push(Event::Kind::Finger, [&](Event& event) {
      event.code = number;
      event.phase = phase;
      event.position = {touch.x * static_cast<float>(Screen::Width()),
                        (1 - touch.y) * static_cast<float>(Screen::Height())};
    });
  };
  auto text = [&](Event::Kind kind, const char* typedText) {
    push(kind, [&](Event& event) { event.text = typedText; });
  };

  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT:
        engine.EndRun();
        break;
      case SDL_APP_WILLENTERBACKGROUND:
        engine.SetBackground(true);
        break;
      case SDL_APP_DIDENTERFOREGROUND:
        engine.SetBackground(false);
        break;
      case SDL_WINDOWEVENT:
        switch (event.window.event) {
          case SDL_WINDOWEVENT_SIZE_CHANGED:
            Window::Current().PlayerResized(Window::Current().windowSize());
            break;
          case SDL_WINDOWEVENT_MINIMIZED:
            engine.SetBackground(true);
            break;
          case SDL_WINDOWEVENT_RESTORED:
            engine.SetBackground(false);
            break;
          case SDL_WINDOWEVENT_FOCUS_GAINED:
            engine.SetFocus(true);
            break;
          case SDL_WINDOWEVENT_FOCUS_LOST:
            for (int code : held) key(code, false);  // their release goes to another window
            engine.SetFocus(false);
            break;
        }
        break;
      case SDL_KEYDOWN:
      case SDL_KEYUP:
        if (event.key.repeat)
          push(Event::Kind::Repeat, [&](Event& again) { again.code = CodeOf(event.key.keysym.sym); });
        else
          key(CodeOf(event.key.keysym.sym), event.type == SDL_KEYDOWN);
        break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        key(CodeOfMouse(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
        break;
      case SDL_MOUSEMOTION:
        push(Event::Kind::MouseBy, [&](Event& moved) {
          moved.position = {static_cast<float>(event.motion.xrel), static_cast<float>(-event.motion.yrel)};
        });
        if (!cursorLocked)
          push(Event::Kind::Mouse, [&](Event& moved) {
            moved.position = ToPixels(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y));
          });
        break;
      case SDL_MOUSEWHEEL:
        push(Event::Kind::Wheel, [&](Event& turned) { turned.value = event.wheel.preciseY; });
        break;
      case SDL_FINGERDOWN:
        finger(event.tfinger, Finger::Phase::Began);
        break;
      case SDL_FINGERMOTION:
        finger(event.tfinger, Finger::Phase::Moved);
        break;
      case SDL_FINGERUP:
        finger(event.tfinger, Finger::Phase::Ended);
        break;
      case SDL_TEXTINPUT:
        text(Event::Kind::Text, event.text.text);
        break;
      case SDL_TEXTEDITING:
        text(Event::Kind::Composed, event.edit.text);
        break;
      case SDL_CONTROLLERDEVICEADDED:
        if (SDL_GameController* pad = SDL_GameControllerOpen(event.cdevice.which)) machine_->pads.push_back(pad);
        break;
      case SDL_CONTROLLERDEVICEREMOVED:
        if (machine_->IsFirst(event.cdevice.which)) {
          for (int code : held)
            if (code >= Key::kPad) key(code, false);
          for (auto& [name, value] : axes)
            if (name.starts_with("GamePad")) axis(name.c_str(), 0);
        }
        std::erase_if(machine_->pads, [&](SDL_GameController* pad) {
          const bool gone = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(pad)) == event.cdevice.which;
          if (gone) SDL_GameControllerClose(pad);
          return gone;
        });
        break;
      case SDL_CONTROLLERBUTTONDOWN:
      case SDL_CONTROLLERBUTTONUP: {
        if (!machine_->IsFirst(event.cbutton.which)) break;
        const bool down = event.type == SDL_CONTROLLERBUTTONDOWN;
        switch (event.cbutton.button) {
          case SDL_CONTROLLER_BUTTON_DPAD_LEFT:
            axis("GamePad D XAxis", down ? -1 : 0);
            break;
          case SDL_CONTROLLER_BUTTON_DPAD_RIGHT:
            axis("GamePad D XAxis", down ? 1 : 0);
            break;
          case SDL_CONTROLLER_BUTTON_DPAD_DOWN:
            axis("GamePad D YAxis", down ? -1 : 0);
            break;
          case SDL_CONTROLLER_BUTTON_DPAD_UP:
            axis("GamePad D YAxis", down ? 1 : 0);
            break;
          default:
            key(CodeOfPad(event.cbutton.button), down);
        }
        break;
      }
      case SDL_CONTROLLERAXISMOTION: {
        if (!machine_->IsFirst(event.caxis.which)) break;
        const float value = WithoutDeadZone(event.caxis.value);
        switch (event.caxis.axis) {
          case SDL_CONTROLLER_AXIS_LEFTX:
            axis("GamePad L XAxis", value);
            break;
          case SDL_CONTROLLER_AXIS_LEFTY:
            axis("GamePad L YAxis", -value);
            break;
          case SDL_CONTROLLER_AXIS_RIGHTX:
            axis("GamePad R XAxis", value);
            break;
          case SDL_CONTROLLER_AXIS_RIGHTY:
            axis("GamePad R YAxis", -value);
            break;
          case SDL_CONTROLLER_AXIS_TRIGGERLEFT:
            axis("GamePad L Trigger", -value);
            break;
          case SDL_CONTROLLER_AXIS_TRIGGERRIGHT:
            axis("GamePad R Trigger", value);
            break;
        }
        break;
      }
    }
  }
}

bool InputPart::SetKey(int code, bool down) {
  if (code == Key::kNone || held.contains(code) == down) return true;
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
  switch (event.kind) {
    case Event::Kind::Key: {
      if (!SetKey(event.code, event.down)) return false;
      if (event.code == Key::kMouse && touchByMouse) {
        Event finger;
        finger.phase = event.down ? Finger::Phase::Began : Finger::Phase::Ended;
        finger.position = mouse;
        TakeFinger(finger);
      }
      return true;
    }
    case Event::Kind::Repeat:
      repeated.insert(event.code);
      return true;
    case Event::Kind::Mouse:
      mouse = event.position;
      if (touchByMouse && held.contains(Key::kMouse)) {
        Event finger;
        finger.phase = Finger::Phase::Moved;
        finger.position = mouse;
        TakeFinger(finger);
      }
      return true;
    case Event::Kind::MouseBy:
      axes["MouseX"] += event.position.x * kMouseAxis;
      axes["MouseY"] += event.position.y * kMouseAxis;
      return true;
    case Event::Kind::Wheel:
      axes["Mouse ScrollWheel"] += event.value * kWheelAxis;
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
  if (ends && finger->phase == Finger::Phase::Began) return false;  // seen down for a frame at least
  finger->moved += event.position - finger->position;
  finger->position = event.position;
  if (finger->phase != Finger::Phase::Began) finger->phase = ends ? event.phase : Finger::Phase::Moved;
  if (finger != fingers.begin()) return true;
  mouse = event.position;
  if (ends) SetKey(Key::kMouse, false);
  return true;
}
