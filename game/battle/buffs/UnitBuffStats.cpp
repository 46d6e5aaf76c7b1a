#include "game/battle/buffs/UnitBuffStats.h"

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

UnitBuffStats::UnitBuffStats(Unit* owner) : mOwner(owner) {}

void UnitBuffStats::Clear() {
  mListBuff.clear();
}
UnitBuffStats::sInfo* UnitBuffStats::GetBuffInfo(int) {
  NOT_BUILT;
  return {};
}
UnitBuffStats::sInfo* UnitBuffStats::GetBuffStat(int id) {
  return GetBuffInfo(id);
}

void UnitBuffStats::AddBuffStat(eBuffDebuffType, int, eBuffStatType, eIncreaseType, float, int, eToExecuteType,
                                eBOConditionType, eBOConditionType, eBOAtkConditionType, int, bool) {
  NOT_BUILT;
}
void UnitBuffStats::AddStackBuffStat(eBuffDebuffType, int, eBuffStatType, eIncreaseType, float, int, eToExecuteType,
                                     eBOConditionType, eBOConditionType, eBOAtkConditionType, int, int, int) {
  NOT_BUILT;
}
void UnitBuffStats::AddBuffStatAndStack(const BuffEvent&, eBuffStatType, eIncreaseType, bool) {
  NOT_BUILT;
}
void UnitBuffStats::AddBuffStatAndStackOnExecute(const BuffEvent&, eBuffStatType, eIncreaseType, int, float, int,
                                                 bool) {
  NOT_BUILT;
}
void UnitBuffStats::RemoveBuffStat(int) {
  NOT_BUILT;
}

bool UnitBuffStats::HasBuff() const {
  NOT_BUILT;
  return {};
}
bool UnitBuffStats::HasDebuff() const {
  NOT_BUILT;
  return {};
}
const std::vector<UnitBuffStats::sInfo*>& UnitBuffStats::FindBuffStat(eBuffStatType, eIncreaseType) {
  NOT_BUILT;
  return findBuffStat;
}

float UnitBuffStats::CalcBuffStat(eToExecuteType, eBuffStatType, eIncreaseType, float defaultValue, bool, bool, bool,
                                  bool, Unit*) {
  NOT_BUILT;
  return defaultValue;
}
