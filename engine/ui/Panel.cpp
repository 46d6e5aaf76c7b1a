#include "engine/ui/Panel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(Panel)

void Panel::SetClipShift(Vec2) {
  NOT_BUILT;
}
Vec2 Panel::ViewSize() const {
  NOT_BUILT;
  return {};
}
void Panel::RefreshAnchors() {
  NOT_BUILT;
}
int Panel::RenderQueue() const {
  NOT_BUILT;
  return {};
}
void Panel::ScrollBy(Vec2) {
  NOT_BUILT;
}
void Panel::OnEnabled() {
  NOT_BUILT;
}
void Panel::OnDisabled() {
  NOT_BUILT;
}
