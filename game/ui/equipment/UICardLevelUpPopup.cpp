/*
 * Supplies the card's side of raising a level with spare cards and items. UILevelUpPopup asks
 * these overrides for the level, experience, cost and materials, and for the drawing of the card.
 * Send notes the level before the request goes out; AfterGain compares it with the level
 * afterwards to decide on a voice line. AtTheEnd starts the full-growth scene where it applies and
 * moves the tutorial on.
 */
#include "game/app/VoiceMgr.h"
#include "game/data/CardData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/net/records/CardRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UILevelUpPopup.h"

using Param = UIValue::EParamType;

class UICardLevelUpPopup : public UILevelUpPopup {
  CLASS(UICardLevelUpPopup, UILevelUpPopup)
 public:
  Part<TextureView> kCardTex;

 private:
  Kind TheKind() const override {
    return {UIItemListSlot::ePosType::Card_LevelUpMatList,
            UIItemListSlot::ePosType::Card_LevelUpMatItemList,
            eContentsPosKind::CARD,
            1319,
            eITEMSUBTYPE::MATERIAL_CARD_LEVELUP,
            "CardInfoPopup",
            "CharCardSeletePopup"};
  }
  bool Take() override;
  int Level() const override { return _carddata->Level; }
  int Exp() const override { return _carddata->Exp; }
  // Answers 0 without a card; the neighbouring overrides need Take to have succeeded.
  int HighestLevel() const override { return _carddata ? GameSupport::GetMaxLevelCard(*_carddata) : 0; }
  int LevelAt(int exp) const override { return GameSupport::GetCardExpLevel(*_carddata, exp); }
  float GaugeAt(int level, int exp) const override { return GameSupport::GetCardLevelExpGauge(*_carddata, level, exp); }
  int ExpToHighest() const override { return GameSupport::GetRemainCardExpToMaxLevel(*_carddata); }
  // The list holds one entry, the card itself, so the result is the price for a single material.
  int PriceOfOne() const override { return GameSupport::GetCardLevelUpCost(*_carddata, {_carddata}); }
  std::vector<Material> Things(bool sortUp) const override;
  void ShowThing() override;
  void ShowValues(int from, int to) override;
  void Send(const Uids& things, const std::vector<MatItemData>& items, Answer answer) override;
  eGrowState StateOf(const PktMsgType* reply) const override;
  void AfterGain() override;
  void AtTheEnd() override;

  std::shared_ptr<CardData> _carddata;
  int _levelbefore = 0;
};
DESCRIBE(UICardLevelUpPopup, kCardTex)
REGISTER_CLASS(UICardLevelUpPopup)

bool UICardLevelUpPopup::Take() {
  _carddata = NamedCard();
  return _carddata != nullptr;
}

std::vector<UILevelUpPopup::Material> UICardLevelUpPopup::Things(bool sortUp) const {
  RecordList<CardData> spare = GameInfo::Instance().CardList();
  // Leaves out cards of the same TableID, which also removes the card being raised, and cards that
  // aren't spare.
  std::erase_if(spare, [&](const auto& card) { return card->TableID == _carddata->TableID || !IsSpare(*card); });
  return Sorted(spare, sortUp, &CardData::CompareFuncGradeLevel, &GameSupport::GetCardMatExp);
}

void UICardLevelUpPopup::ShowThing() {
  FLocalizeString::SetLabel(kNameLabel, _carddata->TableData->Name);
  ShowGrade(kGradeSpr, _carddata->TableData->Grade);
  ShowWake(kWakeSpr, _carddata->Wake);
  kCardTex->texture = CardPicture(*_carddata);
}

void UICardLevelUpPopup::ShowValues(int from, int to) {
  const CardData& card = *_carddata;
  kMainStatusUnit->InitStatusUnit(+eTEXTID::STAT_HP, card.GetCardHP(from), card.GetCardHP(to), 0);
  kSubStatusUnit->InitStatusUnit(+eTEXTID::STAT_DEF, card.GetCardDEF(from), card.GetCardDEF(to), 0);
}

void UICardLevelUpPopup::Send(const Uids& things, const std::vector<MatItemData>& items, Answer answer) {
  // Has to be stored before the request, because the answer may change the level of this same
  // card.
  _levelbefore = _carddata->Level;
  GameInfo::Instance().Send_ReqLvUpCard(_carddata->CardUID, !items.empty(), things, items, std::move(answer));
}

eGrowState UICardLevelUpPopup::StateOf(const PktMsgType* reply) const {
  const auto* grown = dynamic_cast<const PktInfoCardGrow*>(reply);
  // A reply that is null or of another type counts as an ordinary success.
  return grown ? grown->growState_ : eGrowState::SUCC_NOR;
}

void UICardLevelUpPopup::AfterGain() {
  // A gain from level 10 to 12 plays the line once; experience that stays within level 10 plays
  // nothing.
  if (_levelbefore != _carddata->Level)
    VoiceMgr::Instance().PlaySupporter(eVOICESUPPORTER::LevelUp, _carddata->TableID);
}

// Fully grown: it has another picture from now on.
void UICardLevelUpPopup::AtTheEnd() {
  if (GameSupport::IsCardOpenTerms_Effect(*_carddata)) {
    // The scene takes no arguments, so what it is about is put into UIValue before it starts.
    UIValue::Instance().SetValue(Param::SelectRewardType, eREWARDTYPE::CARD);
    UIValue::Instance().SetValue(Param::CardUID, _carddata->CardUID);
    DirectorUIManager::Instance().PlayMaxLevel();
  }
  // Runs with or without the scene above.
  if (GameSupport::IsTutorial()) GameSupport::TutorialNext();
}
