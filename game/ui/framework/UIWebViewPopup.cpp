#include "game/ui/framework/UIWebViewPopup.h"

#include "engine/services/WebView.h"
#include "game/app/AppMgr.h"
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
  if (kWebView || !kWebViewGO) return;
  SceneObject* page = NewObject("WebView", kWebViewGO.get());
  page->SetLocal({});
  kWebView = page->Attach<WebView>();
  const auto address = values.GetValueOr<std::string>(UIValue::EParamType::WebViewAddr, "");
  Later("LoadURL", 0.5f, [this, address] { LoadURL(address); });
}

void UIWebViewPopup::LoadURL(const std::string& strURL) {
  if (!kWebView) return;
  const AppMgr& app = AppMgr::Instance();
  kWebView->scrollBar = false;
  kWebView->onCloseRequest = Bound(this, &UIWebViewPopup::OnShouldClose);
  kWebView->background = {0, 0, 0, 1};
  kWebView->SetFrame(50, 150, static_cast<float>(app.DeviceWidth - 100), static_cast<float>(app.DeviceHeight - 200));
  kWebView->ClearCache();
  kWebView->Load(strURL);
  kWebView->Show();
}

void UIWebViewPopup::OnClick_BackBtn() {
  if (kWebView && kWebView->CanGoBack())
    kWebView->GoBack();
  else
    OnClickClose();
}

bool UIWebViewPopup::OnShouldClose() {
  OnClickClose();
  return true;
}

void UIWebViewPopup::OnClickClose() {
  if (kWebView) {
    kWebView->ClearCache();
    kWebView->ClearCookies();
    Remove(&kWebView->object());
    kWebView = nullptr;
  }
  DropCalls("LoadURL");
  Base::OnClickClose();
  const FLocalizeString& texts = FLocalizeString::Instance();
  GameSupport::OpenWebView_ServerRelocate(texts.GetText(kServerMove), texts.GetText(kServerMovePage));
}
