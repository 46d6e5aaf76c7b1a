#include "engine/ui/PushButton.h"

#include "engine/base/Log.h"

REGISTER_CLASS(PushButton)

void PushButton::SetButtonSpriteName(const std::string&) {
  NOT_BUILT;
}
void PushButton::ShowKeyMapping(int) {
  NOT_BUILT;
}
void PushButton::HideKeyMapping() {
  NOT_BUILT;
}
void PushButton::OnPressed(bool) {
  NOT_BUILT;
}
void PushButton::OnTapped() {
  NOT_BUILT;
}
void PushButton::OnHovered(bool) {
  NOT_BUILT;
}
void PushButton::OnDraggedOut(SceneObject*) {
  NOT_BUILT;
}
void PushButton::OnEnabled() {
  NOT_BUILT;
}
void PushButton::OnDisabled() {
  NOT_BUILT;
}
void PushButton::OnFrame() {
  NOT_BUILT;
}
void PushButton::SetState(State, bool) {
  NOT_BUILT;
}
Widget* PushButton::Target() {
  NOT_BUILT;
  return {};
}
