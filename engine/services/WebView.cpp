/*
 * Remembers what a web view is told and shows no page; without onCloseRequest a request to close
 * is granted.
 */
#include "engine/services/WebView.h"

REGISTER_CLASS(WebView)

void WebView::SetFrame(float newX, float newY, float newWidth, float newHeight) {
  x = newX;
  y = newY;
  width = newWidth;
  height = newHeight;
}

void WebView::Load(const std::string& address) {
  address_ = address;
}

bool WebView::RequestClose() {
  return !onCloseRequest || onCloseRequest();
}
