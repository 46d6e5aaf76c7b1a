#pragma once
#include "game/ui/framework/Screen.h"

// A line of text over everything else. A new one takes the place of the old one at once.
class UIMessageToastPopup : public FComponent {
  CLASS(UIMessageToastPopup, FComponent)
 public:
  Part<TextLabel> kTextLabel;
  Part<PushButton> kBGBtn;  // covers the screen

  bool InitMessageToastPopup(const std::string& text, bool bautoclose);
  void OnClick_BG() { OnClickClose(); }

  void Renewal(bool) override {}
  void OnClickClose() override;
};
DESCRIBE(UIMessageToastPopup, kTextLabel, kBGBtn)
OPERATIONS(UIMessageToastPopup, OnClick_BG)
