/*
 * Shows the selected character's support cards, the skills of the first card and her own equipped
 * skills. Renewal looks up the character by CharSelUID, derives the card list from her EquipCard,
 * draws the skill slots and then has ShowCard draw each place. A place holds a card, is open but
 * empty, or is still locked by level. Taps lead to the card choice popup or to the skill tab of
 * the surrounding panel.
 */
#include <algorithm>

#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CardSkillView.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/character/UISkillListSlot.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"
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
  std::vector<Part<PushButton>> kChangeList;
  Part<SceneObject> kCalledSkill;  // that of the first card, which the player calls in a fight
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel;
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
  std::shared_ptr<CharData> _chardata;
  // Follows the places, not just the cards that are there: an entry is null where a place is
  // empty.
  RecordList<CardData> _cardlist;
};
DESCRIBE(UICharInfoTabSupporterPanel, kCardList, kEmptyList, kLockList, kChangeList, kCalledSkill, kSkillNameLabel,
         kSkillLevelLabel, kSkillDesceLabel, kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel,
         kMainSkillDesceLabel, kSkillList)
OPERATIONS(UICharInfoTabSupporterPanel, OnClick_CardChangeBtn, OnClick_SkillBtn)
REGISTER_CLASS(UICharInfoTabSupporterPanel)

static int OpeningLevel(int place) {
  // Used both for drawing and for the tap, so that the plate and the refusal name the same level.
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
    // The slots get VIEW as their position here, while the skill tab passes EQUIPED for the same
    // skills.
    kSkillList[i]->UpdateSlot(UISkillListSlot::ePOS::VIEW, place, EquippedSkill(*_chardata, place), _chardata,
                              _cardlist, true);
  }
  // ShowCard indexes these four lists without checking, so the shortest one limits the loop.
  // kChangeList is left out because ShowCard checks that one itself.
  for (std::size_t i = 0; i < std::min({kCardList.size(), kEmptyList.size(), kLockList.size(), _cardlist.size()}); ++i)
    ShowCard(i);
  // This can be null in two ways: the list is empty, or its first place holds no card. The views
  // below are chosen by this pointer alone, so a card in the second place doesn't move up.
  const CardData* first = _cardlist.empty() ? nullptr : _cardlist.front().get();
  CardSkillView{kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel}.Show(
      first);
  kCalledSkill.Show(first != nullptr);
  // This view takes the card by reference, so it must not be reached without one. Its labels keep
  // their old text then, under the hidden kCalledSkill.
  if (first) CardSubSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel}.Show(*first, first->SkillLv);
}

void UICharInfoTabSupporterPanel::ShowCard(std::size_t place) {
  const auto& card = _cardlist[place];
  const Part<UIItemListSlot>& slot = kCardList[place];
  const int level = OpeningLevel(static_cast<int>(place));
  slot.Show(card != nullptr);
  // A card that is already in place counts as open at any level. With an opening level of 20 and
  // no card, level 19 is locked and level 20 is not.
  const bool locked = !card && _chardata->Level < level;
  kEmptyList[place].Show(!card && !locked);
  // The label sits on the plate, so switching its parent hides or shows both together.
  if (SceneObject* plate = kLockList[place] ? kLockList[place]->object().parent() : nullptr) plate->SwitchOn(locked);
  if (place < kChangeList.size()) kChangeList[place].Show(!locked);
  FLocalizeString::SetLabel(kLockList[place], +eTEXTID::LEVEL_TXT_NOW_LV, {level});
  // What follows needs a card. The slot was hidden above, so its old contents don't show.
  if (!card) return;
  slot->ParentGO = &object();
  slot->UpdateSlot(UIItemListSlot::ePosType::EquipCard, static_cast<int>(place), card);
  slot->SetActiveItemStateUnit(false);
  slot->SetActiveNotice(GameSupport::CheckCardData(*card));
}

// ---- Taps

void UICharInfoTabSupporterPanel::OnClick_CardChangeBtn(int index) {
  enum { kNoCard = 3020, kAllAtWork = 3038 };
  const auto& cards = GameInfo::Instance().CardList();
  if (cards.empty()) return Toast(kNoCard);
  // all_of is true for an empty list, so the check for no cards has to come first; otherwise a
  // player without cards would be told that all of them are in use.
  if (std::ranges::all_of(cards, [](const auto& card) { return GameSupport::IsEquipAndUsingCardData(card->CardUID); }))
    return Toast(kAllAtWork);
  if (!_chardata || !_manager) return;
  if (_chardata->Level < OpeningLevel(index))
    return MessageToastPopup::Show(Text(Refusal::kOpensAtLevel, {OpeningLevel(index)}));
  // The place is stored before the popup opens, so that the popup can tell which one is to be
  // filled.
  UIValue::Instance().SetValue(Param::CharEquipCardSlot, index);
  _manager->ShowUI("CharCardSeletePopup", true);
}

void UICharInfoTabSupporterPanel::OnClick_SkillBtn() {
  // The tab belongs to the surrounding panel, so it is reached through the manager. Nothing
  // happens if that panel isn't active.
  auto* panel = _manager ? _manager->GetActiveUI<UICharInfoPanel>("CharInfoPanel") : nullptr;
  if (panel) panel->kMainTab->SetTab(+eCHARINFOTAB::SKILL, SelectEvent::Code);
}
