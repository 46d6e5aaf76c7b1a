/*
 * Shows the details of one gem and opens the popups that level it, awaken it or change its
 * options. Take settles which gem it is, and Renewal hands its values to the helpers of the base
 * popup. A gem that is only promised by a table row is shown without options, holder or actions.
 * The weapon that holds a gem is looked up anew each time, since this popup doesn't keep it.
 */
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIEquipInfoPopup.h"
#include "game/ui/equipment/UIGemOptUnit.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/inventory/UIItemPanel.h"

class UIGemInfoPopup : public UIEquipInfoPopup {
  CLASS(UIGemInfoPopup, UIEquipInfoPopup)
 public:
  Part<TextureView> kGemTex;
  Part<UIStatusUnit> kMainStatusUnit, kSubStatusUnit;
  Part<SceneObject> kOption;
  std::vector<Part<UIGemOptUnit>> kGemOptUnitList;
  Part<PushButton> kOptChangeBtn;

  void OnClick_EquipBtn();
  void OnClick_LevelUpBtn();
  void OnClick_GradeUpBtn();
  void OnClick_OptChangeBtn();

  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 private:
  Keys KindKeys() const override { return {UIValue::EParamType::GemUID, UIValue::EParamType::GemTableID, 1070, 2}; }
  bool Take(std::int64_t uid, int row) override;
  Uids Shown(const UIItemPanel& inventory) const override { return UidsOf(inventory.GemList()); }
  int OwnedCount() const override { return static_cast<int>(GameInfo::Instance().GemList().size()); }
  int KeptBy() const override;
  void SendLock(bool locked, Answer answer) override;

  std::shared_ptr<GemData> _gemdata;  // of a row alone: one as it is when it is new
};
DESCRIBE(UIGemInfoPopup, kGemTex, kMainStatusUnit, kSubStatusUnit, kOption, kGemOptUnitList, kOptChangeBtn)
OPERATIONS(UIGemInfoPopup, OnClick_EquipBtn, OnClick_LevelUpBtn, OnClick_GradeUpBtn, OnClick_OptChangeBtn)
REGISTER_CLASS(UIGemInfoPopup)

bool UIGemInfoPopup::Take(std::int64_t uid, int row) {
  // A uid of -1 asks for a row, so a gem is made up for display with that same uid. Otherwise it
  // is the player's own record, which may be gone; that or a missing table row makes Take fail.
  _gemdata = uid == -1 ? std::make_shared<GemData>(-1, row) : GameInfo::Instance().GetGemData(uid);
  return _gemdata && _gemdata->TableData;
}

void UIGemInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_gemdata || !_gemdata->TableData) return;
  const GemData& gem = *_gemdata;
  const GameTable::Gem::Param& row = *gem.TableData;
  ShowLooks({row.Name, row.Grade, gem.Level, GameSupport::GetGemMaxLevel(),
             IsOwned() ? GameSupport::GetGemLevelExpGauge(gem, gem.Level, gem.Exp) : 0, row.AcquisitionID});
  ShowGem(kGemTex, kWakeSpr, gem);
  ShowGemStats(kMainStatusUnit, kSubStatusUnit, gem);
  kOption->SwitchOn(IsOwned());
  ShowOptions(kGemOptUnitList, IsOwned() ? _gemdata : nullptr);
  ShowMenu(gem.Lock, GameSupport::IsMaxLevelGem(gem), GameSupport::IsMaxWakeGem(gem));
  kOptChangeBtn.Show(IsOwned());
  // With Wake 0 the gem has no option yet that could be rolled anew.
  kOptChangeBtn->SwitchOn(gem.Wake != 0);
  const auto weapon = IsOwned() ? GameInfo::Instance().GetEquipGemWeaponData(Uid()) : nullptr;
  // A weapon without its table row counts as no holder, because both icon and name come from
  // there. The empty name then hides the button.
  const bool held = weapon && weapon->TableData;
  // ShowHolder puts the folder in front, so an icon named X is loaded as Set/Set_X.
  ShowHolder(held ? "Set_" + weapon->TableData->Icon : "", held ? Text(weapon->TableData->Name) : "");
}

// The gem may have been held in the list from which gems are chosen: it has changed.
void UIGemInfoPopup::OnClickClose() {
  if (_manager) _manager->InitComponent("WeaponGemSeletePopup");
  Base::OnClickClose();
}

// ---- What can be done with it

int UIGemInfoPopup::KeptBy() const {
  // The lock is named first when a gem is both locked and held by a weapon.
  if (_gemdata->Lock) return Refusal::kLocked;
  return GameInfo::Instance().GetEquipGemWeaponData(Uid()) ? Refusal::kHeldByHeroine : 0;
}

void UIGemInfoPopup::SendLock(bool locked, Answer answer) {
  // The request takes lists, so the one gem and its new state go as two lists of one entry.
  GameInfo::Instance().Send_ReqSetLockGemList({Uid()}, {locked}, std::move(answer));
}

void UIGemInfoPopup::OnClick_EquipBtn() {
  const auto weapon = GameInfo::Instance().GetEquipGemWeaponData(Uid());
  if (!weapon || bClose()) return;
  // This popup closes before the weapon's opens. The local pointer still holds the weapon, whose
  // uid is needed afterwards.
  OnClickClose();
  UIValue::Instance().SetValue(UIValue::EParamType::WeaponUID, weapon->WeaponUID);
  if (_manager) _manager->ShowUI("WeaponInfoPopup", true);
}

void UIGemInfoPopup::OnClick_LevelUpBtn() {
  if (!IsOwned() || !_gemdata || bClose()) return;
  if (GameSupport::IsMaxLevelGem(*_gemdata)) return Toast(Refusal::kTopGrade);
  Open("GemLevelUpPopup");
}

void UIGemInfoPopup::OnClick_GradeUpBtn() {
  if (!IsOwned() || !_gemdata || bClose()) return;
  // The level isn't tested here: UIGemGradeUpPopup refuses a gem that is below the highest one.
  if (GameSupport::IsMaxWakeGem(*_gemdata)) return Toast(Refusal::kTopGrade);
  Open("GemGradeUpPopup");
}

void UIGemInfoPopup::OnClick_OptChangeBtn() {
  if (IsOwned() && !bClose()) Open("GemOptChangePopup");
}
