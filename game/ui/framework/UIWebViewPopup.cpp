#include "game/ui/framework/UIWebViewPopup.h"

#include "engine/services/WebView.h"
#include "game/rules/GameSupport.h"

// Texts
constexpr int kServerMovePage = 3229, kServerMove = 6002;

REGISTER_CLASS(UIWebViewPopup)

// The next page may be asked for while it still closes: it is enabled then, but has no page any more.
void UIWebViewPopup::SetUIActive(bool bActive, bool bAnimation) {
  Base::SetUIActive(bActive, bAnimation);
  if (bActive && !kWebView) InitComponent();
}

void UIWebViewPopup::InitComponent() {
  UIValue& values = UIValue::Instance();
  FLocalizeString::SetLabel(kTitleLabel, values.GetValueOr<std::string>(UIValue::EParamType::WebViewTitle, ""));
  OpenPage(values.GetValueOr<std::string>(UIValue::EParamType::WebViewAddr, ""), {50, 150}, {100, 200});
}

void UIWebViewPopup::OnClick_BackBtn() {
  if (kWebView && kWebView->CanGoBack())
    kWebView->GoBack();
  else
    OnClickClose();
}

void UIWebViewPopup::OnClickClose() {
  Base::OnClickClose();
  const FLocalizeString& texts = FLocalizeString::Instance();
  GameSupport::OpenWebView_ServerRelocate(texts.GetText(kServerMove), texts.GetText(kServerMovePage));
}
