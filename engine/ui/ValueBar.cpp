#include "engine/ui/ValueBar.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ValueBar)

void ValueBar::SetValue(float) {
  NOT_BUILT;
}
void ValueBar::OnPressed(bool) {
  NOT_BUILT;
}
void ValueBar::OnDragged(Vec2) {
  NOT_BUILT;
}
void ValueBar::OnEnabled() {
  NOT_BUILT;
}
void ValueBar::Follow() {
  NOT_BUILT;
}
void ValueBar::Show() {
  NOT_BUILT;
}
