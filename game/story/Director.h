#pragma once
#include <functional>

#include "engine/scene/Component.h"

// Plays a cut scene.
class Director : public Component {
  CLASS(Director, Component)
 public:
  static inline bool IsPlaying = false;

  virtual void Play();
  void ForceQuit(bool isSkipBtn);
  void End();  // calls back
  void SetCallbackOnEnd2(std::function<void()> callback) { OnEnd2 = std::move(callback); }

 private:
  std::function<void()> OnEnd2;
};
