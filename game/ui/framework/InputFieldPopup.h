#pragma once
#include <functional>
#include <string>

class UIInputFieldPopup;

// Asks for a text in the lobby. The callback takes it with GetInputTextWithClose.
class InputFieldPopup {
 public:
  // strLength: units that are accepted; addLength: how many more can be typed.
  static void Show(const std::string& strTitle, const std::string& strDesc, const std::string& originStr, int strLength,
                   int addLength, bool multiLine, std::function<void()> okCallBack = {});
  static std::string GetInputText();
  static std::string GetInputTextWithClose();
  static UIInputFieldPopup* GetInputFieldPopup();
};
