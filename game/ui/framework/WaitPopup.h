#pragma once

// Shows that the player has to wait.
class WaitPopup {
 public:
  static void Show(bool bimmediately = false);
  static void Hide();
};
