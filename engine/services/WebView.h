#pragma once
#include <functional>
#include <string>

#include "engine/scene/Component.h"

// A frame on the screen that shows a web page; it goes with its object. This one is an empty rectangle that remembers
// what it was told.
class WebView : public Component {
  CLASS(WebView, Component)
 public:
  std::function<bool()> onCloseRequest;  // the page or the device's back key wants to close; false refuses
  bool scrollBar = true;
  Colour background{1, 1, 1, 1};

  void SetFrame(float x, float y, float width, float height);  // in the device's pixels, from the upper left
  void Load(const std::string& address);
  void Show() { shown_ = true; }
  bool CanGoBack() const { return false; }
  void GoBack() {}
  void ClearCache() { ++cacheClears; }
  void ClearCookies() { ++cookieClears; }

  const std::string& address() const { return address_; }
  bool shown() const { return shown_; }
  float x = 0, y = 0, width = 0, height = 0;
  int cacheClears = 0, cookieClears = 0;
  bool RequestClose();  // as the page does

 private:
  std::string address_;
  bool shown_ = false;
};
