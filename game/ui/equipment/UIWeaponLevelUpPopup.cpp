/*
 * Supplies the weapon's side of levelling up: which weapons may be used up, what a given amount of
 * experience yields, and which request is sent. Take fetches the weapon, and the small overrides
 * answer from it by way of GameSupport. ShowValues compares two levels without changing the
 * weapon. After the reply StateOf reads how well it went, and AtTheEnd plays the closing scene
 * where the weapon has one.
 */
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/WeaponData.h"
#include "game/net/records/EquipmentRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UILevelUpPopup.h"

using Param = UIValue::EParamType;

class UIWeaponLevelUpPopup : public UILevelUpPopup {
  CLASS(UIWeaponLevelUpPopup, UILevelUpPopup)
 private:
  Kind TheKind() const override {
    return {UIItemListSlot::ePosType::Weapon_LevelUpMatList,
            UIItemListSlot::ePosType::Weapon_LevelUpMatItemList,
            eContentsPosKind::WEAPON,
            1318,
            eITEMSUBTYPE::MATERIAL_WEAPON_LEVELUP,
            "WeaponInfoPopup",
            "CharWeaponSeletePopup"};
  }
  bool Take() override;
  int Level() const override { return _weapondata->Level; }
  int Exp() const override { return _weapondata->Exp; }
  // Unlike its neighbours this one can be asked without a weapon and then gives 0; the others need
  // a successful Take.
  int HighestLevel() const override { return _weapondata ? GameSupport::GetWeaponMaxLevel(*_weapondata) : 0; }
  int LevelAt(int exp) const override { return GameSupport::GetWeaponExpLevel(*_weapondata, exp); }
  float GaugeAt(int level, int exp) const override {
    return GameSupport::GetWeaponLevelExpGauge(*_weapondata, level, exp);
  }
  int ExpToHighest() const override { return GameSupport::GetRemainWeaponExpToMaxLevel(*_weapondata); }
  // The cost is worked out for a list of materials, so a list of one entry gives the price of one;
  // the weapon itself fills that entry.
  int PriceOfOne() const override { return GameSupport::GetWeaponLevelUpCost(*_weapondata, {_weapondata}); }
  std::vector<Material> Things(bool sortUp) const override;
  void ShowThing() override;
  void ShowValues(int from, int to) override;
  void Send(const Uids& things, const std::vector<MatItemData>& items, Answer answer) override;
  eGrowState StateOf(const PktMsgType* reply) const override;
  void AtTheEnd() override;

  std::shared_ptr<WeaponData> _weapondata;
};
REGISTER_CLASS(UIWeaponLevelUpPopup)

bool UIWeaponLevelUpPopup::Take() {
  _weapondata = NamedWeapon();
  if (_weapondata) ShowWeaponModel(*_weapondata);
  return _weapondata != nullptr;
}

std::vector<UILevelUpPopup::Material> UIWeaponLevelUpPopup::Things(bool sortUp) const {
  // The list is copied, so the erasing below does not touch the player's own list.
  RecordList<WeaponData> spare = GameInfo::Instance().WeaponList();
  std::erase_if(spare,
                [&](const auto& weapon) { return weapon->TableID == _weapondata->TableID || !IsSpare(*weapon); });
  return Sorted(spare, sortUp, &WeaponData::CompareFuncGradeLevel, &GameSupport::GetWeaponMatExp);
}

void UIWeaponLevelUpPopup::ShowThing() {
  FLocalizeString::SetLabel(kNameLabel, _weapondata->TableData->Name);
  ShowGrade(kGradeSpr, _weapondata->TableData->Grade);
  ShowWake(kWakeSpr, _weapondata->Wake);
}

void UIWeaponLevelUpPopup::ShowValues(int from, int to) {
  const WeaponData& weapon = *_weapondata;
  // The level is passed in, so both columns come from the same record: from 10 to 14 the line
  // compares ATK at 10 with ATK at 14.
  kMainStatusUnit->InitStatusUnit(+eTEXTID::STAT_ATK, weapon.GetWeaponATK(from), weapon.GetWeaponATK(to), 0);
  kSubStatusUnit->InitStatusUnit(+eTEXTID::STAT_CRI, weapon.GetWeaponCRI(from), weapon.GetWeaponCRI(to), 0);
}

void UIWeaponLevelUpPopup::Send(const Uids& things, const std::vector<MatItemData>& items, Answer answer) {
  // The flag says whether items are used: it is true as soon as items has an entry, and false when
  // only weapons are given.
  GameInfo::Instance().Send_ReqLvUpWeapon(_weapondata->WeaponUID, !items.empty(), things, items, std::move(answer));
}

eGrowState UIWeaponLevelUpPopup::StateOf(const PktMsgType* reply) const {
  // The cast gives null for an absent reply as well as for one of another type, and both count as
  // the normal success.
  const auto* grown = dynamic_cast<const PktInfoWeaponGrow*>(reply);
  return grown ? grown->growState_ : eGrowState::SUCC_NOR;
}

// Fully grown: it looks otherwise from now on.
void UIWeaponLevelUpPopup::AtTheEnd() {
  // Weapons that do not meet the terms for the effect end here, without scene or values.
  if (!GameSupport::IsWeaponOpenTerms_Effect(*_weapondata)) return;
  // Type and UID are set before the scene starts, so they already name this weapon while it plays.
  UIValue::Instance().SetValue(Param::SelectRewardType, eREWARDTYPE::WEAPON);
  UIValue::Instance().SetValue(Param::WeaponUID, _weapondata->WeaponUID);
  DirectorUIManager::Instance().PlayMaxLevel();
  RenderTargetWeapon::Instance().ShowWeaponEffect(true);
}
