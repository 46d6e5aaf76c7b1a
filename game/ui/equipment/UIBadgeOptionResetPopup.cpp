/*
 * Shows a badge as it is beside what a reset would make of it, and plays a fade once the server
 * has done it. The base popup checks the price and sends the request. The preview is worked out
 * here from a copy, while the real change arrives with the answer. Unlike raising a level, a reset
 * always ends by closing the popup.
 */
#include "game/app/SoundManager.h"
#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/equipment/UIBadgeChangePopup.h"
#include "game/ui/framework/Texts.h"

// A badge goes back to its first level and gets all attempts anew. Its options stay.
class UIBadgeOptionResetPopup : public UIBadgeChangePopup {
  CLASS(UIBadgeOptionResetPopup, UIBadgeChangePopup)
 public:
  Part<TextureView> kNextBadgeTex;
  Part<TextLabel> kNowLevelLabel, kNextLevelLabel, kNowRemainLabel, kNextRemainLabel;
  std::vector<Part<UIGaugeUnit>> kNowOptGaugeUnitList, kNextOptGaugeUnitList;
  Part<AlphaTween> kResetFadeEff;
  // Also the length of each of the three waits in ShowResult, so changing it stretches the whole
  // routine.
  float kTweenAlphaFadeTime = 0.5f;  // seconds
  Curve kResetFadeEffAniCurve;

  void InitComponent() override;

 private:
  Cost TheCost() const override;
  void ShowBadge() override;
  void Send(OnReceiveCallBack answer) override;
  void Fade(float from, float to);
  Routine ShowResult() override;
};
DESCRIBE(UIBadgeOptionResetPopup, kNextBadgeTex, kNowLevelLabel, kNextLevelLabel, kNowRemainLabel, kNextRemainLabel,
         kNowOptGaugeUnitList, kNextOptGaugeUnitList, kResetFadeEff, kTweenAlphaFadeTime, kResetFadeEffAniCurve)
REGISTER_CLASS(UIBadgeOptionResetPopup)

void UIBadgeOptionResetPopup::InitComponent() {
  Base::InitComponent();
  kResetFadeEff.Show(false);
}

UIBadgeChangePopup::Cost UIBadgeOptionResetPopup::TheCost() const {
  const GameConfig& config = Tables::Config();
  // The price is flat: neither the badge's level nor its spent attempts change it.
  return {eITEMSUBTYPE::MATERIAL_BADGE_INIT_LV, config.BadgeLvInitMatCnt, config.BadgeLvInitCost};
}

void UIBadgeOptionResetPopup::ShowBadge() {
  // A copy, so that the preview can set the level to 0 without touching the player's badge. The
  // options come along unchanged, and ShowBadgeOptions works out their values for that level.
  BadgeData next = *_badgeData;
  next.Level = 0;
  // Relies on Renewal of the base class, which sets the badge's picture before it calls ShowBadge.
  kNextBadgeTex->texture = kBadgeTex->texture;
  FLocalizeString::SetLabel(kNowLevelLabel, BadgeLevelText(_badgeData->Level));
  FLocalizeString::SetLabel(kNextLevelLabel, BadgeLevelText(next.Level));
  FLocalizeString::SetLabel(kNowRemainLabel, BadgeAttemptsText(_badgeData->RemainLvCnt, eTEXTID::GREEN_TEXT_COLOR));
  // Taken from the config, because the copy still carries the old number of attempts.
  FLocalizeString::SetLabel(kNextRemainLabel, BadgeAttemptsText(Tables::Config().BadgeLvCnt));
  ShowBadgeOptions(kNowOptGaugeUnitList, _badgeData.get());
  ShowBadgeOptions(kNextOptGaugeUnitList, &next, eTEXTID::RED_TEXT_COLOR);
}

void UIBadgeOptionResetPopup::Send(OnReceiveCallBack answer) {
  GameInfo::Instance().Send_ReqResetUpgradeBadge(_badgeData->BadgeUID, std::move(answer));
}

void UIBadgeOptionResetPopup::Fade(float from, float to) {
  kResetFadeEff.Show(true);
  kResetFadeEff->Start(from, to, kTweenAlphaFadeTime, 0, &kResetFadeEffAniCurve);
}

Routine UIBadgeOptionResetPopup::ShowResult() {
  constexpr int kBegins = 71, kIsReset = 3163;
  SoundManager::Instance().PlayUISnd(kBegins);
  Fade(0, 1);
  co_yield Seconds(kTweenAlphaFadeTime);
  // The cover is fully drawn by now. Both columns are filled anew as it starts to fade, which
  // hides the jump in the numbers.
  Fade(1, 0);
  Renewal(true);
  co_yield Seconds(kTweenAlphaFadeTime);
  Toast(kIsReset);
  // Leaves the message a moment before closing. At 0.5 seconds a wait, the routine takes 1.5
  // seconds in all.
  co_yield Seconds(kTweenAlphaFadeTime);
  EndResult(true);
}
