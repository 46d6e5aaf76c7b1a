/*
 * Declares a table of stat options, each tagged with its source, the subject it applies to and the
 * quantity it changes. Callers add options, remove them by source, look them up by tag, or have
 * the Calc methods apply them to a number. All of it rests on one vector, which may hold
 * duplicates and whose order is the order of adding.
 */
#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"

// A forward declaration is enough, because units appear here only as pointers.
class Unit;
enum class eBadgeOptType : std::int32_t;

// What the gems, badges and skills of a unit add, in thousandths: to its damage, its chances and its defence.
class Unit2ndStatsTable {
 public:
  NESTED_ENUM(eAddType, std::int32_t, Weapon, Skill)
  NESTED_ENUM(eIncreaseType, std::int32_t, None, Damage, Probability, Defence, Stat)
  NESTED_ENUM(eSubjectType, std::int32_t, None, Player, NormalMob, EpicMob, BossMob, AllMob, HumanMob, MachineMob,
              DevilMob, NormalAtk, AirAtk, UpperAtk, ChargeAtk, RushAtk, USkillAtk, Critical, HpUp, AtkUp, DefUp, CriUp,
              SkillAtk, CoolTime)
  NESTED_ENUM(eBadgeOptType, std::int32_t, None, CoinCostdown, CoinEffUp, CheerAddRate, CheerRegenRate, CheerEffUp,
              WinRecoveryHP, CriResistUp, CriDefUp, StartCharUp, MidCharUp, LastCharUp, CharHPUp, CharATKUp, CharDEFUp,
              CharCRIUp)

  struct sOption {
    // The source, used only to remove options in bulk; the calculations ignore it.
    eAddType AddType{};
    eSubjectType subjectType{};    // when it applies
    eIncreaseType increaseType{};  // what it raises
    int value = 0;                 // 100 is a tenth
  };

  static eSubjectType GetSubjectType(std::string_view text);  // None for another text
  static eIncreaseType GetIncreaseType(std::string_view text);

  void AddStat(eAddType addType, eSubjectType subjectType, eIncreaseType increaseType, int value);
  void RemoveStatByAddType(eAddType addType);
  void Clear() { m_listStats.clear(); }
  bool IsEmpty() const { return m_listStats.empty(); }
  // Refers to the live list, so adding or removing options can invalidate iterators taken from it.
  // The FindStat overloads return copies instead.
  const std::vector<sOption>& listStats() const { return m_listStats; }
  std::vector<sOption> FindStat(eSubjectType subjectType) const;
  std::vector<sOption> FindStat(eIncreaseType increaseType) const;
  std::vector<sOption> FindStat(eSubjectType subjectType, eIncreaseType increaseType) const;

  // Either unit may be null; options that depend on the missing one are then passed over.
  float CalcAttackPower(const Unit* attacker, const Unit* target, float defaultAttackPower) const;
  float CalcDamageDown(const Unit* attacker, const Unit* target, float defaultAttackPower) const;
  float CalcCriticalRatio() const;
  float CalcCriticalProbability(float criticalProbability) const;

 private:
  // Defined in the source file, which works because only the FindStat overloads there use it.
  template <class F>
  std::vector<sOption> Those(F matches) const;

  std::vector<sOption> m_listStats;
};
