/*
 * Shows one weapon, either an owned one or a mere table row, and leads to the popups that change
 * it. Take settles which of the two it is, and IsOwned then decides throughout what is shown and
 * what can be pressed. Renewal fills in values, buttons, notices, sockets and the present holder.
 * The click handlers test for refusals first and open the next popup last. The model is shown
 * separately, shortly after InitComponent.
 */
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/character/WeaponViews.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/SkillMaterials.h"
#include "game/ui/equipment/UIEquipInfoPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"

class UIWeaponInfoPopup : public UIEquipInfoPopup {
  CLASS(UIWeaponInfoPopup, UIEquipInfoPopup)
 public:
  Part<TextLabel> kCharacterLabel;  // whose weapon it is
  Part<UIStatusUnit> kStatusUnit_ATK, kStatusUnit_CRI;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;
  Part<AtlasSprite> kSPIconSpr;
  Part<TextLabel> kSPLabel;
  Part<SceneObject> kSocket;
  std::vector<Part<TextureView>> kGemTexList;
  std::vector<Part<PushButton>> kGemChangeBtnList;
  std::vector<Part<AtlasSprite>> kGemSlotLockList;
  Part<PushButton> kSkillLevelUpBtn;
  Part<AtlasSprite> kGradeUpNoticeSpr, kSkillLevelUpNoticeSpr;

  void OnClick_EquipBtn();
  // A weapon that is not owned is handed on as null, so a record made from a table row never gets
  // to ChangeGem.
  void OnClick_GemChangeBtn(int index) { ChangeGem(IsOwned() ? _weapondata.get() : nullptr, index); }
  void OnClick_LevelUpBtn();
  void OnClick_GradeUpBtn();
  void OnClick_SkillLevelUpBtn();

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClose() override;
  // The back key is off as long as a Director scene is playing.
  bool IsBackButton() const override { return !Director::IsPlaying; }

 private:
  Keys KindKeys() const override {
    return {UIValue::EParamType::WeaponUID, UIValue::EParamType::WeaponTableID, 1069, 1};
  }
  bool Take(std::int64_t uid, int row) override;
  Uids Shown(const UIItemPanel& inventory) const override { return UidsOf(inventory.WeaponList()); }
  int OwnedCount() const override { return static_cast<int>(GameInfo::Instance().WeaponList().size()); }
  // Gives the message number of the first reason that holds the weapon back, or 0 if there is
  // none.
  int KeptBy() const override;
  void SendLock(bool locked, Answer answer) override;
  void ShowValues();
  void ShowUser();
  bool IsPlaced() const;  // and says so
  void InvokeShowWeapon();

  std::shared_ptr<WeaponData> _weapondata;  // of a row alone: one as it is when it is new
};
DESCRIBE(UIWeaponInfoPopup, kCharacterLabel, kStatusUnit_ATK, kStatusUnit_CRI, kSkillNameLabel, kSkillLevelLabel,
         kSkillDescLabel, kSPIconSpr, kSPLabel, kSocket, kGemTexList, kGemChangeBtnList, kGemSlotLockList,
         kSkillLevelUpBtn, kGradeUpNoticeSpr, kSkillLevelUpNoticeSpr)
OPERATIONS(UIWeaponInfoPopup, OnClick_EquipBtn, OnClick_GemChangeBtn, OnClick_LevelUpBtn, OnClick_GradeUpBtn,
           OnClick_SkillLevelUpBtn)
REGISTER_CLASS(UIWeaponInfoPopup)

bool UIWeaponInfoPopup::Take(std::int64_t uid, int row) {
  // A UID of -1 means that only the table row is known, and a record is built from it for display.
  // Any other UID has to be found among the player's weapons.
  _weapondata = uid == -1 ? std::make_shared<WeaponData>(-1, row) : GameInfo::Instance().GetWeaponData(uid);
  // Both the record and its row are required, since ShowValues reads the row directly.
  return _weapondata && _weapondata->TableData;
}

void UIWeaponInfoPopup::InitComponent() {
  Base::InitComponent();
  // The model follows 0.1 seconds later, and InvokeShowWeapon tests the weapon again because it
  // runs outside this call.
  Later("InvokeShowWeapon", 0.1f, Bound(this, &UIWeaponInfoPopup::InvokeShowWeapon));
}

void UIWeaponInfoPopup::InvokeShowWeapon() {
  if (_weapondata) ShowWeaponModel(*_weapondata);
}

// ---- What it shows

void UIWeaponInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_weapondata || !_weapondata->TableData) return;
  ShowValues();
  const WeaponData& weapon = *_weapondata;
  const bool fullLevel = GameSupport::IsMaxLevelWeapon(weapon), skilled = weapon.TableData->SkillEffectName > 0;
  ShowMenu(weapon.Lock, fullLevel, GameSupport::IsMaxWakeWeapon(weapon));
  kSkillLevelUpBtn.Show(IsOwned());
  // There are two conditions here: Show on the part asks for ownership alone, while SwitchOn on
  // the button also needs a skill and a skill level below the highest.
  kSkillLevelUpBtn->SwitchOn(skilled && !GameSupport::IsMaxSkillLevelWeapon(weapon.SkillLv));
  // The notices ask for ownership first, so a record made from a row is not examined for a
  // possible raise.
  kGradeUpNoticeSpr.Show(IsOwned() && GameSupport::IsWeaponWakeUp(weapon, true));
  kSkillLevelUpNoticeSpr.Show(IsOwned() && GameSupport::IsWeaponSkillUp(weapon, true));
  kSocket->SwitchOn(IsOwned());
  GemSockets{kGemTexList, kGemChangeBtnList, kGemSlotLockList}.Show(&weapon);
  ShowUser();
}

void UIWeaponInfoPopup::ShowValues() {
  constexpr int kOnlyFor = 1514;
  const WeaponData& weapon = *_weapondata;
  const GameTable::Weapon::Param& row = *weapon.TableData;
  ShowLooks({row.Name, row.Grade, weapon.Level, GameSupport::GetWeaponMaxLevel(weapon),
             IsOwned() ? GameSupport::GetWeaponLevelExpGauge(weapon, weapon.Level, weapon.Exp) : 0, row.AcquisitionID});
  ShowWake(kWakeSpr, weapon.Wake);
  const GameTable::Character::Param* character = Tables::Game().FindCharacter(row.CharacterID);
  // A weapon whose CharacterID finds no character is not tied to anyone; its label is hidden and
  // gets no text.
  kCharacterLabel.Show(character);
  if (character) FLocalizeString::SetLabel(kCharacterLabel, kOnlyFor, {Text(character->Name)});
  kStatusUnit_ATK->InitStatusUnit(+eTEXTID::STAT_ATK, weapon.GetWeaponATK());
  kStatusUnit_CRI->InitStatusUnit(+eTEXTID::STAT_CRI, weapon.GetWeaponCRI());
  WeaponSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel}.Show(&weapon);
  // This must follow the skill view, which has just been given the same label; the other way round
  // the level would come back.
  if (!IsOwned()) FLocalizeString::SetLabel(kSkillLevelLabel, "");
}

void UIWeaponInfoPopup::ShowUser() {
  const GameInfo& info = GameInfo::Instance();
  const auto character = info.GetEquipWeaponCharData(Uid());
  const auto facility = info.GetEquipWeaponFacilityData(Uid());
  // Without ownership there can be no holder, so the display is emptied whatever the two lookups
  // gave.
  if (!IsOwned()) return ShowHolder("", "");
  // The facility is asked before the heroine, and a holder without a table row is passed over. If
  // neither is left, the empty call at the end clears what an earlier weapon showed.
  if (facility && facility->TableData)
    return ShowHolder("Set_" + GameSupport::GetFacilityIconName(*facility), Text(facility->TableData->Name));
  if (character && character->TableData)
    return ShowHolder("Set_Chara_" + character->TableData->Icon + ".png", Text(character->TableData->Name));
  ShowHolder("", "");
}

void UIWeaponInfoPopup::OnClose() {
  Base::OnClose();
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  // The lobby may be absent, hence the null test. The heroine's panel is renewed only if it is the
  // current one, as it may show values changed from here.
  if (lobby && lobby->PanelType() == LobbyUIManager::ePANELTYPE::CHARINFO) RenewLobby({"CharInfoPanel"});
}

// ---- What can be done with it

int UIWeaponInfoPopup::KeptBy() const {
  const GameInfo& info = GameInfo::Instance();
  // The order decides which message is given: a weapon both locked and held by a heroine is
  // reported as locked.
  if (_weapondata->Lock) return Refusal::kLocked;
  if (info.GetEquipWeaponCharData(Uid())) return Refusal::kHeldByHeroine;
  return info.GetEquipWeaponFacilityData(Uid()) ? Refusal::kPlaced : 0;
}

void UIWeaponInfoPopup::SendLock(bool locked, Answer answer) {
  // The request takes lists in which weapon and flag stand at the same place; here each has one
  // entry.
  GameInfo::Instance().Send_ReqSetLockWeaponList({Uid()}, {locked}, std::move(answer));
}

void UIWeaponInfoPopup::OnClick_EquipBtn() {
  const auto character = GameInfo::Instance().GetEquipWeaponCharData(Uid());
  const auto facility = GameInfo::Instance().GetEquipWeaponFacilityData(Uid());
  // The holder is looked up before closing, so a press on a weapon without one leaves the popup
  // open.
  if (bClose() || (!character && !facility)) return;
  OnClickClose();
  if (character)
    GoToHeroine(*character, eCHARINFOTAB::WEAPON);
  else
    GoToFacility(*facility);
}

// This is more than a question, as it also shows the message. The handlers therefore ask it last,
// when nothing else stands in the way, and the player sees one message at most.
bool UIWeaponInfoPopup::IsPlaced() const {
  if (!GameInfo::Instance().GetEquipWeaponFacilityData(Uid())) return false;
  Toast(Refusal::kInFacility);
  return true;
}

void UIWeaponInfoPopup::OnClick_LevelUpBtn() {
  // A weapon not owned or a popup that is closing ends the press silently; only the refusals below
  // are explained to the player.
  if (!IsOwned() || !_weapondata || bClose()) return;
  if (GameSupport::IsMaxLevelWeapon(*_weapondata)) return Toast(Refusal::kTopGrade);
  if (!IsPlaced()) Open("WeaponLevelUpPopup");
}

void UIWeaponInfoPopup::OnClick_GradeUpBtn() {
  if (!IsOwned() || !_weapondata || bClose()) return;
  // The Wake maximum is tested here already, so the raising popup is not opened for a weapon that
  // has reached it.
  if (GameSupport::IsMaxWakeWeapon(*_weapondata)) return Toast(Refusal::kTopGrade);
  if (!IsPlaced()) Open("WeaponGradeUpPopup");
}

void UIWeaponInfoPopup::OnClick_SkillLevelUpBtn() {
  constexpr int kNoMaterial = 3126;
  if (!IsOwned() || !_weapondata || bClose()) return;
  if (GameSupport::IsMaxSkillLevelWeapon(_weapondata->SkillLv)) return Toast(Refusal::kTopGrade);
  // The list is built just to see whether it is empty: without a single material the popup would
  // have nothing to offer.
  if (SkillMaterials(*_weapondata).empty()) return Toast(kNoMaterial);
  if (!IsPlaced()) Open("WeaponSkillLevelUpPopup");
}
