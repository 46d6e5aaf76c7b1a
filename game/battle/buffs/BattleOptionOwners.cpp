#include "game/battle/buffs/BattleOptionOwners.h"

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"
#include "game/data/CardData.h"
#include "game/data/WeaponData.h"

// ---- Heroines

BOCharacter::BOCharacter(const std::vector<int>&, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
BOCharacter::BOCharacter(int, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
bool BOCharacter::AddBattleOptionSet(int, int) {
  NOT_BUILT;
  return {};
}
void BOCharacter::Parse(const GameClientTable::BattleOptionSet::Param*, int, int) {
  NOT_BUILT;
}

// ---- Their skills

BOCharSkill::BOCharSkill(const GameTable::CharacterSkillPassive::Param&, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
void BOCharSkill::AddBattleOption(int, int) {
  NOT_BUILT;
}
void BOCharSkill::AddBattleOptionData(const std::shared_ptr<sBattleOptionData>&) {
  NOT_BUILT;
}
void BOCharSkill::ChangeBattleOptionValue1(int, int, float) {
  NOT_BUILT;
}
void BOCharSkill::ChangeBattleOptionDuration(eBOTimingType, int, float) {
  NOT_BUILT;
}
void BOCharSkill::ChangeBattleOptionDuration(int, int, float) {
  NOT_BUILT;
}
void BOCharSkill::IncreaseBattleOptionDuration(eBOTimingType, int, float) {
  NOT_BUILT;
}
void BOCharSkill::EndBattleOption(eBOTimingType, int) {
  NOT_BUILT;
}

// ---- Enemies and items

BOEnemy::BOEnemy(int, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}

BOItem::BOItem(int, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
void BOItem::ChangeSender(Unit*) {
  NOT_BUILT;
}
void BOItem::AddBattleOptionValue1(float) {
  NOT_BUILT;
}
float BOItem::GetValueFromTable(int) const {
  NOT_BUILT;
  return {};
}

// ---- Cards and weapons

BOSupporter::BOSupporter(const CharData&, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
BOSupporter::BOSupporter(const RecordList<CardData>&, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
void BOSupporter::Parse(int, int) {
  NOT_BUILT;
}
bool BOSupporter::HasActiveSkill() const {
  NOT_BUILT;
  return {};
}

BOWeapon::BOWeapon(std::int64_t, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
BOWeapon::BOWeapon(const std::shared_ptr<WeaponData>&, Unit* owner) : BattleOption(owner) {
  NOT_BUILT;
}
bool BOWeapon::HasActiveSkill() const {
  NOT_BUILT;
  return {};
}
