#pragma once
#include <cstdint>
#include <functional>

#include "engine/base/Maths.h"

enum class eKeyKind : std::int32_t;

// Fights with stick and keys as somebody who has just learned it: walks on, strikes whoever is nearest, uses a skill
// when there is one, and gets out of the way of every second blow.
class Beginner {
 public:
  explicit Beginner(std::function<void(float)> pass) : pass_(std::move(pass)) {}  // lets so many seconds pass

  void Play();  // a moment of the fight; there must be a heroine

  // Away from a mark on the ground where something is about to burst; nowhere, if none is so near.
  static Vec3 WayOut(float room);

 private:
  void Press(eKeyKind button);

  std::function<void(float)> pass_;
  std::size_t presses_ = 0;
  int blows_ = 0;
  bool sawIt_ = false;  // the blow that is coming
  int marks_ = 0;
  bool sawMark_ = false;
};
