#pragma once
#include "game/ui/framework/Screen.h"

// A developer's text, under TestString, for a few seconds.
class UITestPopup : public FComponent {
  CLASS(UITestPopup, FComponent)
 public:
  Part<TextLabel> kTextLabel;

  void OnClick_BG() { OnClickClose(); }

  void OnEnabled() override;
  void Renewal(bool bChildren) override;
};
DESCRIBE(UITestPopup, kTextLabel)
OPERATIONS(UITestPopup, OnClick_BG)
