#pragma once
#include "game/ui/framework/Screen.h"

// The terms of use, which every player accepts once in the title, and can read again in the lobby.
class UILawPopup : public FComponent {
  CLASS(UILawPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel;
  Part<TextLabel> kAgreeLabel;
  Part<ScrollText> kTermsofUseLabel;
  Part<ScrollText> kPrivacyPolicyLabel;
  Part<SceneObject> kAnswers;  // while they are to be accepted
  Part<PushButton> kReadBtn;   // and later

  void OnClick_OKBtn();
  void OnClick_CloseBtn();

  void InitComponent() override;
};
DESCRIBE(UILawPopup, kTitleLabel, kAgreeLabel, kTermsofUseLabel, kPrivacyPolicyLabel, kAnswers, kReadBtn)
OPERATIONS(UILawPopup, OnClick_OKBtn, OnClick_CloseBtn)
