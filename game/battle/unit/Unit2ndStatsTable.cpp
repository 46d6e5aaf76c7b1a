#include "game/battle/unit/Unit2ndStatsTable.h"

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

Unit2ndStatsTable::eSubjectType Unit2ndStatsTable::GetSubjectType(std::string_view text) {
  auto found = eSubjectType::None;
  FromName(text, found);
  return found;
}
Unit2ndStatsTable::eIncreaseType Unit2ndStatsTable::GetIncreaseType(std::string_view text) {
  auto found = eIncreaseType::None;
  FromName(text, found);
  return found;
}

void Unit2ndStatsTable::AddStat(eAddType addType, eSubjectType subjectType, eIncreaseType increaseType, int value) {
  m_listStats.push_back({addType, subjectType, increaseType, value});
}
void Unit2ndStatsTable::RemoveStatByAddType(eAddType addType) {
  std::erase_if(m_listStats, [&](const sOption& option) { return option.AddType == addType; });
}

std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::FindStat(eSubjectType) const {
  NOT_BUILT;
  return {};
}
std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::FindStat(eIncreaseType) const {
  NOT_BUILT;
  return {};
}
std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::FindStat(eSubjectType, eIncreaseType) const {
  NOT_BUILT;
  return {};
}
float Unit2ndStatsTable::CalcAttackPower(const Unit*, const Unit*, float defaultAttackPower) const {
  NOT_BUILT;
  return defaultAttackPower;
}
float Unit2ndStatsTable::CalcDamageDown(const Unit*, const Unit*, float defaultAttackPower) const {
  NOT_BUILT;
  return defaultAttackPower;
}
float Unit2ndStatsTable::CalcCriticalRatio() const {
  NOT_BUILT;
  return 0;
}
float Unit2ndStatsTable::CalcCriticalProbability(float criticalProbability) const {
  NOT_BUILT;
  return criticalProbability;
}
