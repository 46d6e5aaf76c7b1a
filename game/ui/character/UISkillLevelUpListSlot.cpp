/*
 * Draws one passive skill of a heroine with its level, marks it when it can be raised, and opens
 * the popup for raising it. UpdateSlot must come first: it finds the table row by kSkillSlot, and
 * without a row a tap does nothing. The effect for a raised skill runs as a delayed routine, which
 * ShowEffect starts and HideEffect stops through _run.
 */
#include "game/ui/character/UISkillLevelUpListSlot.h"

#include "game/app/SoundManager.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharInfoTabSkillPanel.h"
#include "game/ui/character/UISkillPassvieLeveUpPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UISkillLevelUpListSlot)

void UISkillLevelUpListSlot::UpdateSlot(int, const std::shared_ptr<CharData>& chardata) {
  _chardata = chardata;
  // chardata is read unchecked and must not be null. Only the two UPGRADE types count; other
  // passives with the same Slot are passed over.
  _tabledata = Tables::Game().FindCharacterSkillPassive([&](const SkillRow& row) {
    return row.CharacterID == chardata->TableID && row.Slot == kSkillSlot &&
           (row.Type == +eCHARSKILLPASSIVETYPE::UPGRADE_NORMAL || row.Type == +eCHARSKILLPASSIVETYPE::UPGRADE_ULTIMATE);
  });
  if (!_tabledata) return;
  if (_levelUpEffect) _levelUpEffect->SwitchOn(false);
  kSkillPolishBtn->SetButtonSpriteName(_tabledata->Icon);
  FLocalizeString::SetLabel(kSkillNameLabel, _tabledata->Name);
  const PassiveData* learnt = LearntSkill(*chardata, _tabledata->ID);
  // A skill not yet learnt counts as level 0, and the cost is looked up by the present level.
  const int level = learnt ? learnt->SkillLevel : 0;
  FLocalizeString::SetLabel(kLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {level});
  const GameTable::ItemReqList::Param* cost = CostAt(_tabledata->ItemReqListID, level);
  // Without a cost entry the mark stays off. Otherwise her level, her points and the user's gold
  // must all suffice.
  kGet->SwitchOn(cost && chardata->Level >= cost->LimitLevel && chardata->PassviePoint >= cost->GoodsValue &&
                 GameInfo::Instance().UserData().IsGoods(eGOODSTYPE::GOLD, cost->Gold));
}

void UISkillLevelUpListSlot::OnClick_Slot() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || !_tabledata) return;
  if (auto* tab = ParentGO ? ParentGO->Own<UICharInfoTabSkillPanel>() : nullptr) tab->HideSkillLevelUpEffectWithSlot();
  if (auto* popup = dynamic_cast<UISkillPassvieLeveUpPopup*>(lobby->GetUI("SkillPassvieLeveUpPopup")))
    popup->SetSkillSlot(this);
  // Stored before ShowUI, so that the popup can read it as it opens.
  UIValue::Instance().SetValue(UIValue::EParamType::CharSkillPassiveID, _tabledata->ID);
  lobby->ShowUI("SkillPassvieLeveUpPopup", true);
}

void UISkillLevelUpListSlot::ShowEffect() {
  Run(ShowEffectCoroutine(), _run);
}

Routine UISkillLevelUpListSlot::ShowEffectCoroutine() {
  constexpr float kDelay = 0.2f;
  constexpr int kSound = 10;
  co_yield Seconds(kDelay);
  if (!_levelUpEffect) {
    _levelUpEffect = GameSupport::CreateUIEffect("prf_fx_ui_character_skill_levelup", &kLevelLabel->object());
    if (_levelUpEffect) _levelUpEffect->SetLocalPosition({0, 30, 0});
  }
  // Off and on again, so that an effect still switched on starts anew.
  if (_levelUpEffect) _levelUpEffect->SwitchOn(false);
  if (_levelUpEffect) _levelUpEffect->SwitchOn(true);
  SoundManager::Instance().PlayUISnd(kSound);
}

void UISkillLevelUpListSlot::HideEffect() {
  // Within the first 0.2 seconds the routine is still waiting; unless halted, it would switch the
  // effect on after this.
  Halt(_run);
  if (_levelUpEffect) _levelUpEffect->SwitchOn(false);
}
