/*
 * Shows one character's skills on a tab. InitComponent looks the character and its cards up once,
 * and Renewal draws the equipped skills, their notices and the level-up slots from that stored
 * data. The training button passes the same character on to another scene.
 */
#include "game/ui/character/UICharInfoTabSkillPanel.h"

#include "game/app/AppMgr.h"
#include "game/data/CharData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/character/UISkillLevelUpListSlot.h"
#include "game/ui/character/UISkillListSlot.h"
#include "game/ui/framework/SceneChange.h"

REGISTER_CLASS(UICharInfoTabSkillPanel)

using Param = UIValue::EParamType;

void UICharInfoTabSkillPanel::OnCreated() {
  Base::OnCreated();
  Type = TYPE::Tab;
}

void UICharInfoTabSkillPanel::InitComponent() {
  // Renewal doesn't look the character up itself, so a new CharSelUID takes effect here when
  // InitComponent runs again.
  _chardata = GameInfo::Instance().GetCharData(UIValue::Instance().GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  if (_chardata) _cardlist = CardsOf(_chardata->EquipCard);
  ShowAtHome();
}

void UICharInfoTabSkillPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_chardata) return;
  const bool learns = GameSupport::IsCharSkillUp(*_chardata, true);
  // The shorter list sets the count: with 4 slots and 3 equipped skills, 3 slots are drawn.
  for (std::size_t i = 0; i < std::min(kSkillListSlotList.size(), _chardata->EquipSkill.size()); ++i) {
    const Part<UISkillListSlot>& slot = kSkillListSlotList[i];
    const int place = static_cast<int>(i);
    slot->ParentGO = &object();
    slot->UpdateSlot(UISkillListSlot::ePOS::EQUIPED, place, EquippedSkill(*_chardata, place), _chardata, _cardlist,
                     true);
    // The lock is read after UpdateSlot, so the notice goes by the slot as it has just been drawn.
    if (i < kNoticeList.size()) kNoticeList[i].Show(learns && !slot->kLock->ownSwitch());
  }
  for (std::size_t i = 0; i < kSkillLevelUpList.size(); ++i) {
    kSkillLevelUpList[i]->ParentGO = &object();
    kSkillLevelUpList[i]->UpdateSlot(static_cast<int>(i), _chardata);
  }
}

void UICharInfoTabSkillPanel::HideSkillLevelUpEffectWithSlot() {
  for (const Part<UISkillLevelUpListSlot>& slot : kSkillLevelUpList) slot->HideEffect();
}

void UICharInfoTabSkillPanel::OnClick_TrainingBtn() {
  if (!_chardata || !_manager) return;
  // The choice is stored before the scene changes, so that it is in place when the next one
  // starts.
  GameInfo::Instance().SeleteCharUID = _chardata->CUID;
  EnterScene(UILoadingPopup::eLoading::Training, "Stage_skill_trainingroom");
}
