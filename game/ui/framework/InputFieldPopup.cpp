#include "game/ui/framework/InputFieldPopup.h"

#include "engine/base/Log.h"

void InputFieldPopup::Show(const std::string&, const std::string&, const std::string&, int, int, bool,
                           std::function<void()>) {
  NOT_BUILT;
}
std::string InputFieldPopup::GetInputText() {
  NOT_BUILT;
  return {};
}
std::string InputFieldPopup::GetInputTextWithClose() {
  NOT_BUILT;
  return {};
}
UIInputFieldPopup* InputFieldPopup::GetInputFieldPopup() {
  NOT_BUILT;
  return nullptr;
}
