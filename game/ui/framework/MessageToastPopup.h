#pragma once
#include <string>

// A short notice.
class MessageToastPopup {
 public:
  static void Show(const std::string& str, bool bautoclose);
};
