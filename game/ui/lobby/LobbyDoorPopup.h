#pragma once
#include <functional>

// Closes a door before the lobby's camera, moves what is behind it, and opens it again.
class LobbyDoorPopup {
 public:
  using OnDoorPopupCallBack = std::function<void()>;
  static void Show(OnDoorPopupCallBack callback, bool autoHide);  // autoHide: it opens by itself after the callback
};
