/*
 * Adds to an owned thing what the screen around the slot and the game state know about it.
 * UpdateSlot calls one Mark method after drawing, when the matching data member is set, and
 * _postype picks the marks. An ItemSlotOwner tells how many were chosen, while a UIItemPanel gives
 * its selection, its popup and its sort order. The methods at the end ask GameInfo who uses the
 * thing and show the answer in one shared state unit.
 */
#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/FacilityData.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIItemStateUnit.h"

// What a screen marks on the things that the player owns: those chosen, those in use, and those that can't be chosen.

using ePosType = UIItemListSlot::ePosType;
using eSortType = UIItemPanel::eSortType;

// Returns how many were chosen so that the caller can print it. It is also 0 when the parent isn't
// an ItemSlotOwner, and then no mark changes.
int UIItemListSlot::MarkChosen() {
  const ItemSlotOwner* owner = Owner();
  const int count = owner ? owner->ChosenCount(*this) : 0;
  if (count <= 0) return 0;
  constexpr float kLightly = 0.15f;  // in its frame, what was chosen stays to be seen
  for (const Part<AtlasSprite>& mark : {kSelSpr, kInactiveSpr}) mark->object().SwitchOn(true);
  // This stays on the sprite until the next Init sets it back to 1.
  kInactiveSpr->colour.a = kLightly;
  return count;
}

// Returns null when the slot isn't in a UIItemPanel; callers use that to skip the sort label.
const UIItemPanel* UIItemListSlot::MarkInInventory(std::int64_t uid, bool kept) {
  const auto* inventory = ParentGO ? ParentGO->Own<UIItemPanel>() : nullptr;
  if (!inventory) return nullptr;
  const std::vector<std::int64_t>& chosen = inventory->SelItemList();
  // Outside these popups the frame stays off, as Init left it.
  if (inventory->IsSellPopup() || inventory->IsLockPopup())
    kSelSpr.Show(std::find(chosen.begin(), chosen.end(), uid) != chosen.end());
  // Covers come just with the sell popup; in the lock popup a locked thing stays uncovered so that
  // it can still be seen and picked.
  if (inventory->IsSellPopup()) kInactiveSpr.Show(kept);
  return inventory;
}

void UIItemListSlot::MarkItem() {
  switch (_postype) {
    case ePosType::Item_Inven:
      MarkInInventory(_itemdata->ItemUID, !GameSupport::IsAbleSellItem(*_itemdata->TableData));
      break;
    case ePosType::Weapon_LevelUpMatItemList:
    case ePosType::Card_LevelUpMatItemList:
      // Items stack, so the number chosen is shown as well; with 0 the label stays hidden.
      if (const int count = MarkChosen()) SetSortLabelMatCount(count);
      break;
    case ePosType::Weapon_SkillLevelUpMatItemList:
    case ePosType::Card_SkillLevelUpMatItemList:
      MarkChosen();
      break;
    default:
      break;
  }
}

void UIItemListSlot::MarkCard() {
  const std::int64_t uid = _carddata->CardUID;
  switch (_postype) {
    case ePosType::Item_Inven: {
      // Both checks set the same state unit, so a dispatch, asked for last, follows what a
      // facility or a wearer has put there.
      SetFaciliyCardEquipCheck();
      SetSupportDispatchCheck();
      // Use counts like a lock: a card that is worn or otherwise in use is covered in the sell
      // popup even if it isn't locked.
      const bool inUse = GameInfo::Instance().GetEquiCardCharData(uid) || GameSupport::IsEquipAndUsingCardData(uid);
      if (const UIItemPanel* inventory = MarkInInventory(uid, _carddata->Lock || inUse))
        SetSortLabel(*_carddata, inventory->SortType());
      break;
    }
    case ePosType::Card_SeleteList:
      MarkChosen();
      SetFaciliyCardEquipCheck();
      SetSupportDispatchCheck();
      break;
    case ePosType::Card_LevelUpMatList:
    case ePosType::Card_SkillLevelUpMatList:
      MarkChosen();
      // The label replaces the level that Draw has written, so without an owner the level stays.
      if (Owner()) SetSortLabel(*_carddata, eSortType::SkillLevel);
      break;
    case ePosType::FacilityCard_SeleteList: {
      MarkChosen();
      const FacilityData* facility = Owner() ? Owner()->ChosenFor() : nullptr;
      // Without a facility the rate is 0, which keeps the level in view. Otherwise it is shown in
      // percent: a rate of 0.125 passes 12.5 to the text.
      const float rate = facility ? GameSupport::GetFacilitySptOptValRate(*facility, *_carddata) : 0;
      if (rate != 0)
        SetSortLabelString(FLocalizeString::Instance().GetText(eTEXTID::PERCENT_ONETWO_POINT_TEXT, {rate * 100}));
      SetFaciliyCardEquipCheck();
      break;
    }
    case ePosType::DispatchCard_SelectList:
      MarkChosen();
      SetSupportDispatchCheck();
      break;
    default:
      break;
  }
}

void UIItemListSlot::MarkWeapon() {
  const std::int64_t uid = _weapondata->WeaponUID;
  switch (_postype) {
    case ePosType::Item_Inven: {
      SetFaciliyWeaponEquipCheck();
      const GameInfo& info = GameInfo::Instance();
      // Either a character or a facility is enough to keep the weapon from being sold.
      const bool inUse = info.GetEquipWeaponCharData(uid) || info.GetEquipWeaponFacilityData(uid);
      if (const UIItemPanel* inventory = MarkInInventory(uid, _weapondata->Lock || inUse))
        SetSortLabel(*_weapondata, inventory->SortType());
      break;
    }
    case ePosType::Weapon_SeleteList:
    case ePosType::FacilityWeapon_SeleteList:
    case ePosType::ArmoryWeapon_SeleteList:
      MarkChosen();
      SetFaciliyWeaponEquipCheck();
      break;
    case ePosType::Weapon_LevelUpMatList:
    case ePosType::Weapon_SkillLevelUpMatList:
      MarkChosen();
      if (Owner()) SetSortLabel(*_weapondata, eSortType::SkillLevel);
      break;
    case ePosType::EquipWeapon:
      // UpdateSlot may just have shown the bearer; in this place that is hidden again, which works
      // because the marks come last.
      SetActiveItemStateUnit(false);
      break;
    default:
      break;
  }
}

void UIItemListSlot::MarkGem() {
  switch (_postype) {
    case ePosType::Item_Inven: {
      SetGemWeaponEquipCheck();
      const bool inUse = GameInfo::Instance().GetEquipGemWeaponData(_gemdata->GemUID) != nullptr;
      if (const UIItemPanel* inventory = MarkInInventory(_gemdata->GemUID, _gemdata->Lock || inUse))
        SetSortLabel(*_gemdata, inventory->SortType());
      break;
    }
    case ePosType::Gem_SeleteList:
      SetGemWeaponEquipCheck();
      MarkChosen();
      break;
    case ePosType::Gem_LevelUpMatList:
      // Unlike in the selection list, the weapon that holds the gem isn't shown here.
      MarkChosen();
      break;
    default:
      break;
  }
}

void UIItemListSlot::MarkBadge() {
  if (_postype != ePosType::Item_Inven) return;
  // A badge placed in the arena counts as kept, just like a locked one. The returned panel isn't
  // needed, since badges get no sort label.
  MarkInInventory(_badgedata->BadgeUID, _badgedata->Lock || _badgedata->PosKind == +eContentsPosKind::ARENA);
  SetArenaBadgeEquipCheck();
}

// ---- Who uses it

Part<UIItemStateUnit> UIItemListSlot::CreateItemStateUnit() {
  SceneObject* made = CreatePart(_itemstateunit, "ItemStateUnit");
  if (!made) return nullptr;
  // Init hides the unit at each fill, so it has to be switched on even when it already exists.
  made->SwitchOn(true);
  return made->Own<UIItemStateUnit>();
}

void UIItemListSlot::SetFaciliyCardEquipCheck() {
  if (const auto facility = GameInfo::Instance().GetEquiCardFacilityData(_carddata->CardUID))
    CreateItemStateUnit()->InitItemStateUnit(*facility);
}

void UIItemListSlot::SetSupportDispatchCheck() {
  // PosValue is compared with a dispatch's TableID only for this kind of place, so the kind must
  // be checked first.
  if (_carddata->PosKind != +eContentsPosKind::DISPATCH) return;
  const auto dispatch = FirstRecord(GameInfo::Instance().Dispatches(),
                                    [&](const Dispatch& one) { return one.TableID == _carddata->PosValue; });
  // If no dispatch has that TableID, the state unit is left as it was.
  if (dispatch) CreateItemStateUnit()->InitItemStateUnit(dispatch.get());
}

void UIItemListSlot::SetFaciliyWeaponEquipCheck() {
  if (const auto facility = GameInfo::Instance().GetEquipWeaponFacilityData(_weapondata->WeaponUID))
    CreateItemStateUnit()->InitItemStateUnit(*facility);
}

void UIItemListSlot::SetGemWeaponEquipCheck() {
  if (const auto weapon = GameInfo::Instance().GetEquipGemWeaponData(_gemdata->GemUID))
    CreateItemStateUnit()->InitItemStateUnit(weapon.get());
}

void UIItemListSlot::SetArenaBadgeEquipCheck() {
  if (const auto badge = GameInfo::Instance().GetEquipBadgeData(_badgedata->BadgeUID))
    CreateItemStateUnit()->InitItemStateUnit(*badge);
}
