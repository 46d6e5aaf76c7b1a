#pragma once
#include "engine/base/DateTime.h"
#include "game/modes/minigames/MiniGameEnums.h"
#include "game/ui/framework/Screen.h"

// A button that answers when the finger comes down, not when it leaves: at full speed that is a tenth of a second.
class QuickButton : public PushButton {
  CLASS(QuickButton, PushButton)
 public:
  void OnPressed(bool down) override;
  void OnTapped() override {}
};

// What the player sees of a mini-game in place of the battle's own panel. Both games know two sides and a pause: keys,
// mouse buttons and gamepads are read here.
class UISpecialModePanel : public FComponent {
  CLASS(UISpecialModePanel, FComponent)
 public:
  virtual void OnBtnPause() = 0;  // each game opens its pause there

  static void UpdateKeyMappingType(bool isKeyBoard);  // which device's keys the buttons show

 protected:
  static void ShowKeys(PushButton* left, PushButton* right, PushButton* pause);
  static void ShowClock(const Part<TextLabel>& label, TimeSpan time);  // minutes, seconds and their hundredths
  static eScopeDir SidePressed();                                      // in this frame
  bool TakePauseKey();  // in each frame; false: the rest of this one is to be left out
  bool IsHeld();        // the world stands still
  void OpenPause();     // which holds it

 private:
  bool _wasHeld = false;  // in the last frame
};
