/*
 * Picks one icon for whichever user it is given, and each overload only works out a name for
 * ShowIcon to load. The pointer overloads return early on null, so the former texture stays.
 */
#include "game/ui/framework/UIItemStateUnit.h"

#include "game/data/CharData.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Icons.h"

REGISTER_CLASS(UIItemStateUnit)

void UIItemStateUnit::ShowIcon(const std::string& name) {
  // The name must bring its own ending: a character whose Icon is "A" becomes
  // "Set/Set_Chara_A.png", while a weapon's Icon is used as it stands.
  kIconTex->texture = LoadIcon("Set/Set_" + name);
}

void UIItemStateUnit::InitItemStateUnit(const CharData* chardata) {
  if (chardata) InitItemStateUnit(chardata->TableData);
}

void UIItemStateUnit::InitItemStateUnit(const GameTable::Character::Param* tabledata) {
  if (tabledata) ShowIcon("Chara_" + tabledata->Icon + ".png");
}

void UIItemStateUnit::InitItemStateUnit(const WeaponData* weapondata) {
  if (weapondata && weapondata->TableData) ShowIcon(weapondata->TableData->Icon);
}

void UIItemStateUnit::InitItemStateUnit(const FacilityData& facilitydata) {
  ShowIcon(GameSupport::GetFacilityIconName(facilitydata));
}

void UIItemStateUnit::InitItemStateUnit(const BadgeData&) {
  ShowIcon("Common.png");
}

void UIItemStateUnit::InitItemStateUnit(const Dispatch* dispatch) {
  if (dispatch) ShowIcon("Facility_SptDispatch.png");
}
