#include "engine/ui/PressWatcher.h"

#include "engine/base/Log.h"

REGISTER_CLASS(PressWatcher)

void PressWatcher::OnPressed(bool) {
  NOT_BUILT;
}
void PressWatcher::OnDraggedOut(SceneObject*) {
  NOT_BUILT;
}
void PressWatcher::OnFrame() {
  NOT_BUILT;
}
void PressWatcher::OnDisabled() {
  NOT_BUILT;
}
void PressWatcher::End() {
  NOT_BUILT;
}
