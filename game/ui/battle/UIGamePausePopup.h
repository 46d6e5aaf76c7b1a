#pragma once
#include "game/ui/framework/Screen.h"

// The pause of the small games. The battle stands still while it is open.
class UIGamePausePopup : public FComponent {
  CLASS(UIGamePausePopup, FComponent)
 public:
  Part<TextLabel> lbChapter, lbTitle;

  void OnClick_Close();
  void OnClick_ToLobby();
  void OnBtnHelp() { ShowHelp(true); }
  void OnClick_HelpBtn() { ShowHelp(false); }
  void GoToLobby();

  void OnEnabled() override;
  void OnDisabled() override;
  void Renewal(bool bChildren) override;
  void OnFrame() override;
  void OnClickClose() override { SetUIActive(false, false); }
  virtual void SetText();

 private:
  void ShowHelp(bool animated);
  bool IsCovered() const;

  bool _justOpened = false;  // by the key that also closes it
  bool _pressed = false;     // that key, since then; its release would open the next pause
};
DESCRIBE(UIGamePausePopup, lbChapter, lbTitle)
OPERATIONS(UIGamePausePopup, OnClick_Close, OnClick_ToLobby, OnBtnHelp, OnClick_HelpBtn)
