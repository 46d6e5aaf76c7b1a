#pragma once
#include "game/ui/framework/Screen.h"

// One line about what happened. It closes by itself, and the next one follows.
class UIMessageEventPopup : public FComponent {
  CLASS(UIMessageEventPopup, FComponent)
 public:
  Part<AtlasSprite> kIconSpr;
  Part<TextLabel> kCountLabel, kTitleLabel, kTextLabel;

  bool InitMessageEventPopup(const std::string& text);

  void Renewal(bool) override {}
  void OnClose() override;
  bool IsBackButton() const override { return false; }
};
DESCRIBE(UIMessageEventPopup, kIconSpr, kCountLabel, kTitleLabel, kTextLabel)
