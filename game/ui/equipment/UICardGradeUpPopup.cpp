/*
 * Raises a card's Wake by one step and shows the result. The first popup fills in the card's part
 * of UIGradeUpPopup: it takes the named card, previews it as it would be after the step, refuses
 * cards that can't go further and sends the request. The second popup shows the card afterwards,
 * first with the old Wake and then, on an animation event, with the new one and a voice line. Both
 * fetch the card through NamedCard.
 */
#include "game/app/VoiceMgr.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Items.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/character/CardSkillView.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIGradeUpPopup.h"
#include "game/ui/framework/Texts.h"

class UICardGradeUpPopup : public UIGradeUpPopup {
  CLASS(UICardGradeUpPopup, UIGradeUpPopup)
 public:
  Part<TextureView> kCardTex;
  Part<SceneObject> kMainSkill;
  Part<TextLabel> kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel;

  void OnClick_BackBtn() { OnClickClose(); }

 private:
  Kind TheKind() const override { return {"CardInfoPopup", "CharCardSeletePopup", "ResultCardGradeUpPopup"}; }
  // The other overrides read _carddata without a check, so they may run only after this has
  // returned true.
  bool Take() override {
    _carddata = NamedCard();
    return _carddata != nullptr;
  }
  const GameTable::ItemReqList::Param* Cost() const override {
    // Looked up by the present Wake: a card at 2 pays the entry for 2, not for 3.
    return CostAt(_carddata->TableData->WakeReqGroup, _carddata->Wake);
  }
  void ShowThing() override;
  bool Refused() const override;
  void Send(Answer answer) override { GameInfo::Instance().Send_ReqWakeCard(_carddata->CardUID, std::move(answer)); }
  void PlayScene() override { DirectorUIManager::Instance().PlayCardWakeUp(_carddata); }

  std::shared_ptr<CardData> _carddata;
};
DESCRIBE(UICardGradeUpPopup, kCardTex, kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel,
         kMainSkillDesceLabel)
OPERATIONS(UICardGradeUpPopup, OnClick_BackBtn)
REGISTER_CLASS(UICardGradeUpPopup)

void UICardGradeUpPopup::ShowThing() {
  // A copy carries the raised Wake, so the preview doesn't change the player's card.
  CardData next = *_carddata;
  ++next.Wake;
  FLocalizeString::SetLabel(kNameLabel, next.TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, 1,
                                                                   GameSupport::GetMaxLevelCard(next), false, true));
  ShowGrade(kGradeSpr, next.TableData->Grade);
  ShowWake(kWakeSpr, next.Wake);
  kCardTex->texture = CardPicture(*_carddata);
  CardSkillView{kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel}.Show(
      &next);
}

bool UICardGradeUpPopup::Refused() const {
  enum { kNever = 3061, kHighest = 3060 };
  // A highest Wake of 0 means the card can't be raised at all; it gets its own message, even if it
  // also counts as being at its highest.
  const bool never = GameSupport::GetCardMaxWake(*_carddata) == 0;
  if (!never && !GameSupport::IsMaxWakeCard(*_carddata)) return false;
  Toast(never ? kNever : kHighest);
  return true;
}

class UIResultCardGradeUpPopup : public UIResultGradeUpPopup {
  CLASS(UIResultCardGradeUpPopup, UIResultGradeUpPopup)
 public:
  Part<TextureView> kCardTex;
  Part<SceneObject> kMainSkill;
  Part<TextLabel> kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel;

  void UIAniEventChangeIcon();  // amid its opening
  void Renewal(bool bChildren) override;
};
DESCRIBE(UIResultCardGradeUpPopup, kCardTex, kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel,
         kMainSkillDesceLabel)
OPERATIONS(UIResultCardGradeUpPopup, UIAniEventChangeIcon)
REGISTER_CLASS(UIResultCardGradeUpPopup)

void UIResultCardGradeUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto card = NamedCard();
  if (!card) return;
  FLocalizeString::SetLabel(kNameLabel, card->TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, card->Level,
                                                                   GameSupport::GetMaxLevelCard(*card), false, false));
  ShowGrade(kGradeSpr, card->TableData->Grade);
  // The card is already raised here. After a step from 2 to 3 this shows 2, and
  // UIAniEventChangeIcon turns it to 3 during the opening.
  ShowWake(kWakeSpr, card->Wake - 1);
  kCardTex->texture = CardPicture(*card);
  CardSkillView{kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel}.Show(
      card.get());
}

void UIResultCardGradeUpPopup::UIAniEventChangeIcon() {
  const auto card = NamedCard();
  if (!card) return;
  ShowWake(kWakeSpr, card->Wake);
  // Checked on the raised card, so the step that reaches the top gets the WakeMax line.
  const bool highest = GameSupport::IsMaxWakeCard(*card);
  VoiceMgr::Instance().PlaySupporter(highest ? eVOICESUPPORTER::WakeMax : eVOICESUPPORTER::WakeUp, card->TableID);
}
