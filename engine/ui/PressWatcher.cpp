#include "engine/ui/PressWatcher.h"

#include "engine/scene/Clock.h"

REGISTER_CLASS(PressWatcher)

void PressWatcher::OnPressed(bool down) {
  if (!down) return End();
  touch_ = CurrentTouch();
  holding_ = true;
  held_ = 0;
  onStart.Call();
}

void PressWatcher::End() {
  if (!std::exchange(holding_, false)) return;
  touch_ = nullptr;
  onEnd.Call();
}

void PressWatcher::OnDraggedOut(SceneObject*) {
  End();
}
void PressWatcher::OnDisabled() {
  End();
}

void PressWatcher::OnFrame() {
  if (!holding_) return;
  if (touch_ && touch_->scrolls) return End();
  held_ += Clock::RealFrameTime();
  if (held_ < holdTime || (meaningful && !meaningful())) return;
  holding_ = false;
  if (touch_) touch_->taps = false;
  touch_ = nullptr;
  onHold.Call();
}
