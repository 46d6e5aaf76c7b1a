#pragma once
#include <functional>

#include "engine/scene/Component.h"

// Tells the maker of an effect when its clip reaches one of five marks.
class AnimationEvent : public Component {
  CLASS(AnimationEvent, Component)
 public:
  std::function<void()> OnFunc01, OnFunc02, OnFunc03, OnFunc04, OnFunc05;

  // Named by the clips.
  void Func01() { Tell(OnFunc01); }
  void Func02() { Tell(OnFunc02); }
  void Func03() { Tell(OnFunc03); }
  void Func04() { Tell(OnFunc04); }
  void Func05() { Tell(OnFunc05); }

 private:
  static void Tell(const std::function<void()>& handler) {
    if (handler) handler();
  }
};
OPERATIONS(AnimationEvent, Func01, Func02, Func03, Func04, Func05)
