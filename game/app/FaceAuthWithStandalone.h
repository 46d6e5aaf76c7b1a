#pragma once
#include <string>

// The social sign-in of desktops; this client has none.
class FaceAuthWithStandalone {
 public:
  std::string GetFaceLoginWebView() const { return {}; }
  void ShowFacebookAuth() {}
};
