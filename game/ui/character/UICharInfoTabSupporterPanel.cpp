#include <algorithm>

#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/character/UISkillListSlot.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"

using Param = UIValue::EParamType;

// Who supports the heroine: three cards, what the first one does for her, and her skills, which ask for some cards.
class UICharInfoTabSupporterPanel : public FComponent, public ItemSlotOwner {
  CLASS(UICharInfoTabSupporterPanel, FComponent)
 public:
  std::vector<Part<UIItemListSlot>> kCardList;
  std::vector<Part<AtlasSprite>> kEmptyList;
  std::vector<Part<TextLabel>> kLockList;  // on the plates of those that aren't open yet
  Part<SceneObject> kMainSkill;
  Part<TextLabel> kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel;
  std::vector<Part<UISkillListSlot>> kSkillList;

  void OnClick_CardChangeBtn(int index);
  void OnClick_SkillBtn();

  void OnCreated() override;
  void OnEnabled() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowCard(std::size_t place);
  void ShowMainSkill();
  std::shared_ptr<CharData> _chardata;
  RecordList<CardData> _cardlist;
};
DESCRIBE(UICharInfoTabSupporterPanel, kCardList, kEmptyList, kLockList, kMainSkill, kMainSkillNameLabel,
         kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel, kSkillList)
OPERATIONS(UICharInfoTabSupporterPanel, OnClick_CardChangeBtn, OnClick_SkillBtn)
REGISTER_CLASS(UICharInfoTabSupporterPanel)

static int OpeningLevel(int place) {
  return EntryAt(Tables::Config().CharCardSlotLimitLevel, place);
}

void UICharInfoTabSupporterPanel::OnCreated() {
  Base::OnCreated();
  Type = TYPE::Tab;
}

void UICharInfoTabSupporterPanel::OnEnabled() {
  ShowAtHome();
  Base::OnEnabled();
}

void UICharInfoTabSupporterPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _chardata = GameInfo::Instance().GetCharData(UIValue::Instance().GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  if (!_chardata) return;
  _cardlist = CardsOf(_chardata->EquipCard);
  for (std::size_t i = 0; i < std::min(kSkillList.size(), _chardata->EquipSkill.size()); ++i) {
    const int place = static_cast<int>(i);
    kSkillList[i]->ParentGO = &object();
    kSkillList[i]->UpdateSlot(UISkillListSlot::ePOS::VIEW, place, EquippedSkill(*_chardata, place), _chardata,
                              _cardlist, true);
  }
  for (std::size_t i = 0; i < std::min({kCardList.size(), kEmptyList.size(), kLockList.size(), _cardlist.size()}); ++i)
    ShowCard(i);
  ShowMainSkill();
}

void UICharInfoTabSupporterPanel::ShowCard(std::size_t place) {
  const auto& card = _cardlist[place];
  const Part<UIItemListSlot>& slot = kCardList[place];
  const int level = OpeningLevel(static_cast<int>(place));
  slot.Show(card != nullptr);
  kEmptyList[place].Show(!card);
  if (SceneObject* plate = kLockList[place] ? kLockList[place]->object().parent() : nullptr)
    plate->SwitchOn(!card && _chardata->Level < level);
  FLocalizeString::SetLabel(kLockList[place], +eTEXTID::LEVEL_TXT_NOW_LV, {level});
  if (!card) return;
  slot->ParentGO = &object();
  slot->UpdateSlot(UIItemListSlot::ePosType::EquipCard, static_cast<int>(place), card);
  slot->SetActiveItemStateUnit(false);
  slot->SetActiveNotice(GameSupport::CheckCardData(*card));
}

void UICharInfoTabSupporterPanel::ShowMainSkill() {
  constexpr int kSeconds = 263;
  constexpr float kGap = 10;
  const auto first = _cardlist.empty() ? nullptr : _cardlist.front();
  const GameTable::Card::Param* row = first ? first->TableData : nullptr;
  const bool skilled = row && row->MainSkillEffectName > 0;
  kMainSkill->SwitchOn(skilled);
  if (!skilled) return;
  FLocalizeString::SetLabel(kMainSkillNameLabel, row->MainSkillEffectName);
  FLocalizeString::SetLabel(kMainSkillDesceLabel, GameSupport::GetCardMainSkillDesc(*row, first->Wake));
  const std::string wake = Text(+eTEXTID::LEVEL_NOW_TEXT_COLOR, {Text(+eTEXTID::PLUS_TEXT, {first->Wake})});
  FLocalizeString::SetLabel(kMainSkillLevelLabel, first->Wake > 0 ? wake : "");
  const Vec3 name = kMainSkillNameLabel->object().local().position;
  kMainSkillLevelLabel->object().SetLocalPosition({name.x + kMainSkillNameLabel->TextSize().x + kGap, name.y, 0});
  kMainSkillTimeLabel.Show(row->CoolTime != 0);
  FLocalizeString::SetLabel(kMainSkillTimeLabel, kSeconds, {row->CoolTime});
}

// ---- Taps

void UICharInfoTabSupporterPanel::OnClick_CardChangeBtn(int index) {
  enum { kNoCard = 3020, kAllAtWork = 3038, kNotYet = 3012 };
  const auto& cards = GameInfo::Instance().CardList();
  if (cards.empty()) return Toast(kNoCard);
  if (std::ranges::all_of(cards, [](const auto& card) { return GameSupport::IsEquipAndUsingCardData(card->CardUID); }))
    return Toast(kAllAtWork);
  if (!_chardata || !_manager) return;
  if (_chardata->Level < OpeningLevel(index)) return MessageToastPopup::Show(Text(kNotYet, {OpeningLevel(index)}));
  UIValue::Instance().SetValue(Param::CharEquipCardSlot, index);
  _manager->ShowUI("CharCardSeletePopup", true);
}

void UICharInfoTabSupporterPanel::OnClick_SkillBtn() {
  auto* panel = _manager ? _manager->GetActiveUI<UICharInfoPanel>("CharInfoPanel") : nullptr;
  if (panel) panel->kMainTab->SetTab(+eCHARINFOTAB::SKILL, SelectEvent::Code);
}
