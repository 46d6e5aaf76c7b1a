/*
 * Collects what can raise the skill of a weapon or supporter: first spare things with the same
 * table id, then material items of the fitting subtype and grade. One template does both kinds,
 * which differ only in the owned list and the item subtype.
 */
#include "game/ui/equipment/SkillMaterials.h"

#include "game/data/CardData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"

template <class T>
static std::vector<MatSkillData> MaterialsFor(const T& thing, const RecordList<T>& owned, eITEMSUBTYPE items) {
  std::vector<MatSkillData> materials;
  // The thing is told from its twins by address, so callers must pass the listed object itself; a
  // copy could be offered its own original.
  for (const auto& other : owned)
    if (other.get() != &thing && other->TableID == thing.TableID && IsSpare(*other)) materials.emplace_back(other);
  for (const auto& item : GameInfo::Instance().ItemList())
    if (item->TableData && thing.TableData && item->TableData->Type == +eITEMTYPE::MATERIAL &&
        item->TableData->SubType == +items && item->TableData->Grade == thing.TableData->Grade)
      materials.emplace_back(item);
  return materials;
}

std::vector<MatSkillData> SkillMaterials(const WeaponData& weapon) {
  return MaterialsFor(weapon, GameInfo::Instance().WeaponList(), eITEMSUBTYPE::MATERIAL_WEAPON_SLVUP);
}
std::vector<MatSkillData> SkillMaterials(const CardData& card) {
  return MaterialsFor(card, GameInfo::Instance().CardList(), eITEMSUBTYPE::MATERIAL_CARD_SLVUP);
}
