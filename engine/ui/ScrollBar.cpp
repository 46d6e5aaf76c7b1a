#include "engine/ui/ScrollBar.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ScrollBar)

void ScrollBar::SetValue(float) {
  NOT_BUILT;
}
void ScrollBar::SetSize(float) {
  NOT_BUILT;
}
void ScrollBar::OnPressed(bool) {
  NOT_BUILT;
}
void ScrollBar::OnDragged(Vec2) {
  NOT_BUILT;
}
void ScrollBar::OnEnabled() {
  NOT_BUILT;
}
void ScrollBar::Show() {
  NOT_BUILT;
}
