#pragma once

class UIWaitPopup;

// Shows that the player has to wait for the server.
class WaitPopup {
 public:
  static void Show(bool bimmediately = false);
  static void Hide();
  static void EndFadeOut();  // nothing may cover what the player has to see
  static UIWaitPopup* GetWaitPopup();
};
