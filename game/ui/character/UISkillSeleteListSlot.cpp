/*
 * Fills one entry in the choice of skills for a heroine. UpdateSlot finds the skill by her table
 * ID and kSkillSlot and keeps the row in _tabledata, which ShowPlace, ShowCost and later taps rely
 * on. A tap selects the skill in the popup that owns the slot and changes nothing about the
 * heroine. ShowEffect is started from outside, once the skill has been learnt.
 */
#include "game/ui/character/UISkillSeleteListSlot.h"

#include "game/app/SoundManager.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharSkillSeletePopup.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(UISkillSeleteListSlot)

void UISkillSeleteListSlot::OnEnabled() {
  Base::OnEnabled();
  // An effect left on from earlier must not show when the slot comes up again.
  if (_effectObject) _effectObject->SwitchOn(false);
}

void UISkillSeleteListSlot::UpdateSlot(int, const std::shared_ptr<CharData>& chardata, bool bmine) {
  // The index argument is ignored; kSkillSlot decides which skill this is. Rows that have a parent
  // or are of another type are passed over.
  const SkillRow* row = Tables::Game().FindCharacterSkillPassive([&](const SkillRow& each) {
    return each.CharacterID == chardata->TableID && each.Slot == kSkillSlot && each.ParentsID == -1 &&
           each.Type == +eCHARSKILLPASSIVETYPE::SELECT_NORMAL;
  });
  if (!row) return;
  _tabledata = row;
  _bmine = bmine;
  kNameSpr.Show(true);
  kNameSpr->sprite = row->Icon;
  FLocalizeString::SetLabel(kSkillNameLabel, row->Name);
  kTypeSpr.Show(row->GroupID > 0);
  // Group 2 gives SkillType_02. For a group of 0 the name is still built, but the sprite was
  // hidden just above.
  kTypeSpr->sprite = "SkillType_0" + std::to_string(row->GroupID);
  ShowConditions(kOpenOnList, kOpenOffList, row->ID,
                 [&](const SkillRow& condition) { return GameSupport::IsCharSkillCond(*chardata, condition); });
  ShowPlace(*chardata);
  ShowCost(*chardata);
  const auto* popup = ParentGO ? ParentGO->Own<UICharSkillSeletePopup>() : nullptr;
  kSelSpr.Show(popup && popup->SeleteSkillID() == row->ID);
}

void UISkillSeleteListSlot::ShowPlace(const CharData& character) {
  kSlot->SwitchOn(character.IsEquipSkill(_tabledata->ID));
  // Places count from 0 and the label from 1, so a skill at place 2 reads 03, the same numbering
  // as in UISkillListSlot.
  for (std::size_t place = 0; place < character.EquipSkill.size(); ++place)
    if (character.EquipSkill[place] == _tabledata->ID) FLocalizeString::SetLabel(kNumberLabel, "{0:D2}", {place + 1});
}

void UISkillSeleteListSlot::ShowCost(const CharData& character) {
  // A learnt skill has no cost here, so it shows neither the lock nor kGet. Otherwise her level
  // decides between the two; gold and points aren't looked at.
  const GameTable::ItemReqList::Param* cost =
      LearntSkill(character, _tabledata->ID) ? nullptr : Tables::Game().FindItemReqList(_tabledata->ItemReqListID);
  const bool tooEarly = cost && character.Level < cost->LimitLevel;
  kLock->SwitchOn(tooEarly);
  kGet->SwitchOn(cost && !tooEarly);
  if (tooEarly) FLocalizeString::SetLabel(kLockLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {cost->LimitLevel});
}

void UISkillSeleteListSlot::OnClick_Slot() {
  // Slots of another player's heroine, and slots that found no skill, ignore the tap.
  auto* popup = ParentGO && _bmine && _tabledata ? ParentGO->Own<UICharSkillSeletePopup>() : nullptr;
  if (popup) popup->SetSeleteSkill(_tabledata->ID, this);
}

void UISkillSeleteListSlot::ShowEffect() {
  Run(ShowEffectCoroutine(), "ShowEffectCoroutine");
}

Routine UISkillSeleteListSlot::ShowEffectCoroutine() {
  constexpr int kSound = 11;
  if (!_effectObject) _effectObject = GameSupport::CreateUIEffect("prf_fx_ui_skillslot_name_activate", &object());
  // Switching off and on again starts the effect from the beginning if it is still showing from an
  // earlier call.
  if (_effectObject) _effectObject->SwitchOn(false);
  if (_effectObject) _effectObject->SwitchOn(true);
  SoundManager::Instance().PlayUISnd(kSound);
  const auto* clips = _effectObject ? _effectObject->Own<ScreenClips>() : nullptr;
  // Without clips the length is 0, so the effect goes off again right after the yield.
  const float length = clips ? clips->Length(0) : 0;
  co_yield Seconds(length);
  if (_effectObject) _effectObject->SwitchOn(false);
}
