#pragma once
#include "engine/ui/Handlers.h"
#include "engine/ui/Pointer.h"

// Tells a hold from a tap. A completed hold swallows the tap that would follow.
class PressWatcher : public Component, public PointerListener {
  CLASS(PressWatcher, Component)
 public:
  float holdTime = 1.5f;             // seconds of real time
  Handlers onStart;                  // a press began
  Handlers onEnd;                    // it ended early
  Handlers onHold;                   // it lasted
  std::function<bool()> meaningful;  // is a hold of use here; none: always

  void OnPressed(bool down) override;
  void OnDraggedOut(SceneObject* under) override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  void End();
  bool holding_ = false;
  float held_ = 0;
  std::shared_ptr<PointerTouch> touch_;
};
DESCRIBE(PressWatcher, holdTime, onStart, onEnd, onHold)
