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
  void OnClick_ConfirmBtn() {
    if (!bClose()) SetUIActive(false, true);
  }
};
DESCRIBE(UIGameRewardPopup, kTitleLabel, kComentLabel, kRewardCountLabel)
OPERATIONS(UIGameRewardPopup, OnClick_ConfirmBtn)
REGISTER_CLASS(UIGameRewardPopup)
