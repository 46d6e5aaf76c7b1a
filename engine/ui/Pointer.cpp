#include "engine/ui/Pointer.h"

#include "engine/base/Log.h"
#include "engine/ui/ScrollArea.h"

REGISTER_CLASS(TapArea)

std::shared_ptr<const PointerTouch> PointerListener::CurrentTouch() {
  NOT_BUILT;
  return {};
}
Rect TapArea::Box() const {
  NOT_BUILT;
  return {};
}
void TapArea::OnEnabled() {
  NOT_BUILT;
}
void TapArea::OnDisabled() {
  NOT_BUILT;
}
