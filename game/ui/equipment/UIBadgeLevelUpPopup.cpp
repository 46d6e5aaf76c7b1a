/*
 * Spends gold and items on one attempt to raise a badge's level and plays its outcome. The base
 * popup checks the price and sends; this class remembers the level before the attempt and compares
 * it afterwards, since a successful reply says only that the attempt took place. The popup stays
 * open for another attempt until the attempts or the levels run out.
 */
#include <algorithm>

#include "game/app/SoundManager.h"
#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/equipment/UIBadgeChangePopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

// One attempt after another to raise a badge's level. The server rolls.
class UIBadgeLevelUpPopup : public UIBadgeChangePopup {
  CLASS(UIBadgeLevelUpPopup, UIBadgeChangePopup)
 public:
  std::vector<Part<UIGaugeUnit>> kOptGaugeUnitList;
  Part<TextLabel> kNowLevelLabel, kNextLevelLabel, kRemainLabel, kRateLabel;
  Part<SceneObject> kSuccessEff, kAfterSuccessEff, kFailEff;
  Part<SceneObject> kResultFrame, kSuccess, kFail;

  void OnEnabled() override;

 private:
  int LevelIndex() const;
  Cost TheCost() const override;
  void ShowBadge() override;
  void Send(OnReceiveCallBack answer) override;
  void DisableEffects();
  Routine ShowResult() override;

  int _badgeCurLv = 0;  // before the attempt
};
DESCRIBE(UIBadgeLevelUpPopup, kOptGaugeUnitList, kNowLevelLabel, kNextLevelLabel, kRemainLabel, kRateLabel, kSuccessEff,
         kAfterSuccessEff, kFailEff, kResultFrame, kSuccess, kFail)
REGISTER_CLASS(UIBadgeLevelUpPopup)

void UIBadgeLevelUpPopup::DisableEffects() {
  for (const Part<SceneObject>& part : {kSuccessEff, kAfterSuccessEff, kFailEff, kResultFrame, kSuccess, kFail})
    part->SwitchOn(false);
}

void UIBadgeLevelUpPopup::OnEnabled() {
  // Effects go off before the base class enables the screen, so that none left on in the template
  // shows at opening.
  DisableEffects();
  Base::OnEnabled();
}

int UIBadgeLevelUpPopup::LevelIndex() const {
  // The tables have one entry per level that can still be left. With BadgeLvCnt 5, levels 0 to 4
  // are their own index, and level 5 stays on the last entry, 4, instead of running past the end.
  return std::clamp(_badgeData->Level, 0, Tables::Config().BadgeLvCnt - 1);
}

UIBadgeChangePopup::Cost UIBadgeLevelUpPopup::TheCost() const {
  const GameConfig& config = Tables::Config();
  return {eITEMSUBTYPE::MATERIAL_BADGE_LEVELUP, EntryAt(config.BadgeLvUpMatCntByLv, LevelIndex()),
          EntryAt(config.BadgeLvUpCostByLv, LevelIndex())};
}

void UIBadgeLevelUpPopup::ShowBadge() {
  constexpr int kRate = 1466, kBlue = 227;
  const BadgeData& badge = *_badgeData;
  ShowBadgeOptions(kOptGaugeUnitList, &badge);
  FLocalizeString::SetLabel(kNowLevelLabel, BadgeLevelText(badge.Level));
  // Capped, so that a badge at the top shows its own level as the next one.
  FLocalizeString::SetLabel(kNextLevelLabel, BadgeLevelText(std::min(badge.Level + 1, Tables::Config().BadgeLvCnt)));
  FLocalizeString::SetLabel(kRemainLabel, BadgeAttemptsText(badge.RemainLvCnt));
  const int rate = EntryAt(Tables::Config().BadgeLvUpRateByLv, LevelIndex());
  FLocalizeString::SetLabel(kRateLabel, Text(kRate) + Text(Phrase::kPercent, {Text(kBlue, {rate})}));
  kUpgradeBtn->SwitchOn(badge.RemainLvCnt >= 1);
}

void UIBadgeLevelUpPopup::Send(OnReceiveCallBack answer) {
  // Kept before sending: once the answer is in, the badge holds the new level, and ShowResult
  // could no longer tell a rise from a failure.
  _badgeCurLv = _badgeData->Level;
  GameInfo::Instance().Send_ReqUpgradeBadge(_badgeData->BadgeUID, std::move(answer));
}

Routine UIBadgeLevelUpPopup::ShowResult() {
  constexpr int kRose = 28, kStayed = 73, kNoFurther = 3164;
  co_yield NextFrame();
  DisableEffects();
  const bool rose = _badgeCurLv < _badgeData->Level;
  const Part<SceneObject>& effect = rose ? kSuccessEff : kFailEff;
  if (effect) PlayEffect(*effect);
  SoundManager::Instance().PlayUISnd(rose ? kRose : kStayed);
  co_yield Seconds(1.5f);

  // Only now do the labels change, so the new level doesn't give the outcome away while the first
  // effect plays.
  Renewal(true);
  kResultFrame->SwitchOn(true);
  (rose ? kSuccess : kFail)->SwitchOn(true);
  if (rose && kAfterSuccessEff) PlayEffect(*kAfterSuccessEff);
  co_yield Seconds(2);

  DisableEffects();
  // A rise from 4 to 5 with BadgeLvCnt 5 ends the series even with attempts left: the message
  // shows for a second, then EndResult closes the popup. Otherwise it frees the button for the
  // next attempt.
  const bool goesOn = _badgeData->RemainLvCnt >= 1 && _badgeData->Level < Tables::Config().BadgeLvCnt;
  if (!goesOn) Toast(kNoFurther);
  if (!goesOn) co_yield Seconds(1);
  EndResult(!goesOn);
}
