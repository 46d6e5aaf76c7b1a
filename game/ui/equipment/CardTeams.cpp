/*
 * Declares the units, slots and popups with which card teams and armories are shown, mostly as
 * bare sets of widgets. Small parts are nested in larger ones: the state unit sits in the effect
 * unit and in the team slot, and the armory team slot sits in the armory popup. Each class names
 * its widgets a second time in DESCRIBE, and its handlers, where it has some, in OPERATIONS. A
 * member that is renamed or removed has to change in both places. The one method with logic picks
 * sprites for three conditions.
 */
#include "game/ui/framework/FLocalizeText.h"
#include "game/ui/framework/UIItemListSlot.h"

// Three supporters can make a team, and weapons an armory. The templates of these screens know their widgets; nothing
// opens them yet.

// Which of a team's conditions are met.
class UICardTeamStateUnit : public FUnit {
  CLASS(UICardTeamStateUnit, FUnit)
 public:
  // These three stay visible whatever the conditions are; only the sprite names change.
  Part<AtlasSprite> kNewSpr, kLevelSpr, kFavorSpr;

  void UpdateSlot(bool bNew, bool bLevel, bool bFavor);
  // OPERATIONS below names this handler, so the two have to be changed together.
  void OnClick_Slot() {}
};
DESCRIBE(UICardTeamStateUnit, kNewSpr, kLevelSpr, kFavorSpr)
OPERATIONS(UICardTeamStateUnit, OnClick_Slot)
REGISTER_CLASS(UICardTeamStateUnit)

void UICardTeamStateUnit::UpdateSlot(bool bNew, bool bLevel, bool bFavor) {
  // Each condition picks between a lit sprite and its dimmed twin, independently of the other two.
  // With true, false, false the names are "item_new", "itemwake_dimd_03" and "itemLove_dimd_0".
  // They must match the names in the atlas exactly, and the place of "dimd" differs from one to
  // the next.
  kNewSpr->sprite = bNew ? "item_new" : "item_new_dimd";
  kLevelSpr->sprite = bLevel ? "itemwake_03" : "itemwake_dimd_03";
  kFavorSpr->sprite = bFavor ? "itemLove_0" : "itemLove_dimd_0";
}

// What a card team adds to the health, and by which conditions.
class UICardTeamStateEffectUnit : public FUnit {
  CLASS(UICardTeamStateEffectUnit, FUnit)
 public:
  std::vector<Part<AtlasSprite>> kHpSprList;
  std::vector<Part<FLocalizeText>> kIncreaseTextList;
  // The unit above, nested here as one widget: its own UpdateSlot sets the three condition
  // sprites.
  Part<UICardTeamStateUnit> kCardTeamStateUnit;

  // Listed in OPERATIONS next to the click handler, unlike UpdateSlot of the unit above, which
  // takes arguments and is called from code.
  void UpdateSlot() {}
  void OnClick_Slot() {}
};
DESCRIBE(UICardTeamStateEffectUnit, kHpSprList, kIncreaseTextList, kCardTeamStateUnit)
OPERATIONS(UICardTeamStateEffectUnit, UpdateSlot, OnClick_Slot)
REGISTER_CLASS(UICardTeamStateEffectUnit)

class UICardFormationPopup : public FComponent {
  CLASS(UICardFormationPopup, FComponent)
 public:
  Part<FList> _CardTeamListInstance;
};
DESCRIBE(UICardFormationPopup, _CardTeamListInstance)
REGISTER_CLASS(UICardFormationPopup)

class UICardTeamSlot : public FSlot {
  CLASS(UICardTeamSlot, FSlot)
 public:
  Part<AtlasSprite> kSelSpr;
  std::vector<Part<UIItemListSlot>> kCardItemList;
  // A list of the same unit that the effect unit holds singly, so a change to its sprites shows in
  // both.
  std::vector<Part<UICardTeamStateUnit>> kCardTeamStateUnitList;
  Part<PushButton> kConfirmBtn, kCancelBtn;
  Part<SceneObject> kActiveEff, kAchievement;
  Part<AtlasSprite> kGetHpSpr, kLevelHpSpr, kFavorHpSpr;
  Part<TextLabel> kGetHpLabel, kLevelHpLabel, kFavorHpLabel;
  // The same three names as in UICardTeamStateUnit, but widgets of this slot's own: UpdateSlot of
  // that unit doesn't touch them.
  Part<AtlasSprite> kNewSpr, kLevelSpr, kFavorSpr;
  Part<AtlasSprite> kConfirmBGSpr, kNormalBGSpr, kDimdBGSpr;
  Part<TextLabel> kEffectDescLabel, kCardFormationNameLabel;
};
DESCRIBE(UICardTeamSlot, kSelSpr, kCardItemList, kCardTeamStateUnitList, kConfirmBtn, kCancelBtn, kActiveEff,
         kAchievement, kGetHpSpr, kLevelHpSpr, kFavorHpSpr, kGetHpLabel, kLevelHpLabel, kFavorHpLabel, kNewSpr,
         kLevelSpr, kFavorSpr, kConfirmBGSpr, kNormalBGSpr, kDimdBGSpr, kEffectDescLabel, kCardFormationNameLabel)
REGISTER_CLASS(UICardTeamSlot)

class UICardArmoryTeamSlot : public FSlot {
  CLASS(UICardArmoryTeamSlot, FSlot)
 public:
  Part<AtlasSprite> kSetSpr;
  Part<TextLabel> kCardTeamNameLabel, kValueLabel;
  std::vector<Part<UIItemListSlot>> kCardItemList;
};
DESCRIBE(UICardArmoryTeamSlot, kSetSpr, kCardTeamNameLabel, kValueLabel, kCardItemList)
REGISTER_CLASS(UICardArmoryTeamSlot)

class UIArmoryPopup : public FComponent {
  CLASS(UIArmoryPopup, FComponent)
 public:
  Part<SceneObject> kCardTeamNone;
  // A single slot nested in the popup, apart from the entries of the list below.
  Part<UICardArmoryTeamSlot> kCardTeamSlot;
  Part<PushButton> kChangeBtn, kHelpBtn;
  Part<TextLabel> kHPLabel, kATKLabel;
  Part<AtlasSprite> kHPSpr, kATKSpr, kCardIconSpr;
  Part<FList> _ArmoryListInstance;
};
DESCRIBE(UIArmoryPopup, kCardTeamNone, kCardTeamSlot, kChangeBtn, kHelpBtn, kHPLabel, kATKLabel, kHPSpr, kATKSpr,
         kCardIconSpr, _ArmoryListInstance)
REGISTER_CLASS(UIArmoryPopup)

class UIArmoryListSlot : public FSlot {
  CLASS(UIArmoryListSlot, FSlot)
 public:
  Part<UIItemListSlot> kWeaponItem;
  Part<SceneObject> kLock;
  Part<TextLabel> kWeaponLockLabel, kConfirmLabel, kWeaponTitleLabel;
  Part<AtlasSprite> kCardTypeSpr, kShortFallSpr;
};
DESCRIBE(UIArmoryListSlot, kWeaponItem, kLock, kWeaponLockLabel, kConfirmLabel, kWeaponTitleLabel, kCardTypeSpr,
         kShortFallSpr)
REGISTER_CLASS(UIArmoryListSlot)

class UIArmoryNeedItemSlot : public FSlot {
  CLASS(UIArmoryNeedItemSlot, FSlot)
 public:
  Part<UIItemListSlot> kWeaponItem;
  Part<SceneObject> kEmpty;
};
DESCRIBE(UIArmoryNeedItemSlot, kWeaponItem, kEmpty)
REGISTER_CLASS(UIArmoryNeedItemSlot)

class UIArmorySetEffectSlot : public FSlot {
  CLASS(UIArmorySetEffectSlot, FSlot)
 public:
  Part<AtlasSprite> kSelectSpr;
  Part<TextLabel> kNameLabel, kCountLabel, kTotalEffectLabel;
  // Plain numbers, not widgets: they are left out of DESCRIBE and start at 0 in each new slot.
  int _index = 0, _selectIndex = 0, _setEffectGroupID = 0;
};
DESCRIBE(UIArmorySetEffectSlot, kSelectSpr, kNameLabel, kCountLabel, kTotalEffectLabel)
REGISTER_CLASS(UIArmorySetEffectSlot)

class UIWeaponDepotSetPopup : public FComponent {
  CLASS(UIWeaponDepotSetPopup, FComponent)
 public:
  Part<TextLabel> kValueLabel, kTotalLabel;
  Part<FList> _EquipWeaponListInstance;
  Part<FLocalizeText> kSupportTeamText;
  Part<FList> _ArsenalListInstance;
};
DESCRIBE(UIWeaponDepotSetPopup, kValueLabel, kTotalLabel, _EquipWeaponListInstance, kSupportTeamText,
         _ArsenalListInstance)
REGISTER_CLASS(UIWeaponDepotSetPopup)
