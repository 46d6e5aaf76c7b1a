#include "game/ui/framework/MessageEventPopup.h"

#include "engine/base/Log.h"

void MessageEventPopup::AddMessageEventText(const std::string&) {
  NOT_BUILT;
}
void MessageEventPopup::NextShowMessageEventPopup() {
  NOT_BUILT;
}
void MessageEventPopup::Show(const std::string&) {
  NOT_BUILT;
}
bool MessageEventPopup::IsShowMessageEventPopup() {
  NOT_BUILT;
  return false;
}
UIMessageEventPopup* MessageEventPopup::GetMessageEventPopup() {
  NOT_BUILT;
  return nullptr;
}
