#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/scene/SceneObject.h"

// One move of an object that is under way.
struct ObjectMove {
  enum class Kind { Move, Turn, Shake };

  Ref<SceneObject> object;
  Kind kind;
  Vec3 from{}, to{};  // a shake's place, and its reach
  Quat fromRotation{}, toRotation{};
  float time = 0, seconds = 0;
  Easing easing = Easing::Linear;
  std::function<void()> atEnd;

  void Show();
};

void AdvanceMoves(std::vector<std::unique_ptr<ObjectMove>>& moves, float seconds);
