#pragma once
#include "game/ui/framework/Screen.h"

class WebView;

// A popup with a web page in a frame of the screen. The page is there while the popup is open, and may close it.
class WebPagePopup : public FComponent {
  CLASS(WebPagePopup, FComponent)
 public:
  Part<SceneObject> kWebViewGO;  // the page is made below it
  Ref<WebView> kWebView;

  void OnClickClose() override;
  bool IsBackButton() const override { return false; }

 protected:
  // In the device's pixels: corner is the upper left one, and rest what the whole screen is wider and higher.
  void OpenPage(const std::string& address, Vec2 corner, Vec2 rest);

 private:
  void LoadURL(const std::string& strURL, Vec2 corner, Vec2 rest);
  bool OnShouldClose();
};
DESCRIBE(WebPagePopup, kWebViewGO)
