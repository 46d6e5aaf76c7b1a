#pragma once
#include "game/ui/framework/Screen.h"

class WebView;

// A web page in a frame of the screen. Its title and address are given under WebViewTitle and WebViewAddr.
class UIWebViewPopup : public FComponent {
  CLASS(UIWebViewPopup, FComponent)
 public:
  Part<PushButton> kCloseBtn;
  Part<TextLabel> kTitleLabel;
  Part<SceneObject> kWebViewGO;  // the page is made below it
  Ref<WebView> kWebView;         // only while the popup is open

  void OnClick_CloseBtn() { OnClickClose(); }
  void OnClick_BackBtn();
  bool OnShouldClose();

  void SetUIActive(bool bActive, bool bAnimation) override;
  void InitComponent() override;
  void OnClickClose() override;
  bool IsBackButton() const override { return false; }

 private:
  void LoadURL(const std::string& strURL);
};
DESCRIBE(UIWebViewPopup, kCloseBtn, kTitleLabel, kWebViewGO)
OPERATIONS(UIWebViewPopup, OnClick_CloseBtn, OnClick_BackBtn)
