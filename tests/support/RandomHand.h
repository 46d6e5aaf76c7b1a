#pragma once
#include <map>
#include <random>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"

class PushButton;

// Somebody who taps, drags, types and presses keys without knowing the game, most often where something answers. The
// same seed does the same while the screens are the same.
class RandomHand {
 public:
  RandomHand(std::uint64_t seed, DateTime start) : random_(seed), now_(start) {}

  // Does one thing and waits a while. The answer says what was done, and whether the screen was already closing.
  std::string Act();
  static constexpr const char* kClosing = " while it closes";
  void Wait(float seconds);
  DateTime now() const { return now_; }
  std::map<std::string, int> tapped;  // how often, by kind of button: what is new draws the hand

  // Tries all there is to tap, and the back key. Empty, or what the dead end looks like.
  std::string LookForWayOut();
  // To the lobby with nothing open, as somebody does who has had enough. Empty, or where that ended.
  std::string GoHome();
  void GoSomewhere();          // from there, so that the deeper screens are met as well
  static std::string Scene();  // what is open, to be compared
  static bool Loads();         // the title's downloads and the next scene take no input

 private:
  int Whole(int below) { return static_cast<int>(random_() % static_cast<std::uint64_t>(below)); }
  bool Chance(int percent) { return Whole(100) < percent; }
  Vec2 AnyPlace();
  std::string TapButton();
  std::string Fight();
  std::string Type();
  std::string Drag();
  std::string Pinch();
  std::string LookAway();
  std::string Press(int key, float seconds);
  bool TapWhatLeaves();

  std::mt19937_64 random_;
  DateTime now_;
};
