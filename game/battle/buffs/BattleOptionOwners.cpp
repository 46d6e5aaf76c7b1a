/*
 * Turns the table rows that heroines, skills, enemies, items, cards and weapons bring along into
 * battle options. Most constructors gather rows with Collect and let Parse compile them, at a
 * level and with the id of the skill they belong to, or -1. The results land in
 * ListBattleOptionData, which the later calls search by set, timing or skill. A new value or
 * duration goes to the option and, if it sends a buff, to that event as well, so that both agree.
 * mToExecuteType has to be set before Parse, because each option copies it while it is compiled.
 */
#include "game/battle/buffs/BattleOptionOwners.h"

#include <algorithm>
#include <string>

#include "engine/base/Log.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"

// Takes the place of the collected rows. False if one of them is missing; 0 names none.
bool BattleOption::Collect(std::initializer_list<int> battleOptionSetIds) {
  // Parse compiles the whole list, so rows left from an earlier call would be compiled twice.
  // AddCard collects twice and depends on this.
  mListBattleOptionSet.clear();
  bool complete = true;
  for (int id : battleOptionSetIds) {
    // A missing row doesn't end the loop: the rows that were found stay listed, and the caller
    // decides whether to parse them. With {5, 0} and an existing row 5, the list holds one row and
    // the result is true.
    if (const auto* row = FindSet(id))
      mListBattleOptionSet.push_back(row);
    else
      complete = complete && id <= 0;
  }
  return complete;
}

// ---- Heroines

BOCharacter::BOCharacter(const std::vector<int>& battleOptionSetIds, Unit* owner) : BattleOption(owner) {
  for (int id : battleOptionSetIds) AddBattleOptionSet(id, 1);
}
BOCharacter::BOCharacter(int battleOptionSetId, Unit* owner) : BattleOption(owner) {
  AddBattleOptionSet(battleOptionSetId, 1);
}
bool BOCharacter::AddBattleOptionSet(int battleOptionSetId, int level) {
  const auto* row = FindSet(battleOptionSetId);
  if (!row) return false;
  mListBattleOptionSet.push_back(row);
  // Compiles this row alone; a Parse over the list would compile the earlier rows again. The
  // result tells that the row exists, not that its option could be compiled.
  AddBattleOptionSet(*row, level, -1);
  return true;
}
// The row isn't put into mListBattleOptionSet, so a Parse over that list doesn't repeat it.
void BOCharacter::Parse(const GameClientTable::BattleOptionSet::Param* paramBOSet, int level, int actionTableId) {
  if (paramBOSet) AddBattleOptionSet(*paramBOSet, level, actionTableId);
}

// ---- Their skills

BOCharSkill::BOCharSkill(const GameTable::CharacterSkillPassive::Param& paramCharSkill, Unit* owner)
    : BattleOption(owner) {
  // If one of the two rows is missing, neither is compiled.
  if (Collect({paramCharSkill.CharAddBOSetID1, paramCharSkill.CharAddBOSetID2})) Parse(1, paramCharSkill.ID);
}

void BOCharSkill::AddBattleOption(int battleOptionSetId, int charSkillTableId) {
  const auto* row = FindSet(battleOptionSetId);
  // A row that is listed already is passed over, even if it comes with another skill id.
  if (!row || std::find(mListBattleOptionSet.begin(), mListBattleOptionSet.end(), row) != mListBattleOptionSet.end())
    return;
  mListBattleOptionSet.push_back(row);
  AddBattleOptionSet(*row, 1, charSkillTableId);
}
// The option isn't added to mCompiled, so the destructor here leaves its event alone. A change
// made through this list is seen by the option's other holders too.
void BOCharSkill::AddBattleOptionData(const std::shared_ptr<sBattleOptionData>& data) {
  if (std::find(ListBattleOptionData.begin(), ListBattleOptionData.end(), data) == ListBattleOptionData.end())
    ListBattleOptionData.push_back(data);
}

// A buff that runs already shares the event, and changes with it.
static void SetValue(sBattleOptionData& data, float value) {
  data.value = value;
  if (auto* buff = dynamic_cast<BuffEvent*>(data.evt.get())) buff->ChangeValue1(value);
}
static void SetDuration(sBattleOptionData& data, float duration) {
  // originalDuration is left alone, so each caller decides whether the base of later increases
  // moves too.
  data.duration = duration;
  if (auto* buff = dynamic_cast<BuffEvent*>(data.evt.get())) buff->ChangeDuration(duration);
}

void BOCharSkill::ChangeBattleOptionValue1(int battleOptionSetId, int actionTableId, float value1) {
  for (const auto& data : ListBattleOptionData)
    if (data->battleOptionSetId == battleOptionSetId && data->actionTableId == actionTableId) SetValue(*data, value1);
}
void BOCharSkill::ChangeBattleOptionDuration(eBOTimingType timingType, int actionTableId, float duration) {
  for (const auto& data : ListBattleOptionData) {
    if (data->timingType != timingType || data->actionTableId != actionTableId) continue;
    // Moves the base as well: a later IncreaseBattleOptionDuration counts from this duration.
    data->originalDuration = duration;
    SetDuration(*data, duration);
  }
}
void BOCharSkill::ChangeBattleOptionDuration(int battleOptionSetId, int actionTableId, float duration) {
  for (const auto& data : ListBattleOptionData) {
    if (data->battleOptionSetId != battleOptionSetId || data->actionTableId != actionTableId) continue;
    data->originalDuration = duration;
    SetDuration(*data, duration);
  }
}
// Counts from originalDuration, so calls don't add up: 10 seconds with 0.2 give 12, and 12 again
// at the next call. A ratio of 0 brings back the 10.
void BOCharSkill::IncreaseBattleOptionDuration(eBOTimingType timingType, int actionTableId, float addRatio) {
  for (const auto& data : ListBattleOptionData)
    if (data->timingType == timingType && data->actionTableId == actionTableId)
      SetDuration(*data, data->originalDuration + data->originalDuration * addRatio);
}
void BOCharSkill::EndBattleOption(eBOTimingType timingType, int actionTableId) {
  const auto options = ListBattleOptionData;  // an end may change the list
  for (const auto& data : options)
    if (mOwner && data->timingType == timingType && data->actionTableId == actionTableId)
      mOwner->EndBattleOption(data->battleOptionSetId);
}

// ---- Enemies and items

BOEnemy::BOEnemy(int battleOptionSetId, Unit* owner) : BattleOption(owner) {
  Collect({battleOptionSetId});
  Parse(1, -1);
}

BOItem::BOItem(int battleOptionSetId, Unit* owner) : BattleOption(owner) {
  // Without an owner the events are compiled with a null sender, which ChangeSender can replace in
  // buffs.
  mToExecuteType = eToExecuteType::Item;
  Collect({battleOptionSetId});
  Parse(1, -1);
}
void BOItem::ChangeSender(Unit* sender) {
  for (const auto& data : ListBattleOptionData)
    if (auto* buff = dynamic_cast<BuffEvent*>(data->evt.get())) buff->ChangeSender(sender);
}
void BOItem::AddBattleOptionValue1(float add) {
  for (const auto& data : ListBattleOptionData) SetValue(*data, data->value + data->value * add);
}
float BOItem::GetValueFromTable(int listIndex) const {
  if (listIndex < 0 || listIndex >= std::ssize(ListBattleOptionData)) return 0;
  // Reads the row itself, so neither the level nor AddBattleOptionValue1 shows. A share isn't
  // divided yet: 20 comes back as 20 where the option may hold 0.2.
  const auto* row = FindSet(ListBattleOptionData[listIndex]->battleOptionSetId);
  return row ? static_cast<float>(row->BOFuncValue) : 0;
}

// ---- Cards

BOSupporter::BOSupporter(const CharData& chardata, Unit* owner) : BattleOption(owner) {
  mToExecuteType = eToExecuteType::Supporter;
  for (std::size_t slot = 0; slot < chardata.EquipCard.size(); ++slot) {
    // An empty slot doesn't move the others up. If slot 0 is empty, no card is the main one and
    // data() stays null.
    if (chardata.EquipCard[slot] <= 0) continue;
    const std::shared_ptr<CardData> card = GameInfo::Instance().GetCardData(chardata.EquipCard[slot]);
    if (!card) {
      LogErrorOnce("an equipped card doesn't exist: " + std::to_string(chardata.EquipCard[slot]));
      break;
    }
    AddCard(card, slot == 0, false);
  }
}
BOSupporter::BOSupporter(const RecordList<CardData>& listCardData, Unit* owner) : BattleOption(owner) {
  mToExecuteType = eToExecuteType::Supporter;
  // Stricter than the other constructor: the first card that is null or lacks a row ends the loop,
  // and the cards after it add nothing.
  for (std::size_t i = 0; i < listCardData.size(); ++i)
    if (!listCardData[i] || !AddCard(listCardData[i], i == 0, true)) break;
}

// False if a row is missing; then the rest of the card's options is left out if all are needed.
bool BOSupporter::AddCard(const std::shared_ptr<CardData>& card, bool isMain, bool needsAll) {
  // Set before the row is looked at, so data() gives the main card even if its row is missing.
  if (isMain) m_data = card;
  const GameTable::Card::Param* row = card->TableData;
  if (!row) {
    LogErrorOnce("a card's row doesn't exist: " + std::to_string(card->TableID));
    return false;
  }
  const bool complete = Collect({row->SptAddBOSetID1, row->SptAddBOSetID2});
  if (!complete && needsAll) return false;
  // Has to run before the next Collect, which empties the list.
  Parse(card->SkillLv, -1);
  if (!isMain) return complete;

  const bool mainComplete = Collect({row->SptMainBOSetID1, row->SptMainBOSetID2});
  if (!mainComplete && needsAll) return false;
  // Level 1 adds no growth, so a Wake of 0 gives the plain values and a Wake of 3 adds three
  // steps.
  Parse(card->Wake + 1, -1);
  return complete && mainComplete;
}

// Differs from the base in where a card's action goes: into actionSystem2, together with its row.
// AddAction comes first because Compile puts the command that it finds into the event.
void BOSupporter::Parse(int level, int actionTableId) {
  for (const auto* row : mListBattleOptionSet) {
    AddAction(*row, mOwner ? mOwner->actionSystem2().get() : nullptr, row);
    Compile(*row, level, actionTableId);
  }
}
bool BOSupporter::HasActiveSkill() const {
  return m_data && m_data->TableData && m_data->TableData->SptBOWorkType == +eSkillType::Active;
}

// ---- Weapons

BOWeapon::BOWeapon(std::int64_t uId, Unit* owner) : BOWeapon(GameInfo::Instance().GetWeaponData(uId), owner) {}
BOWeapon::BOWeapon(const std::shared_ptr<WeaponData>& weaponData, Unit* owner)
    : BattleOption(owner), m_data(weaponData) {
  mToExecuteType = eToExecuteType::Weapon;
  const GameTable::Weapon::Param* row = m_data ? m_data->TableData : nullptr;
  if (row && Collect({row->WpnAddBOSetID1, row->WpnAddBOSetID2})) Parse(m_data->SkillLv, -1);
}
bool BOWeapon::HasActiveSkill() const {
  const GameTable::Weapon::Param* row = m_data ? m_data->TableData : nullptr;
  if (!row) return false;
  if (row->WpnBOWorkType != +eSkillType::ConditionalActive_HasAction) return row->WpnBOWorkType == +eSkillType::Active;
  // Looked up at each call, so the answer follows the actions that the unit has at that moment. A
  // text that names no command gives false.
  const auto command = Utility::GetActionCommandByString(row->WpnBOWorkTypeValue);
  return command && mOwner && mOwner->actionSystem() && mOwner->actionSystem()->HasAction(*command);
}
