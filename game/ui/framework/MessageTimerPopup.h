#pragma once
#include <functional>

#include "game/ui/framework/FLocalizeString.h"

class UIMessageTimerPopup;

// A question that answers no by itself when its time is up. Timer: seconds; 0 for none.
class MessageTimerPopup {
 public:
  using OnClick = std::function<void()>;

  static void YN(const UIText& title, const UIText& text, OnClick callbackyes, OnClick callbackno = {},
                 float timer = 0);
  static void CYN(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                  OnClick callbackyes, OnClick callbackno = {}, float timer = 0);

  static UIMessageTimerPopup* GetMessagePopup();
  static void ShowMessagePopup(bool bAni = true);
  static void ClosePopup();
};
