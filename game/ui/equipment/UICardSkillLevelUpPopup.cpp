/*
 * Raises a card's skill level with a material, then shows the outcome. The first popup answers
 * UISkillLevelUpPopup's questions about the card, draws the gain in stats and passes the chosen
 * material on to the server. The second popup stands apart from the first: it fetches the card
 * anew through NamedCard, plays a sound and a voice line when enabled, and draws the card with the
 * skill level it has by then.
 */
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CardData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CardSkillView.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/SkillMaterials.h"
#include "game/ui/equipment/UISkillLevelUpPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

class UICardSkillLevelUpPopup : public UISkillLevelUpPopup {
  CLASS(UICardSkillLevelUpPopup, UISkillLevelUpPopup)
 public:
  Part<TextureView> kCardTex;

 private:
  Kind TheKind() const override {
    return {UIItemListSlot::ePosType::Card_SkillLevelUpMatList, UIItemListSlot::ePosType::Card_SkillLevelUpMatItemList,
            "CardInfoPopup", "CharCardSeletePopup", "ResultCardSkillLevelUpPopup"};
  }
  // The overrides below read _carddata unchecked, so this must have returned true before they are
  // called.
  bool Take() override {
    _carddata = NamedCard();
    return _carddata != nullptr;
  }
  std::vector<MatSkillData> Materials() const override { return SkillMaterials(*_carddata); }
  int SkillLevel() const override { return _carddata->SkillLv; }
  int HighestSkillLevel() const override { return GameSupport::GetMaxSkillLevelCard(); }
  int Cost() const override { return GameSupport::GetCardSkillLevelUpCost(*_carddata, 1); }
  void ShowThing() override;
  void ShowSkill(int level) override;
  void Send(int type, std::int64_t material, Answer answer) override {
    GameInfo::Instance().Send_ReqSkillLvUpCard(_carddata->CardUID, type, material, std::move(answer));
  }

  std::shared_ptr<CardData> _carddata;
};
DESCRIBE(UICardSkillLevelUpPopup, kCardTex)
REGISTER_CLASS(UICardSkillLevelUpPopup)

void UICardSkillLevelUpPopup::ShowThing() {
  FLocalizeString::SetLabel(kNameLabel, _carddata->TableData->Name);
  ShowGrade(kGradeSpr, _carddata->TableData->Grade);
  kTargetSlot->UpdateSlot(UIItemListSlot::ePosType::Info, 0, _carddata);
  kCardTex->texture = CardPicture(*_carddata);
}

void UICardSkillLevelUpPopup::ShowSkill(int level) {
  // The stats at the asked level come from a copy, so the real card keeps its SkillLv.
  CardData next = *_carddata;
  next.SkillLv = level;
  const std::vector<float>& rates = Tables::Config().CardSkillLvStatRate;
  // The gain is the difference of the two rates in percent: 0.10 now and 0.15 at the new level
  // give 5. Both stats get the same figure.
  const float percent = (EntryAt(rates, level) - EntryAt(rates, _carddata->SkillLv)) * 100;
  kMainStatusUnit->InitStatusUnit(+eTEXTID::STAT_HP, _carddata->GetCardHP(), next.GetCardHP(), percent);
  kSubStatusUnit->InitStatusUnit(+eTEXTID::STAT_DEF, _carddata->GetCardDEF(), next.GetCardDEF(), percent);
  // Describes the skill at the new level, not at the present one.
  CardSubSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel}.Show(next, level);
}

class UIResultCardSkillLevelUpPopup : public FComponent {
  CLASS(UIResultCardSkillLevelUpPopup, FComponent)
 public:
  Part<TextureView> kCardTex;
  Part<UIGaugeUnit> kExpGaugeUnit;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;

  void OnClick_ConfirmBtn() { OnClickClose(); }
  void OnClick_CardBtn() {}
  void OnEnabled() override;
  void Renewal(bool bChildren) override;
};
DESCRIBE(UIResultCardSkillLevelUpPopup, kCardTex, kExpGaugeUnit, kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel)
OPERATIONS(UIResultCardSkillLevelUpPopup, OnClick_ConfirmBtn, OnClick_CardBtn)
REGISTER_CLASS(UIResultCardSkillLevelUpPopup)

void UIResultCardSkillLevelUpPopup::OnEnabled() {
  constexpr int kRaised = 5;
  SoundManager::Instance().PlayUISnd(kRaised);
  if (const auto card = NamedCard()) {
    // Read from the card after the raise, so reaching the top picks SkillLvMax. Without a card the
    // sound still plays, but no voice.
    const bool highest = GameSupport::IsMaxSkillLevelCard(*card);
    VoiceMgr::Instance().PlaySupporter(highest ? eVOICESUPPORTER::SkillLvMax : eVOICESUPPORTER::SkillLvUp,
                                       card->TableID);
  }
  Base::OnEnabled();
}

void UIResultCardSkillLevelUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto card = NamedCard();
  if (!card) return;
  kCardTex->texture = CardPicture(*card);
  // This gauge is the card's level progress, not that of the skill.
  ShowGauge(kExpGaugeUnit, GameSupport::GetCardLevelExpGauge(*card, card->Level, card->Exp));
  CardSubSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel}.Show(*card, card->SkillLv);
}
