#pragma once
#include "game/ui/framework/WebPagePopup.h"

// A web page that fills the screen. Its title and address are given under WebViewTitle and WebViewAddr.
class UIWebViewPopup : public WebPagePopup {
  CLASS(UIWebViewPopup, WebPagePopup)
 public:
  Part<PushButton> kCloseBtn;
  Part<TextLabel> kTitleLabel;

  void OnClick_CloseBtn() { OnClickClose(); }
  void OnClick_BackBtn();

  void SetUIActive(bool bActive, bool bAnimation) override;
  void InitComponent() override;
  void OnClickClose() override;
};
DESCRIBE(UIWebViewPopup, kCloseBtn, kTitleLabel)
OPERATIONS(UIWebViewPopup, OnClick_CloseBtn, OnClick_BackBtn)
