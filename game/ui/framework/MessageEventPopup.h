#pragma once
#include <string>

class UIMessageEventPopup;

// Lines about what happened, shown one after another.
class MessageEventPopup {
 public:
  static void AddMessageEventText(const std::string& text);
  static void NextShowMessageEventPopup();
  static void Show(const std::string& str);  // at once
  static bool IsShowMessageEventPopup();
  static UIMessageEventPopup* GetMessageEventPopup();
};
