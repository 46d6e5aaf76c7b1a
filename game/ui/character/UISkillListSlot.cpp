/*
 * Fills one numbered skill place of a heroine and handles the taps on it. UpdateSlot stores what
 * it is given, hides the optional parts and then shows the skill, an empty place or a lock. The
 * stored view, index and heroine later decide whether a tap counts, so OnClick_Slot does nothing
 * until UpdateSlot has run. A tap on an open place leads to the choice of skills, and one on the
 * closed fourth place to an offer. A mark in Preferences, erased when it is read, lets the opening
 * effect play once.
 */
#include "game/ui/character/UISkillListSlot.h"

#include "engine/services/Preferences.h"
#include "game/app/SoundManager.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GrownStat.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/rules/RuleTools.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/character/UICharInfoTabSkillPanel.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UISkillListSlot)

constexpr int kFourth = 3;  // comes with a monthly pack
// The same number asks whether the pass is held and finds its row in the store, so both uses must
// stay in step.
constexpr int kMonthlyPass = 2;

// Takes the zero-based index of the place. The fourth place isn't judged by this list: both
// callers sort out kFourth first.
static int OpeningLevel(int slot) {
  return EntryAt(Tables::Config().CharSkillSlotLimitLevel, slot);
}

static bool HasFourthPlace() {
  return GameSupport::IsActiveUserBuff(eBuffEffectType::Buff_SkillSlot, 0);
}

void UISkillListSlot::UpdateSlot(ePOS pos, int index, const PassiveData* passivedata,
                                 const std::shared_ptr<CharData>& chardata, const RecordList<CardData>& cards,
                                 bool bmine) {
  _pos = pos;
  _index = index;
  _chardata = chardata;
  _bmine = bmine;
  // Everything optional goes off first, because a slot can be filled again and the branches below
  // just switch on what they need.
  for (const Part<AtlasSprite>& sprite : {kSelSpr, kSkillSlotSpr, kEmptySpr, kSkillNameSpr}) sprite.Show(false);
  kSkillNameLabel.Show(false);
  kLock->SwitchOn(false);
  kGet->SwitchOn(false);
  if (_effectObject) _effectObject->SwitchOn(false);
  kSlotLabel.Show(true);
  kNumberSpr.Show(true);
  // The index counts from 0 and the label from 1, with two digits: index 0 reads 01.
  FLocalizeString::SetLabel(kNumberLabel, "{0:D2}", {index + 1});
  ShowConditions(kOpenOnList, kOpenOffList, 0, {});
  // A skill without its table row counts as empty, since ShowSkill takes the icon and name from
  // that row. In the RANKING view the heroine's extra skill appears as a lock without a level
  // instead of as a skill.
  if (!passivedata || !passivedata->TableData)
    ShowEmpty();
  else if (pos == ePOS::RANKING && passivedata->SkillID == ExtraSkillOf(chardata->TableID))
    ShowLock(0);
  else
    ShowSkill(*passivedata, cards);
}

// Uses up the mark without playing the effect; otherwise it would still be there when the place is
// emptied later, and the effect would play then.
void UISkillListSlot::ShowSkill(const PassiveData& skill, const RecordList<CardData>& cards) {
  kSkillSlotSpr.Show(true);
  kSkillNameSpr.Show(true);
  kSkillNameSpr->sprite = skill.TableData->Icon;
  kSkillNameLabel.Show(true);
  FLocalizeString::SetLabel(kSkillNameLabel, skill.TableData->Name);
  // In the RANKING view the conditions are tested against the cards handed in; in the other views
  // the heroine's own data is enough.
  ShowConditions(kOpenOnList, kOpenOffList, skill.SkillID, [&](const SkillRow& row) {
    return _pos == ePOS::RANKING ? GameSupport::IsCharSkillCondWithTableData(*_chardata, cards, row)
                                 : GameSupport::IsCharSkillCond(*_chardata, row);
  });
  TakeMark();  // the place was opened, and has its skill already
}

void UISkillListSlot::ShowEmpty() {
  kEmptySpr.Show(true);
  // No level opens the fourth place, so its lock carries no number. It returns before the mark is
  // read, so this place shows no opening effect here.
  if (_index == kFourth) {
    if (_pos == ePOS::RANKING || !HasFourthPlace()) ShowLock(0);
    return;
  }
  // With an opening level of 20, a heroine of level 19 sees a lock that says 20, and at level 20
  // the place is open. A locked place leaves before TakeMark, so its mark is kept.
  if (const int level = OpeningLevel(_index); _chardata->Level < level) return ShowLock(level);
  if (TakeMark()) ShowEffect();
}

void UISkillListSlot::ShowLock(int level) {
  kLock->SwitchOn(true);
  // Level 0 empties the label, or a slot that is filled again would keep the number of an earlier
  // lock.
  FLocalizeString::SetLabel(kLockLevelLabel, level > 0 ? Text(+eTEXTID::LEVEL_TXT_NOW_LV, {level}) : "");
}

// ---- A place that was opened says so once, on her own tab

bool UISkillListSlot::TakeMark() const {
  if (!_bmine || _pos != ePOS::EQUIPED) return false;
  // Table ID 7 and index 2 give UserData_SlotEffect_7_2. Whatever sets the mark has to build the
  // same key.
  const std::string key = FLocalizeString::Filled("UserData_SlotEffect_{0}_{1}", {_chardata->TableID, _index});
  const bool marked = Preferences::Has(key);
  // The method is const as far as its members go, but it does change Preferences: a second call
  // for the same place returns false.
  if (marked) Preferences::Erase(key);
  return marked;
}

void UISkillListSlot::ShowEffect() {
  Run(ShowEffectCoroutine(), "ShowEffectCoroutine");
}

Routine UISkillListSlot::ShowEffectCoroutine() {
  constexpr float kDelay = 0.2f;
  constexpr int kSound = 12;
  // Made at the first use and kept for later ones. UpdateSlot switches it off again whenever the
  // slot is refilled.
  if (!_effectObject) _effectObject = GameSupport::CreateUIEffect("prf_fx_ui_skillslot_activate", &object());
  co_yield Seconds(kDelay);
  if (_effectObject) _effectObject->SwitchOn(true);
  SoundManager::Instance().PlayUISnd(kSound);
}

// ---- Taps

void UISkillListSlot::OnClick_Slot() {
  if (!ParentGO || !_chardata || !_bmine || _pos != ePOS::EQUIPED || _index == -1) return;
  // Locked places still receive taps, so the level is tested again here and the answer names the
  // level that is needed.
  if (_index != kFourth && _chardata->Level < OpeningLevel(_index))
    return MessageToastPopup::Show(Text(Refusal::kOpensAtLevel, {OpeningLevel(_index)}), true);
  // Either the running buff or the pass itself is enough to go on to the choice; the offer appears
  // when both are lacking.
  if (_index == kFourth && !HasFourthPlace() && !GameSupport::IsHaveMonthlyData(kMonthlyPass))
    return OfferFourthPlace();
  if (auto* tab = ParentGO->Own<UICharInfoTabSkillPanel>()) tab->HideSkillLevelUpEffectWithSlot();
  // The index travels through UIValue, so it is set before the popup opens.
  UIValue::Instance().SetValue(UIValue::EParamType::CharEquipSkillSlot, _index);
  OpenScreen("CharSkillSeletePopup");
}

// A free function rather than a method, so the popup's callback doesn't depend on this slot still
// being there when it is answered.
static void BuyFourthPlace() {
  constexpr int kItsPackage = 2022;
  GameSupport::PaymentAgreement_Package(kItsPackage, "PackagePopup");
  auto* panel = ShownScreen<UICharInfoPanel>("CharInfoPanel");
  if (!panel) return;
  panel->SetDefaultTab();  // it comes back on this tab
  UIValue::Instance().SetValue(UIValue::EParamType::CharInfoTab, eCHARINFOTAB::SKILL);
}

void UISkillListSlot::OfferFourthPlace() const {
  constexpr int kComesWith = 3216;
  const GameTable::Store::Param* offer = Tables::Game().FindStore([](const GameTable::Store::Param& row) {
    return row.ProductType == +eREWARDTYPE::MONTHLYFEE && row.ProductIndex == kMonthlyPass;
  });
  // The offer needs two rows: the pass in the store, and the display row that points at it by
  // StoreID and gives the name. If either is missing, no popup appears.
  const GameClientTable::StoreDisplayGoods::Param* shown =
      offer ? Tables::Client().FindStoreDisplayGoods([offer](const auto& row) { return row.StoreID == offer->ID; })
            : nullptr;
  if (!shown) return;
  const std::string name = Text(shown->Name);
  MessagePopup::OKCANCEL(eTEXTID::OK, Text(kComesWith, {name, name}), BuyFourthPlace);
}
