#pragma once
#include <string>

class UIMessageToastPopup;

// A short notice that closes by itself, or at a tap.
class MessageToastPopup {
 public:
  static void Show(const std::string& str, bool bautoclose = true);
  static void ShowNotThere();  // what the player tapped isn't built yet
  static UIMessageToastPopup* GetMessageToastPopup();
};
