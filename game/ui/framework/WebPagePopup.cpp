/*
 * Makes a web view, loads its address half a second later and removes it on closing. kWebView also
 * marks that a page exists: OpenPage makes no second one, and LoadURL needs it.
 */
#include "game/ui/framework/WebPagePopup.h"

#include "engine/services/WebView.h"
#include "game/app/AppMgr.h"

void WebPagePopup::OpenPage(const std::string& address, Vec2 corner, Vec2 rest) {
  if (kWebView || !kWebViewGO) return;
  SceneObject* page = NewObject("WebView", kWebViewGO.get());
  page->SetLocal({});
  kWebView = page->Attach<WebView>();
  Later("LoadURL", 0.5f, [=, this] { LoadURL(address, corner, rest); });
}

void WebPagePopup::LoadURL(const std::string& strURL, Vec2 corner, Vec2 rest) {
  if (!kWebView) return;
  const AppMgr& app = AppMgr::Instance();
  kWebView->scrollBar = false;
  kWebView->onCloseRequest = Bound(this, &WebPagePopup::OnShouldClose);
  kWebView->background = {0, 0, 0, 1};
  // rest covers both margins: with corner.x 50 and rest.x 100, a 1080 wide screen gives a 980 wide
  // frame and leaves 50 at the right.
  kWebView->SetFrame(corner.x, corner.y, static_cast<float>(app.DeviceWidth) - rest.x,
                     static_cast<float>(app.DeviceHeight) - rest.y);
  kWebView->ClearCache();
  kWebView->Load(strURL);
  kWebView->Show();
}

bool WebPagePopup::OnShouldClose() {
  OnClickClose();
  return true;
}

void WebPagePopup::OnClickClose() {
  if (kWebView) {
    kWebView->ClearCache();
    kWebView->ClearCookies();
    Remove(&kWebView->object());
    kWebView = nullptr;
  }
  // After an early close this call still waits, and would load the old address into the next page.
  DropCalls("LoadURL");
  Base::OnClickClose();
}
