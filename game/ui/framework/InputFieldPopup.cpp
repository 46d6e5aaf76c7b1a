/*
 * Passes requests for a typed text on to the lobby's input popup, which holds the text itself.
 * Outside the lobby there is no popup: nothing is shown and the text read is empty.
 */
#include "game/ui/framework/InputFieldPopup.h"

#include "game/ui/framework/UIInputFieldPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"

// GetUI makes the screen at its first use, so even asking for the text may create it.
UIInputFieldPopup* InputFieldPopup::GetInputFieldPopup() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? dynamic_cast<UIInputFieldPopup*>(lobby->GetUI("InputFieldPopup")) : nullptr;
}

void InputFieldPopup::Show(const std::string& strTitle, const std::string& strDesc, const std::string& originStr,
                           int strLength, int addLength, bool multiLine, std::function<void()> okCallBack) {
  // Without a popup the callback is dropped and never runs.
  if (UIInputFieldPopup* popup = GetInputFieldPopup())
    popup->InitInputFieldPopup(strTitle, strDesc, originStr, strLength, addLength, multiLine, std::move(okCallBack));
}

std::string InputFieldPopup::GetInputText() {
  const UIInputFieldPopup* popup = GetInputFieldPopup();
  return popup ? popup->kInputField->value : std::string();
}

std::string InputFieldPopup::GetInputTextWithClose() {
  // The text is read before the popup closes, so that it doesn't depend on what closing does to
  // the field.
  const std::string text = GetInputText();
  if (UIInputFieldPopup* popup = GetInputFieldPopup()) popup->OnClickClose();
  return text;
}
