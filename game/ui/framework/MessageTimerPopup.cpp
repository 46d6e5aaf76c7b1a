/*
 * Puts a question with a time limit on the popup that stands in the current scene. YN fills in the
 * standard button texts and goes through CYN, which hands everything to the popup in one bundle.
 * In a scene without the popup neither callback is ever called.
 */
#include "game/ui/framework/MessageTimerPopup.h"

#include "game/ui/framework/SceneScreen.h"
#include "game/ui/framework/UIMessageTimerPopup.h"

static constexpr const char* kName = "MessageTimerPopup";

UIMessageTimerPopup* MessageTimerPopup::GetMessagePopup() {
  return SceneScreen<UIMessageTimerPopup>(kName);
}

void MessageTimerPopup::ShowMessagePopup(bool bAni) {
  ShowSceneScreen(kName, bAni);
}

void MessageTimerPopup::ClosePopup() {
  UIMessageTimerPopup* popup = GetMessagePopup();
  // A popup that isn't live has nothing to close, so OnClose is skipped.
  if (popup && popup->object().Live()) popup->OnClose();
}

void MessageTimerPopup::YN(const UIText& title, const UIText& text, OnClick callbackyes, OnClick callbackno,
                           float timer) {
  CYN(title, text, eTEXTID::YES, eTEXTID::NO, std::move(callbackyes), std::move(callbackno), timer);
}

void MessageTimerPopup::CYN(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                            OnClick callbackyes, OnClick callbackno, float timer) {
  if (UIMessageTimerPopup* popup = GetMessagePopup())
    popup->InitMessagePopupYN({title, text, btnyes, btnno, std::move(callbackyes), std::move(callbackno), timer});
}
