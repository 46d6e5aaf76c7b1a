#pragma once
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

// Gathers what happened since the last frame. A key that goes down and up between two frames is seen down in the one
// and up in the next, and what came behind it waits too.
class InputPart : public EnginePart {
 public:
  struct Event {
    enum class Kind : std::uint8_t { Key, LetGo, Repeat, Mouse, MouseBy, Wheel, Finger, Axis, Text, Composed };
    Kind kind = Kind::Key;
    int code = 0;  // of a key, or the finger's number
    bool down = false;
    Finger::Phase phase = Finger::Phase::Began;
    Vec2 position;     // or movement
    std::string text;  // or the axis' name
    float value = 0;
    double since = 0;  // when it came, in real time
  };

  InputPart();
  ~InputPart() override;
  static InputPart& Current() { return Engine::Current().Part<InputPart>(); }
  void ReadInput() override;
  template <class F>
  void Push(Event::Kind kind, F fill) {  // fill sets what such an event tells
    Event event;
    event.kind = kind;
    fill(event);
    event.since = Clock::RealTime();
    waiting_.push_back(std::move(event));
  }

  std::set<int> held, wentDown, wentUp, repeated;
  bool letGo = false;  // in this frame the window lost the focus: what went up wasn't the player's doing
  int nextPress = 0;
  std::vector<Finger> fingers;
  Vec2 mouse;
  std::map<std::string, float, std::less<>> axes;
  std::string typed, composed;
  bool multiTouch = true, touchByMouse = false, typing = false;
  bool cursorVisible = true, cursorLocked = false;
  std::vector<std::string> Gamepads() const;
  std::function<std::string(int code)> keyNames;  // of the program

 private:
  struct Machine;  // the devices
  void ReadMachine();
  void DropLatePresses();
  bool Take(const Event& event);  // false: it must wait for the next frame
  bool SetKey(int code, bool down);
  bool TakeFinger(const Event& event);

  std::deque<Event> waiting_;
  std::unique_ptr<Machine> machine_;
};
