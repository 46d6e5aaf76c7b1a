#include "game/battle/buffs/UnitBuffStats.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Projectile.h"
#include "game/rules/GameSupport.h"

UnitBuffStats::UnitBuffStats(Unit* owner) : mOwner(owner) {}

void UnitBuffStats::Clear() {
  mListBuff.clear();
}
UnitBuffStats::sInfo* UnitBuffStats::GetBuffInfo(int id) {
  const auto found = std::find_if(mListBuff.begin(), mListBuff.end(), [&](const auto& buff) { return buff->id == id; });
  return found != mListBuff.end() ? found->get() : nullptr;
}
UnitBuffStats::sInfo* UnitBuffStats::GetBuffStat(int id) {
  return GetBuffInfo(id);
}

// ---- Entries come and go

void UnitBuffStats::AddBuffStat(eBuffDebuffType type, int id, eBuffStatType buffStatType, eIncreaseType increaseType,
                                float value, int randomStart, eToExecuteType toExecuteType,
                                eBOConditionType preConditionType, eBOConditionType conditionType,
                                eBOAtkConditionType atkConditionType, int actionTableId, bool once) {
  sInfo* buff = GetBuffInfo(id);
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
  if (sInfo* buff = GetBuffInfo(id)) {
    const int count = curStackCount == -1 ? buff->stackCount + 1 : curStackCount;
    buff->stackCount = std::max(1, std::min(count, maxStack));
    return;
  }
  AddBuffStat(type, id, buffStatType, increaseType, value, randomStart, toExecuteType, preConditionType, conditionType,
              atkConditionType, actionTableId, false);
  mListBuff.back()->maxStack = maxStack;
}

void UnitBuffStats::AddBuffStatAndStack(const BuffEvent& buffEvt, eBuffStatType buffStatType,
                                        eIncreaseType increaseType, bool once) {
  AddBuffStatAndStackOnExecute(buffEvt, buffStatType, increaseType, buffEvt.id, buffEvt.value, -1, once);
}

void UnitBuffStats::AddBuffStatAndStackOnExecute(const BuffEvent& buffEvt, eBuffStatType buffStatType,
                                                 eIncreaseType increaseType, int id, float value, int curStackCount,
                                                 bool once) {
  const sBattleOptionData& option = *buffEvt.battleOptionData;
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
  findBuffStat.clear();
  for (const auto& buff : mListBuff)
    if (buff->buffStatType == buffStatType && buff->increaseType == increaseType) findBuffStat.push_back(buff.get());
  return findBuffStat;
}

// The skill that strikes: the one that fired the last projectile, else the one that runs.
static const ActionSelectSkillBase* StrikingSkill(const Unit* unit) {
  const ActionSystem* actions = unit ? unit->actionSystem().get() : nullptr;
  if (!actions) return nullptr;
  if (const Projectile* last = unit->LastProjectile.get())
    return actions->GetActionOrNullByTableId<ActionSelectSkillBase>(last->OwnerActionTableId);
  return dynamic_cast<const ActionSelectSkillBase*>(actions->currentAction());
}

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
    if (buff->randomStart > 0 && Random::Whole(0, 100) >= buff->randomStart) continue;
    if (!GameSupport::IsBOConditionCheck(buff->preConditionType, mOwner.get())) continue;
    if (!GameSupport::IsBOConditionCheck(buff->conditionType, target)) continue;
    if (!suitsAttack(*buff)) continue;

    float change = buff->value * static_cast<float>(buff->stackCount);
    if (buffStatType == eBuffStatType::CriticalRate)
      change *= kWholeRate;
    else if (buffStatType != eBuffStatType::Speed && buffStatType != eBuffStatType::DebuffDurTime)
      change *= result;
    result += increaseType == eIncreaseType::Increase ? change : -change;
    if (buff->once) std::erase_if(mListBuff, [&](const auto& other) { return other.get() == buff; });
  }
  return result;
}
