#include "engine/ui/TextEntry.h"

#include "engine/base/Log.h"

REGISTER_CLASS(TextEntry)

void TextEntry::Set(std::string, bool) {
  NOT_BUILT;
}
bool TextEntry::editing() const {
  NOT_BUILT;
  return {};
}
void TextEntry::StartEditing() {
  NOT_BUILT;
}
void TextEntry::StopEditing() {
  NOT_BUILT;
}
void TextEntry::Submit() {
  NOT_BUILT;
}
void TextEntry::Type(std::string_view) {
  NOT_BUILT;
}
void TextEntry::Backspace() {
  NOT_BUILT;
}
void TextEntry::OnTapped() {
  NOT_BUILT;
}
void TextEntry::OnEnabled() {
  NOT_BUILT;
}
void TextEntry::OnDisabled() {
  NOT_BUILT;
}
void TextEntry::OnFrame() {
  NOT_BUILT;
}
void TextEntry::OnFilled() {
  NOT_BUILT;
}
void TextEntry::Show() {
  NOT_BUILT;
}
