/*
 * Shows the crystals that stage missions pay, an amount taken from the config and not from the
 * result, and ends the result in the panel's place: the button, or the back key once no animation
 * plays, hides the popup and calls World::OnEndResult.
 */
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/ui/framework/Screen.h"

// The crystals that the missions of a stage brought.
class UIGameRewardPopup : public FComponent {
  CLASS(UIGameRewardPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel, kComentLabel, kRewardCountLabel;

  void Renewal(bool bChildren) override {
    Base::Renewal(bChildren);
    FLocalizeString::SetLabel(kRewardCountLabel, +eTEXTID::STACK_COUNT_TXT, {Tables::Config().StageMissionClearCash});
  }
  void OnAfterFrame() override {
    if (!IsPlayAnimtion() && BaseCustomInput::WentBack()) OnClick_ConfirmBtn();
  }
  void OnClick_ConfirmBtn() {
    // While bClose() holds, a press is dropped, so it doesn't end the result again.
    if (bClose()) return;
    SetUIActive(false, true);
    if (World* world = World::Current()) world->OnEndResult();  // the result behind it was confirmed before
  }
};
DESCRIBE(UIGameRewardPopup, kTitleLabel, kComentLabel, kRewardCountLabel)
OPERATIONS(UIGameRewardPopup, OnClick_ConfirmBtn)
REGISTER_CLASS(UIGameRewardPopup)
