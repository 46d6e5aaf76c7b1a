/*
 * Keeps the changes that buffs make to one unit's stats and works them into a number on request.
 * kStatEvents maps an event, permanent or timed, to a stat and a direction. Entries are added by
 * id, and the option's maxStack decides whether a known id is overwritten or gains a stack.
 * CalcBuffStat then walks the entries of one stat and direction and applies those whose conditions
 * hold. Nothing here counts time, so an entry stays until it is removed by id, cleared, or used up
 * as a once entry.
 */
#include "game/battle/buffs/UnitBuffStats.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Projectile.h"
#include "game/rules/GameSupport.h"

// ---- Events that change stats

using enum eEventType;
using Stat = UnitBuffStats::eBuffStatType;
using Change = UnitBuffStats::eIncreaseType;

// What resists criticals is read by the attacker, whose chance or damage it lowers.
static constexpr UnitBuffStats::StatEvent kStatEvents[] = {
    {EVENT_STAT_SPEED_UP, EVENT_BUFF_SPEED_UP, Stat::Speed, Change::Increase},
    {EVENT_STAT_SPEED_DOWN, EVENT_DEBUFF_SPEED_DOWN, Stat::Speed, Change::Decrease},
    {EVENT_NONE, EVENT_DEBUFF_SPEED_DOWN_AND_SKIP_CUR_ANI, Stat::Speed, Change::Decrease},
    {EVENT_STAT_DMG_RATE_DOWN, EVENT_BUFF_DMG_RATE_DOWN, Stat::Damage, Change::Decrease},
    {EVENT_STAT_DMG_RATE_UP, EVENT_DEBUFF_DMG_RATE_UP, Stat::Damage, Change::Increase},
    {EVENT_STAT_ATKPOWER_RATE_UP, EVENT_BUFF_ATKPOWER_RATE_UP, Stat::AttackPower, Change::Increase},
    {EVENT_STAT_ATKPOWER_RATE_UP_ONCE, EVENT_NONE, Stat::AttackPower, Change::Increase, true},
    {EVENT_STAT_ATKPOWER_RATE_DOWN, EVENT_DEBUFF_ATKPOWER_RATE_DOWN, Stat::AttackPower, Change::Decrease},
    {EVENT_STAT_ATKPOWER_TO_SHIELD_RATE_UP, EVENT_BUFF_ATKPOWER_TO_SHIELD_RATE_UP, Stat::AttackPowerToShield,
     Change::Increase},
    {EVENT_STAT_ATKPOWER_TO_SHIELD_RATE_DOWN, EVENT_DEBUFF_ATKPOWER_TO_SHIELD_RATE_DOWN, Stat::AttackPowerToShield,
     Change::Decrease},
    {EVENT_STAT_ULTIMATESKILL_ATKPOWER_RATE_UP, EVENT_BUFF_ULTIMATESKILL_ATKPOWER_RATE_UP, Stat::UltimateSkillAtkPower,
     Change::Increase},
    {EVENT_STAT_ULTIMATESKILL_ATKPOWER_RATE_DOWN, EVENT_DEBUFF_ULTIMATESKILL_ATKPOWER_RATE_DOWN,
     Stat::UltimateSkillAtkPower, Change::Decrease},
    {EVENT_STAT_HEAL_RATE_UP, EVENT_BUFF_HEAL_RATE_UP, Stat::Heal, Change::Increase},
    {EVENT_STAT_HEAL_RATE_DOWN, EVENT_DEBUFF_HEAL_RATE_DOWN, Stat::Heal, Change::Decrease},
    {EVENT_STAT_CRITICAL_RATE_UP, EVENT_BUFF_CRITICAL_RATE_UP, Stat::CriticalRate, Change::Increase},
    {EVENT_STAT_CRITICAL_RATE_DOWN, EVENT_DEBUFF_CRITICAL_RATE_DOWN, Stat::CriticalRate, Change::Decrease},
    {EVENT_STAT_CRITICAL_DMG_UP, EVENT_BUFF_CRITICAL_DMG_UP, Stat::CriticalDmg, Change::Increase},
    {EVENT_STAT_CRITICAL_DMG_DOWN, EVENT_DEBUFF_CRITICAL_DMG_DOWN, Stat::CriticalDmg, Change::Decrease},
    {EVENT_STAT_CRITICAL_RESIST_UP, EVENT_BUFF_CRITICAL_RESIST_UP, Stat::CriticalResist, Change::Decrease},
    {EVENT_STAT_CRITICAL_RESIST_DOWN, EVENT_DEBUFF_CRITICAL_RESIST_DOWN, Stat::CriticalResist, Change::Increase},
    {EVENT_STAT_CRITICAL_DEF_UP, EVENT_BUFF_CRITICAL_DEF_UP, Stat::CriticalDef, Change::Decrease},
    {EVENT_STAT_CRITICAL_DEF_DOWN, EVENT_DEBUFF_CRITICAL_DEF_DOWN, Stat::CriticalDef, Change::Increase},
    {EVENT_STAT_TIME_DEBUFF_REDUCE, EVENT_BUFF_TIME_DEBUFF_REDUCE, Stat::DebuffDurTime, Change::Increase},
    {EVENT_STAT_TIME_DEBUFF_PROMOTE, EVENT_DEBUFF_TIME_DEBUFF_PROMOTE, Stat::DebuffDurTime, Change::Decrease},
    {EVENT_STAT_SP_ADD_INC_RATE, EVENT_BUFF_SP_ADD_INC_RATE, Stat::AddSPRate, Change::Increase},
    {EVENT_STAT_SP_ADD_DEC_RATE, EVENT_DEBUFF_SP_ADD_DEC_RATE, Stat::AddSPRate, Change::Decrease},
};

const UnitBuffStats::StatEvent* UnitBuffStats::StatEventOf(eEventType type) {
  const auto found = std::ranges::find_if(
      kStatEvents, [type](const StatEvent& event) { return event.permanent == type || event.timed == type; });
  // EVENT_NONE fills the empty column of some rows, so a search for it would hit one of them and
  // has to be turned down.
  return type != EVENT_NONE && found != std::end(kStatEvents) ? found : nullptr;
}

// ---- Entries come and go

UnitBuffStats::UnitBuffStats(Unit* owner) : mOwner(owner) {}

void UnitBuffStats::Clear() {
  mListBuff.clear();
}
UnitBuffStats::sInfo* UnitBuffStats::GetBuffInfo(int id) {
  // Each entry has its own allocation, so the pointer stays good while the list grows, but not
  // after the entry is removed.
  const auto found = std::find_if(mListBuff.begin(), mListBuff.end(), [&](const auto& buff) { return buff->id == id; });
  return found != mListBuff.end() ? found->get() : nullptr;
}
UnitBuffStats::sInfo* UnitBuffStats::GetBuffStat(int id) {
  return GetBuffInfo(id);
}

void UnitBuffStats::AddBuffStat(eBuffDebuffType type, int id, eBuffStatType buffStatType, eIncreaseType increaseType,
                                float value, int randomStart, eToExecuteType toExecuteType,
                                eBOConditionType preConditionType, eBOConditionType conditionType,
                                eBOAtkConditionType atkConditionType, int actionTableId, bool once) {
  sInfo* buff = GetBuffInfo(id);
  // A known id is overwritten, not doubled. Its type and stack count stay as they were.
  if (!buff) {
    buff = mListBuff.emplace_back(std::make_unique<sInfo>()).get();
    buff->type = type;
    buff->id = id;
  }
  buff->buffStatType = buffStatType;
  buff->increaseType = increaseType;
  buff->toExecuteType = toExecuteType;
  buff->preConditionType = preConditionType;
  buff->conditionType = conditionType;
  buff->atkConditionType = atkConditionType;
  buff->value = value;
  buff->randomStart = randomStart;
  buff->actionTableId = actionTableId;
  buff->once = once;
}

// curStackCount -1: one more than before.
void UnitBuffStats::AddStackBuffStat(eBuffDebuffType type, int id, eBuffStatType buffStatType,
                                     eIncreaseType increaseType, float value, int randomStart,
                                     eToExecuteType toExecuteType, eBOConditionType preConditionType,
                                     eBOConditionType conditionType, eBOAtkConditionType atkConditionType, int maxStack,
                                     int actionTableId, int curStackCount) {
  // For a known id only the count changes, while its value and conditions stay. The count is held
  // between 1 and maxStack: with a maximum of 3, a 5 becomes 3.
  if (sInfo* buff = GetBuffInfo(id)) {
    const int count = curStackCount == -1 ? buff->stackCount + 1 : curStackCount;
    buff->stackCount = std::max(1, std::min(count, maxStack));
    return;
  }
  AddBuffStat(type, id, buffStatType, increaseType, value, randomStart, toExecuteType, preConditionType, conditionType,
              atkConditionType, actionTableId, false);
  // No entry had this id, so AddBuffStat has just appended one at the back. curStackCount is not
  // read for a new entry.
  mListBuff.back()->maxStack = maxStack;
}

// Sending the same stackable event again adds one stack, since -1 is passed on.
void UnitBuffStats::AddBuffStatAndStack(const BuffEvent& buffEvt, eBuffStatType buffStatType,
                                        eIncreaseType increaseType, bool once) {
  AddBuffStatAndStackOnExecute(buffEvt, buffStatType, increaseType, buffEvt.id, buffEvt.value, -1, once);
}

void UnitBuffStats::AddBuffStatAndStackOnExecute(const BuffEvent& buffEvt, eBuffStatType buffStatType,
                                                 eIncreaseType increaseType, int id, float value, int curStackCount,
                                                 bool once) {
  const sBattleOptionData& option = *buffEvt.battleOptionData;
  // From a maximum of 2 the entry stacks, and once is not passed on, so a calculation does not use
  // up a stacked entry.
  if (option.maxStack < 2)
    AddBuffStat(option.buffDebuffType, id, buffStatType, increaseType, value, option.randomStart, option.toExecuteType,
                option.preConditionType, option.conditionType, option.atkConditionType, option.actionTableId, once);
  else
    AddStackBuffStat(option.buffDebuffType, id, buffStatType, increaseType, value, option.randomStart,
                     option.toExecuteType, option.preConditionType, option.conditionType, option.atkConditionType,
                     option.maxStack, option.actionTableId, curStackCount);
}

void UnitBuffStats::RemoveBuffStat(int id) {
  const sInfo* buff = GetBuffInfo(id);
  // An unknown id gives null, which equals no entry, so nothing is erased.
  std::erase_if(mListBuff, [&](const auto& other) { return other.get() == buff; });
}

// ---- What they do

bool UnitBuffStats::HasBuff() const {
  return std::any_of(mListBuff.begin(), mListBuff.end(),
                     [](const auto& buff) { return buff->type == eBuffDebuffType::Buff; });
}
bool UnitBuffStats::HasDebuff() const {
  return std::any_of(mListBuff.begin(), mListBuff.end(),
                     [](const auto& buff) { return buff->type == eBuffDebuffType::Debuff; });
}
const std::vector<UnitBuffStats::sInfo*>& UnitBuffStats::FindBuffStat(eBuffStatType buffStatType,
                                                                      eIncreaseType increaseType) {
  // The list is a member that each call fills anew, so a second call overwrites the result of the
  // first. Its pointers must not be used after their entries are removed.
  findBuffStat.clear();
  for (const auto& buff : mListBuff)
    if (buff->buffStatType == buffStatType && buff->increaseType == increaseType) findBuffStat.push_back(buff.get());
  return findBuffStat;
}

// The skill that strikes: the one that fired the last projectile, else the one that runs.
static const ActionSelectSkillBase* StrikingSkill(const Unit* unit) {
  const ActionSystem* actions = unit ? unit->actionSystem().get() : nullptr;
  if (!actions) return nullptr;
  // If the projectile's action is not found the answer is null, without falling back to the
  // current action.
  if (const Projectile* last = unit->LastProjectile.get())
    return actions->GetActionOrNullByTableId<ActionSelectSkillBase>(last->OwnerActionTableId);
  return dynamic_cast<const ActionSelectSkillBase*>(actions->currentAction());
}

// Applies the matching entries to defaultValue one after another. A call covers one direction, so
// raising and lowering the same stat takes two calls. It is not a plain read, because entries
// marked once are used up.
float UnitBuffStats::CalcBuffStat(eToExecuteType toExecuteType, eBuffStatType buffStatType, eIncreaseType increaseType,
                                  float defaultValue, bool isRangeAttack, bool isNormalAttck, bool isUltimateSkill,
                                  bool isWeaponSkill, Unit* target) {
  constexpr float kWholeRate = 10'000;  // chances count in ten-thousandths
  const auto suitsAttack = [&](const sInfo& buff) {
    switch (buff.atkConditionType) {
      case eBOAtkConditionType::MeleeAttack:
        return !isRangeAttack;
      case eBOAtkConditionType::RangeAttack:
        return isRangeAttack;
      case eBOAtkConditionType::NormalAttack:
        return isNormalAttck;
      case eBOAtkConditionType::SkillAttack:
        return !isNormalAttck;
      case eBOAtkConditionType::SkillAction: {
        // The entry counts only for its own toExecuteType, and only if the striking skill has the
        // table id it names. Without such a skill it fails.
        const auto* skill = buff.toExecuteType == toExecuteType ? StrikingSkill(mOwner.get()) : nullptr;
        return skill && skill->TableId == buff.actionTableId;
      }
      case eBOAtkConditionType::UltimateSkill:
        return isUltimateSkill;
      case eBOAtkConditionType::WeaponSkill:
        return isWeaponSkill;
      default:
        return true;
    }
  };

  float result = defaultValue;
  for (const sInfo* buff : FindBuffStat(buffStatType, increaseType)) {
    // With randomStart at 30, a roll of 30 or more skips the entry for this calculation. At 0 or
    // less there is no roll.
    if (buff->randomStart > 0 && Random::Whole(0, 100) >= buff->randomStart) continue;
    // The precondition is tested on the owner of the entries, the condition on the target passed
    // in.
    if (!GameSupport::IsBOConditionCheck(buff->preConditionType, mOwner.get())) continue;
    if (!GameSupport::IsBOConditionCheck(buff->conditionType, target)) continue;
    if (!suitsAttack(*buff)) continue;

    float change = buff->value * static_cast<float>(buff->stackCount);
    // Critical chance gains a flat amount: 0.05 with 2 stacks adds 1000, so 500 becomes 1500.
    if (buffStatType == eBuffStatType::CriticalRate)
      change *= kWholeRate;
    else if (buffStatType != eBuffStatType::Speed && buffStatType != eBuffStatType::DebuffDurTime)
      change *= result;
    // Speed and debuff time add the plain value, so 1 with 0.2 becomes 1.2. Stats that take a
    // share of the running result compound: 100 with increases of 0.1 and 0.2 goes to 110 and then
    // 132.
    result += increaseType == eIncreaseType::Increase ? change : -change;
    // Reached only after the tests are passed, so a failed roll does not use the entry up. The
    // loop walks findBuffStat, not mListBuff, which makes erasing possible here, but buff is gone
    // afterwards and must not be read again.
    if (buff->once) std::erase_if(mListBuff, [&](const auto& other) { return other.get() == buff; });
  }
  return result;
}
