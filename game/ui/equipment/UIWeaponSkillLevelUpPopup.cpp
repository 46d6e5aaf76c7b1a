/*
 * Raises a weapon's skill level and then shows the new skill. The first class supplies the weapon,
 * its materials, the cost and the request, and previews a level on a copy of the weapon. The
 * second looks the weapon up again, draws its skill as it now is and plays an effect. Its back key
 * depends on _seen, which a timed routine sets.
 */
#include "game/app/SoundManager.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/WeaponViews.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/SkillMaterials.h"
#include "game/ui/equipment/UISkillLevelUpPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

// Materials, levels and cost are read from _weapondata at each call, so Take must have succeeded
// before they are asked.
class UIWeaponSkillLevelUpPopup : public UISkillLevelUpPopup {
  CLASS(UIWeaponSkillLevelUpPopup, UISkillLevelUpPopup)
 public:
  Part<AtlasSprite> kSPIconSpr;
  Part<TextLabel> kSPLabel;

 private:
  Kind TheKind() const override {
    return {UIItemListSlot::ePosType::Weapon_SkillLevelUpMatList,
            UIItemListSlot::ePosType::Weapon_SkillLevelUpMatItemList, "WeaponInfoPopup", "CharWeaponSeletePopup",
            "ResultWeaponSkillLevelUpPopup"};
  }
  bool Take() override;
  std::vector<MatSkillData> Materials() const override { return SkillMaterials(*_weapondata); }
  int SkillLevel() const override { return _weapondata->SkillLv; }
  int HighestSkillLevel() const override { return GameSupport::GetMaxSkillLevelWeapon(); }
  int Cost() const override { return GameSupport::GetWeaponSkillLevelUpCost(*_weapondata, 1); }
  void ShowThing() override;
  void ShowSkill(int level) override;
  void Send(int type, std::int64_t material, Answer answer) override {
    GameInfo::Instance().Send_ReqSkillLvUpWeapon(_weapondata->WeaponUID, type, material, std::move(answer));
  }

  std::shared_ptr<WeaponData> _weapondata;
};
DESCRIBE(UIWeaponSkillLevelUpPopup, kSPIconSpr, kSPLabel)
REGISTER_CLASS(UIWeaponSkillLevelUpPopup)

bool UIWeaponSkillLevelUpPopup::Take() {
  _weapondata = NamedWeapon();
  if (_weapondata) ShowWeaponModel(*_weapondata);
  return _weapondata != nullptr;
}

void UIWeaponSkillLevelUpPopup::ShowThing() {
  FLocalizeString::SetLabel(kNameLabel, _weapondata->TableData->Name);
  ShowGrade(kGradeSpr, _weapondata->TableData->Grade);
  kTargetSlot->UpdateSlot(UIItemListSlot::ePosType::Info, 0, _weapondata);
}

void UIWeaponSkillLevelUpPopup::ShowSkill(int level) {
  // The level is set on a copy, so a preview can be drawn for a level the weapon does not have
  // yet, and the real SkillLv stays untouched.
  WeaponData next = *_weapondata;
  next.SkillLv = level;
  const std::vector<float>& rates = Tables::Config().WeaponSkillLvStatRate;
  // The rates are fractions and the difference is shown in percent: from 0.10 at the present level
  // to 0.25 at the asked one gives 15. For the present level itself it is 0.
  const float percent = (EntryAt(rates, level) - EntryAt(rates, _weapondata->SkillLv)) * 100;
  kMainStatusUnit->InitStatusUnit(+eTEXTID::STAT_ATK, _weapondata->GetWeaponATK(), next.GetWeaponATK(), percent);
  kSubStatusUnit->InitStatusUnit(+eTEXTID::STAT_CRI, _weapondata->GetWeaponCRI(), next.GetWeaponCRI(), percent);
  // The view gets the copy, so the skill's level and text belong to the asked level, as do the new
  // values above.
  WeaponSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel}.Show(&next);
}

// The back key waits until its effect has been seen.
class UIResultWeaponSkillLevelUpPopup : public FComponent {
  CLASS(UIResultWeaponSkillLevelUpPopup, FComponent)
 public:
  Part<SceneObject> kEffect;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;
  Part<AtlasSprite> kSPIconSpr;
  Part<TextLabel> kSPLabel;

  void OnClick_ConfirmBtn() { OnClickClose(); }
  void OnEnabled() override;
  void Renewal(bool bChildren) override;
  // This holds back the back key alone; OnClick_ConfirmBtn closes without asking _seen.
  bool IsBackButton() const override { return _seen; }

 private:
  Routine ShowEffect();
  bool _seen = false;
};
DESCRIBE(UIResultWeaponSkillLevelUpPopup, kEffect, kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr,
         kSPLabel)
OPERATIONS(UIResultWeaponSkillLevelUpPopup, OnClick_ConfirmBtn)
REGISTER_CLASS(UIResultWeaponSkillLevelUpPopup)

void UIResultWeaponSkillLevelUpPopup::OnEnabled() {
  constexpr int kRaised = 53;
  SoundManager::Instance().PlayUISnd(kRaised);
  // The routine starts at each enabling, so a popup that is shown again has its waiting time anew.
  Run(ShowEffect(), "ShowEffect");
  Base::OnEnabled();
}

Routine UIResultWeaponSkillLevelUpPopup::ShowEffect() {
  // The flag may still be true from the last showing and has to be cleared before the wait.
  _seen = false;
  // The effect is optional; without it the 2.2 seconds still pass before the back key works.
  if (kEffect) PlayEffect(*kEffect);
  co_yield Seconds(2.2f);
  _seen = true;
}

void UIResultWeaponSkillLevelUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The pointer comes from a temporary shared_ptr that lives until the end of this statement, so
  // the weapon is held for the whole call to Show. If no weapon is found, Show is given null.
  WeaponSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel}.Show(NamedWeapon().get());
}
