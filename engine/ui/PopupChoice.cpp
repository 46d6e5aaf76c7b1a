#include "engine/ui/PopupChoice.h"

#include "engine/base/Log.h"

REGISTER_CLASS(PopupChoice)

void PopupChoice::Clear() {
  NOT_BUILT;
}
void PopupChoice::Choose(int, bool) {
  NOT_BUILT;
}
const std::string& PopupChoice::CurrentText() const {
  NOT_BUILT;
  static const std::string* none = nullptr;
  return *none;
}
int PopupChoice::CurrentData() const {
  NOT_BUILT;
  return {};
}
void PopupChoice::Show() {
  NOT_BUILT;
}
void PopupChoice::Close() {
  NOT_BUILT;
}
PopupChoice* PopupChoice::Open() {
  NOT_BUILT;
  return {};
}
void PopupChoice::OnTapped() {
  NOT_BUILT;
}
void PopupChoice::OnFrame() {
  NOT_BUILT;
}
void PopupChoice::OnDisabled() {
  NOT_BUILT;
}
void PopupChoice::Highlight(int) {
  NOT_BUILT;
}
