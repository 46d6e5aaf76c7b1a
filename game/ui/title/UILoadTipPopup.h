/*
 * Keeps the number of the character on show, which the arrows turn by one either way and Renewal
 * draws; InitComponent goes back to the first.
 */
#pragma once
#include "game/ui/framework/Screen.h"

// Introduces three of the characters while packages are downloaded, with their voices.
class UILoadTipPopup : public FComponent {
  CLASS(UILoadTipPopup, FComponent)
 public:
  Part<TextLabel> kNameLabel, kCvLabel, kIllustLabel, kTalkLabel;
  Part<ScrollText> kTextList;
  Part<PushButton> kCvPlayBtn, kArrow_RBtn, kArrow_LBtn;
  std::vector<Part<SceneObject>> kPortraitList;

  void OnClick_CvPlayBtn();
  void OnClick_Arrow_LBtn() { Turn(-1); }
  void OnClick_Arrow_RBtn() { Turn(1); }

  void InitComponent() override { _charid = 1; }
  void Renewal(bool bChildren) override;
  bool IsBackButton() const override { return false; }

 private:
  void Turn(int by);
  // From 1 to 3. The portrait at _charid - 1 is the one shown, and the same number selects the
  // voice in the title's PlaySound.
  int _charid = 1;
};
DESCRIBE(UILoadTipPopup, kNameLabel, kCvLabel, kIllustLabel, kTalkLabel, kTextList, kCvPlayBtn, kArrow_RBtn,
         kArrow_LBtn, kPortraitList)
OPERATIONS(UILoadTipPopup, OnClick_CvPlayBtn, OnClick_Arrow_LBtn, OnClick_Arrow_RBtn)
