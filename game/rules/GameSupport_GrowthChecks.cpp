/*
 * Answers whether a character, card, weapon or facility can be improved now, from its own state
 * and what the player owns. Most checks first rule out records that are at their limit or in use
 * elsewhere, and look at the cost last. In the checks that take bmat, false asks whether growth
 * allows the step and true asks whether it can be paid for as well. CheckCharData, CheckCardData
 * and CheckWeaponData combine these for one record, and CanImprove joins them for a character with
 * its equipment. Newly opened skill slots also depend on marks kept in Preferences.
 */
#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GrownStat.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

using Cost = GameTable::ItemReqList::Param;
using Skill = GameTable::CharacterSkillPassive::Param;

// ---- Characters

bool GameSupport::CheckCharData(const CharData& chardata) {
  // Passes true throughout, so a character counts only when a step can be paid for, or when a
  // newly opened slot is still marked and empty.
  return IsCharGradeUp(chardata, true) || IsCharPassiveSkillUp(chardata, true) || IsCharSkillUp(chardata, true) ||
         IsCharOpenSkillSlot(chardata);
}

bool GameSupport::IsCharGradeUp(const CharData& chardata, bool bmat) {
  // A grade rises at the highest level of the present one. From the grade where awakening starts,
  // this path is closed.
  if (IsMaxGrade(chardata.Grade) || !IsMaxCharLevel(chardata.Level, chardata.Grade)) return false;
  // The present grade picks the step of the cost group, so the price is that of the next grade.
  return !bmat || (chardata.TableData && CanPay(chardata.TableData->WakeReqGroup, chardata.Grade));
}

// Skills cost points of the character and gold; their rows name no materials.
static bool CanLearn(const CharData& character, const Cost* cost, bool paid) {
  // A missing cost row means that there is nothing to learn. The level limit holds even when
  // payment isn't asked about.
  if (!cost || character.Level < cost->LimitLevel) return false;
  return !paid || (character.PassviePoint >= cost->GoodsValue &&
                   GameInfo::Instance().UserData().IsGoods(eGOODSTYPE::GOLD, cost->Gold));
}

// 0 for a skill that isn't learnt.
static int SkillLevel(const CharData& character, int skill) {
  const auto found = std::ranges::find(character.PassvieList, skill, &PassiveData::SkillID);
  return found == character.PassvieList.end() ? 0 : found->SkillLevel;
}

bool GameSupport::IsCharPassiveSkillUp(const CharData& chardata, bool bmat) {
  return Tables::Game().FindCharacterSkillPassive([&](const Skill& skill) {
    const bool upgrade =
        skill.Type == +eCHARSKILLPASSIVETYPE::UPGRADE_NORMAL || skill.Type == +eCHARSKILLPASSIVETYPE::UPGRADE_ULTIMATE;
    return upgrade && skill.CharacterID == chardata.TableID &&
           CanLearn(chardata, CostAt(skill.ItemReqListID, SkillLevel(chardata, skill.ID)), bmat);
  });
}

bool GameSupport::IsCharSkillUp(const CharData& chardata, bool bmat) {
  return Tables::Game().FindCharacterSkillPassive([&](const Skill& skill) {
    return skill.Type == +eCHARSKILLPASSIVETYPE::SELECT_NORMAL && skill.CharacterID == chardata.TableID &&
           std::ranges::find(chardata.PassvieList, skill.ID, &PassiveData::SkillID) == chardata.PassvieList.end() &&
           CanLearn(chardata, Tables::Game().FindItemReqList(skill.ItemReqListID), bmat);
  });
}

// A mark stays from the level that opens a skill slot until the character's screen has shown it.
static std::string SlotMark(const CharData& character, int slot) {
  // The key is shared by the function that sets the mark and the one that reads it. Changing its
  // form would lose the marks already stored on the device.
  return "UserData_SlotEffect_" + std::to_string(character.TableID) + "_" + std::to_string(slot);
}
static int OpeningLevel(int slot) {
  return EntryAt(Tables::Config().CharSkillSlotLimitLevel, slot);
}

bool GameSupport::IsCharOpenSkillSlot(const CharData& chardata) {
  for (int slot = 0; slot < static_cast<int>(chardata.EquipSkill.size()); ++slot)
    if (chardata.EquipSkill[slot] < 1 && chardata.Level >= OpeningLevel(slot) &&
        Preferences::Has(SlotMark(chardata, slot)))
      return true;
  return false;
}

void GameSupport::IsCharOpenSkillSlot(const CharData& chardata, int oldLv, int nowLv) {
  for (int slot = 0; slot < static_cast<int>(chardata.EquipSkill.size()); ++slot)
    if (oldLv < OpeningLevel(slot) && nowLv >= OpeningLevel(slot)) Preferences::SetInt(SlotMark(chardata, slot), 1);
}

// ---- Cards and weapons. A skill grows by using up another of the same kind that is free, or an item made for it.

static bool HasSkillItem(eITEMSUBTYPE kind, int grade) {
  return FirstRecord(GameInfo::Instance().ItemList(), [=](const ItemData& item) {
           const GameTable::Item::Param* row = item.TableData;
           // The grade must match exactly; an item of a higher grade doesn't serve.
           return row && row->Type == +eITEMTYPE::MATERIAL && row->SubType == +kind && row->Grade == grade;
         }) != nullptr;
}

bool GameSupport::CheckCardData(const CardData& carddata) {
  // With false for the items, a skill counts here only if a spare copy of the card is owned. A
  // fitting item alone doesn't raise the hint.
  return IsCardWakeUp(carddata, true) || IsCardSkillUp(carddata, false);
}

bool GameSupport::IsEquipAndUsingCardData(Uid uid) {
  const GameInfo& info = GameInfo::Instance();
  // A card at work in a facility or on a dispatch can be neither raised nor used up. Being worn by
  // a character is not part of this, and IsCardSkillUp tests it separately.
  return info.GetEquiCardFacilityData(uid) || info.GetUsingDispatchData(uid);
}

bool GameSupport::IsCardWakeUp(const CardData& carddata, bool bmat) {
  // A card worn by a character may still wake; one at work may not.
  if (IsEquipAndUsingCardData(carddata.CardUID) || !IsMaxLevelCard(carddata) || IsMaxWakeCard(carddata)) return false;
  return !bmat || (carddata.TableData && CanPay(carddata.TableData->WakeReqGroup, carddata.Wake));
}

bool GameSupport::IsCardSkillUp(const CardData& carddata, bool bitemcheck) {
  if (IsEquipAndUsingCardData(carddata.CardUID) || IsMaxSkillLevelCard(carddata)) return false;
  if (GetCardSkillLevelUpCost(carddata, 1) == 0) return false;  // this grade has no skill levels
  GameInfo& info = GameInfo::Instance();
  const auto material = FirstRecord(info.CardList(), [&](const CardData& other) {
    // The copy will be used up, so it must be another record of the same kind, unlocked, not worn
    // and not at work. Without the test of CardUID the card would find itself as its own material.
    return other.TableID == carddata.TableID && other.CardUID != carddata.CardUID && !other.Lock &&
           !info.GetEquiCardCharData(other.CardUID) && !IsEquipAndUsingCardData(other.CardUID);
  });
  return material || (bitemcheck && HasSkillItem(eITEMSUBTYPE::MATERIAL_CARD_SLVUP, GradeOf(carddata)));
}

bool GameSupport::CheckWeaponData(const WeaponData& weapondata) {
  return IsWeaponWakeUp(weapondata, true) || IsWeaponSkillUp(weapondata, false);
}

bool GameSupport::IsWeaponWakeUp(const WeaponData& weapondata, bool bmat) {
  // Weapons have no dispatch to look for, so the facility is the one place of work tested.
  if (GameInfo::Instance().GetEquipWeaponFacilityData(weapondata.WeaponUID) || !IsMaxLevelWeapon(weapondata) ||
      IsMaxWakeWeapon(weapondata))
    return false;
  return !bmat || (weapondata.TableData && CanPay(weapondata.TableData->WakeReqGroup, weapondata.Wake));
}

bool GameSupport::IsWeaponSkillUp(const WeaponData& weapondata, bool bitemcheck) {
  if (!weapondata.TableData || weapondata.TableData->SkillEffectName <= 0) return false;  // it has no skill
  GameInfo& info = GameInfo::Instance();
  if (info.GetEquipWeaponFacilityData(weapondata.WeaponUID) || IsMaxSkillLevelWeapon(weapondata.SkillLv)) return false;
  // As with cards, a price of 0 marks a grade whose skill can't be raised.
  if (GetWeaponSkillLevelUpCost(weapondata, 1) == 0) return false;
  const auto material = FirstRecord(info.WeaponList(), [&](const WeaponData& other) {
    return other.TableID == weapondata.TableID && other.WeaponUID != weapondata.WeaponUID && !other.Lock &&
           !info.GetEquipWeaponCharData(other.WeaponUID) && !info.GetEquipWeaponFacilityData(other.WeaponUID);
  });
  return material || (bitemcheck && HasSkillItem(eITEMSUBTYPE::MATERIAL_WEAPON_SLVUP, GradeOf(weapondata)));
}

// ---- Facilities

bool GameSupport::IsFacilityActive(const FacilityData& facilitydata) {
  const GameTable::Facility::Param* row = facilitydata.TableData;
  // Level 0 is a facility that hasn't been opened. Opening it needs the player's rank and the cost
  // of step 0 in the same group that later levels are paid from.
  return row && facilitydata.Level == 0 && GameInfo::Instance().UserData().Level >= row->FacilityOpenUserRank &&
         CanPay(row->LevelUpItemReq, 0);
}

bool GameSupport::IsFacilityLevelUp(const FacilityData& facilitydata) {
  const GameTable::Facility::Param* row = facilitydata.TableData;
  // The present level picks the cost of the next one. Rank isn't asked about here.
  return row && facilitydata.Level < row->MaxLevel && CanPay(row->LevelUpItemReq, facilitydata.Level);
}

bool GameSupport::IsFacilityComplete(const FacilityData& facilitydata) {
  // Despite its name, RemainTime is compared with the clock as the moment when the work ends. An
  // idle facility is not complete, whatever that field holds.
  return facilitydata.IsWorking() && facilitydata.RemainTime <= GetCurrentServerTime();
}

bool CanImprove(const CharData& character) {
  // The character comes first, then the weapon, then the cards, and the search stops at the first
  // thing that can be improved.
  if (GameSupport::CheckCharData(character)) return true;
  const GameInfo& info = GameInfo::Instance();
  const auto weapon = info.GetWeaponData(character.EquipWeaponUID);
  if (weapon && GameSupport::CheckWeaponData(*weapon)) return true;
  return std::ranges::any_of(character.EquipCard, [&info](std::int64_t uid) {
    const auto card = info.GetCardData(uid);
    // A slot whose uid leads to no card is passed over.
    return card && GameSupport::CheckCardData(*card);
  });
}
