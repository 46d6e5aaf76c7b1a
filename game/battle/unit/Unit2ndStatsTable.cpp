/*
 * Keeps a unit's list of stat options and folds the matching ones into damage, critical ratio and
 * critical chance. AddStat fills the list and RemoveStatByAddType takes one source's share out
 * again. The Calc methods walk it in insertion order and pass each match through Raised, so
 * matches compound instead of adding up. They change nothing in the table: a result depends on the
 * list, the numbers passed in, the battle config and the state of the units at that moment.
 */
#include "game/battle/unit/Unit2ndStatsTable.h"

#include <algorithm>

#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"

using Subject = Unit2ndStatsTable::eSubjectType;

namespace {
// A negative amount lowers the value: 200 with 150 gives 230, with -150 it gives 170.
float Raised(float value, int thousandths) {
  return value + value * static_cast<float>(thousandths) / 1000;
}

// Subjects that describe an attack instead of a unit reach the default and answer false, so
// CalcAttackPower can try one option on both helpers.
bool IsOfKind(const Unit* unit, Subject subject) {
  if (!unit) return false;
  switch (subject) {
    case Subject::Player:
      return dynamic_cast<const Player*>(unit);
    case Subject::NormalMob:
      return unit->grade() == eGrade::Normal;
    case Subject::EpicMob:
      return unit->grade() == eGrade::Epic;
    case Subject::BossMob:
      return unit->grade() == eGrade::Boss;
    case Subject::AllMob:
      return true;
    case Subject::HumanMob:
      return unit->monType() == eMonType::Human;
    case Subject::MachineMob:
      return unit->monType() == eMonType::Machine;
    case Subject::DevilMob:
      return unit->monType() == eMonType::Devil;
    default:
      return false;
  }
}

// Reads what the attacker is doing right now, so the answer can change between two calls. Critical
// matches neither here nor in IsOfKind, which leaves its Damage options to CalcCriticalRatio.
bool AttacksBy(const Unit* attacker, Subject subject) {
  if (!attacker) return false;
  const sEvent* event = attacker->onAtkAniEvt().get();
  // Without a current attack event no behaviour matches, not even a plain attack.
  const auto behaves = [&](eBehaviour behaviour) { return event && event->behaviour == behaviour; };
  const auto acts = [&](eActionCommand command) {
    const ActionBase* action = attacker->actionSystem() ? attacker->actionSystem()->currentAction() : nullptr;
    return action && action->actionCommand == command;
  };
  switch (subject) {
    case Subject::NormalAtk:
      // The same behaviour counts as NormalAtk or AirAtk depending on isGrounded, so one attack
      // never earns both.
      return behaves(eBehaviour::Attack) && attacker->isGrounded;
    case Subject::AirAtk:
      return behaves(eBehaviour::Attack) && !attacker->isGrounded;
    case Subject::UpperAtk:
      return behaves(eBehaviour::UpperAttack);
    case Subject::ChargeAtk:
      return acts(eActionCommand::ChargingAttack);
    case Subject::RushAtk:
      return acts(eActionCommand::RushAttack);
    default:
      return false;
  }
}
}  // namespace

Subject Unit2ndStatsTable::GetSubjectType(std::string_view text) {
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
  // Nothing is merged: adding the same option twice stores two entries, and both take effect.
  m_listStats.push_back({addType, subjectType, increaseType, value});
}
void Unit2ndStatsTable::RemoveStatByAddType(eAddType addType) {
  // Drops every option of that source and keeps the others in order, so one source can be refilled
  // alone.
  std::erase_if(m_listStats, [&](const sOption& option) { return option.AddType == addType; });
}

template <class F>
std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::Those(F matches) const {
  std::vector<sOption> found;
  std::ranges::copy_if(m_listStats, std::back_inserter(found), matches);
  return found;
}
std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::FindStat(eSubjectType subjectType) const {
  return Those([&](const sOption& option) { return option.subjectType == subjectType; });
}
std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::FindStat(eIncreaseType increaseType) const {
  return Those([&](const sOption& option) { return option.increaseType == increaseType; });
}
std::vector<Unit2ndStatsTable::sOption> Unit2ndStatsTable::FindStat(eSubjectType subjectType,
                                                                    eIncreaseType increaseType) const {
  return Those(
      [&](const sOption& option) { return option.subjectType == subjectType && option.increaseType == increaseType; });
}

// Each option raises what those before it have made of the value.
float Unit2ndStatsTable::CalcAttackPower(const Unit* attacker, const Unit* target, float defaultAttackPower) const {
  float power = defaultAttackPower;
  // With 1000 power, a BossMob option of 100 and an AirAtk option of 200, an airborne attack on a
  // boss gives 1100, then 1320. An option counts once, through the target or through the attacker.
  for (const sOption& option : m_listStats)
    if (option.increaseType == eIncreaseType::Damage &&
        (IsOfKind(target, option.subjectType) || AttacksBy(attacker, option.subjectType)))
      power = Raised(power, option.value);
  return power;
}
float Unit2ndStatsTable::CalcDamageDown(const Unit* attacker, const Unit*, float defaultAttackPower) const {
  float power = defaultAttackPower;
  // Here the subject is matched against the attacker, since the table belongs to the side being
  // hit. Two matching options of 100 turn 1000 into 900, then 810.
  for (const sOption& option : m_listStats)
    if (option.increaseType == eIncreaseType::Defence && IsOfKind(attacker, option.subjectType))
      power = Raised(power, -option.value);
  return power;
}
float Unit2ndStatsTable::CalcCriticalRatio() const {
  // Starts from the configured ratio, so the result is the whole ratio and not just the bonus.
  float ratio = Tables::Battle().CriticalDmgRatio;
  for (const sOption& option : FindStat(eSubjectType::Critical, eIncreaseType::Damage))
    ratio = Raised(ratio, option.value);
  return ratio;
}
float Unit2ndStatsTable::CalcCriticalProbability(float criticalProbability) const {
  float probability = criticalProbability;
  // The chance is scaled, not added to: 0.2 with an option of 500 becomes 0.3, and a chance of 0
  // stays 0.
  for (const sOption& option : FindStat(eSubjectType::Critical, eIncreaseType::Probability))
    probability = Raised(probability, option.value);
  return probability;
}
