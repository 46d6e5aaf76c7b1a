#pragma once
#include "game/ui/framework/Screen.h"

// The terms of use, which every player accepts once.
class UILawPopup : public FComponent {
  CLASS(UILawPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel;
  Part<TextLabel> kAgreeLabel;
  Part<ScrollText> kTermsofUseLabel;
  Part<ScrollText> kPrivacyPolicyLabel;

  void OnClick_OKBtn();
  void OnClick_CloseBtn();

  void InitComponent() override;
};
DESCRIBE(UILawPopup, kTitleLabel, kAgreeLabel, kTermsofUseLabel, kPrivacyPolicyLabel)
OPERATIONS(UILawPopup, OnClick_OKBtn, OnClick_CloseBtn)
