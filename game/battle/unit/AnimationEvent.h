#pragma once
#include <functional>

#include "engine/scene/Component.h"

// Tells the maker of an effect when its clip reaches one of five marks, and the number that the clip gives there.
class AnimationEvent : public Component {
  CLASS(AnimationEvent, Component)
 public:
  std::function<void(float)> OnFunc01, OnFunc02, OnFunc03, OnFunc04, OnFunc05;

  // Named by the clips.
  void Func01(float value) { Tell(OnFunc01, value); }
  void Func02(float value) { Tell(OnFunc02, value); }
  void Func03(float value) { Tell(OnFunc03, value); }
  void Func04(float value) { Tell(OnFunc04, value); }
  void Func05(float value) { Tell(OnFunc05, value); }

 private:
  static void Tell(const std::function<void(float)>& handler, float value) {
    if (handler) handler(value);
  }
};
OPERATIONS(AnimationEvent, Func01, Func02, Func03, Func04, Func05)
