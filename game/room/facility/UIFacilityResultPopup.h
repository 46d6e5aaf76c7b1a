#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

struct CardBookData;
struct CardData;
struct CharData;
struct FacilityData;
struct FacilityResultData;
struct WeaponData;
class UIItemListSlot;

// What the work of a facility has brought: to a heroine, a weapon or the inventory, and to the supporter that helped.
class UIFacilityResultPopup : public FComponent {
  CLASS(UIFacilityResultPopup, FComponent)
 public:
  Part<SceneObject> kChar, kItem, kWeapon, kCharSkillPoint;  // one of them is shown
  Part<TextureView> kCharIconTex;
  Part<TextLabel> kCharNameLabel, kCharLevelLabel, kCharAddExpLabel;
  Part<UIGaugeUnit> kCharEXPGaugeUnit;
  Part<SceneObject> kCharLevelUp;
  Part<UIItemListSlot> kItemListSlot;
  Part<TextLabel> kItemNameLabel, kCharSkillPointLabel;
  Part<TextureView> kWeaponIconTex;
  Part<TextLabel> kWeaponNameLabel, kWeaponLevelLabel, kWeaponAddExpLabel;
  Part<UIGaugeUnit> kWeaponEXPGaugeUnit;
  Part<SceneObject> kWeaponLevelUp;
  Part<SceneObject> kSupporterOn, kSupporterOff, kSupporterLevelUp;
  Part<TextureView> kSupporterTexIcon;
  Part<TextLabel> kSupporterFavorLv;
  Part<UIGaugeUnit> kSupporterFavorGauge;
  Part<PushButton> kCloseBtn;  // once all has been shown

  bool bContinue = true;  // no other popup holds it up

  void OnClick_CloseBtn() { OnClickClose(); }

  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnFixedStep() override;
  bool IsBackButton() const override { return kCloseBtn && kCloseBtn->Live(); }

 private:
  // Something that gains experience before the player's eyes.
  struct Growth {
    int level = 0, exp = 0, gain = 0;  // shown, before the work, and what that brought
    int shown = 0;                     // of the gain, so far
    RoutineHandle run;
  };
  struct Grower;  // the widgets of a heroine or a weapon
  Grower TheGrower() const;
  int LevelAt(int exp) const;
  void ShowGrower(int level, int exp);
  void ShowChar(const FacilityResultData& result);
  void ShowWeapon(const FacilityResultData& result);
  void ShowItem(const FacilityResultData& result);
  void ShowSupporter(const FacilityResultData& result);
  void Start(Growth& growth, int level, int exp, int expAfter);
  void DrawGrower();
  void DrawSupporter();
  Routine ShowResult();
  void ShowNewLook();

  std::shared_ptr<FacilityData> facilitydata;
  std::shared_ptr<CharData> chardata;
  std::shared_ptr<WeaponData> weapondata;
  std::shared_ptr<CardData> carddata;
  std::shared_ptr<CardBookData> cardbookdata;
  Growth _target, _favor;  // of the heroine or weapon, and of the supporter
};
DESCRIBE(UIFacilityResultPopup, kChar, kItem, kWeapon, kCharSkillPoint, kCharIconTex, kCharNameLabel, kCharLevelLabel,
         kCharAddExpLabel, kCharEXPGaugeUnit, kCharLevelUp, kItemListSlot, kItemNameLabel, kCharSkillPointLabel,
         kWeaponIconTex, kWeaponNameLabel, kWeaponLevelLabel, kWeaponAddExpLabel, kWeaponEXPGaugeUnit, kWeaponLevelUp,
         kSupporterOn, kSupporterOff, kSupporterLevelUp, kSupporterTexIcon, kSupporterFavorLv, kSupporterFavorGauge,
         kCloseBtn)
OPERATIONS(UIFacilityResultPopup, OnClick_CloseBtn)
