#pragma once
#include <memory>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/object/Object.h"

class Unit;
enum class eBOAtkConditionType : std::int32_t;
enum class eBOConditionType : std::int32_t;
enum class eBuffDebuffType : std::int32_t;
enum class eEventType : std::int32_t;
enum class eToExecuteType : std::int32_t;
struct BuffEvent;

// What raises or lowers the stats of a unit for a time: entries by the id of their option, each with its own
// conditions.
class UnitBuffStats {
 public:
  NESTED_ENUM(eBuffStatType, std::int32_t, None, Heal, Damage, AttackPower, AttackPowerToShield, UltimateSkillAtkPower,
              CriticalRate, CriticalDmg, CriticalResist, CriticalDef, Speed, DebuffDurTime, AddSPRate)
  NESTED_ENUM(eIncreaseType, std::int32_t, None, Increase, Decrease)

  struct sInfo {
    eBuffDebuffType type{};
    int id = 0;
    eBuffStatType buffStatType{};
    eIncreaseType increaseType{};
    eToExecuteType toExecuteType{};
    eBOConditionType preConditionType{}, conditionType{};  // of this unit, and of the one on the other side of a hit
    eBOAtkConditionType atkConditionType{};
    float value = 0;        // a stack's
    int randomStart = 0;    // percent per use; 0 or less always
    int actionTableId = 0;  // the skill that SkillAction asks for
    bool once = false;      // goes after its first use
    int maxStack = 0;
    int stackCount = 1;
  };

  // What changes a stat: one event for good, another one for a time. EVENT_NONE where there is none.
  struct StatEvent {
    eEventType permanent, timed;
    eBuffStatType stat;
    eIncreaseType change;
    bool once = false;  // goes after its first use
  };
  static const StatEvent* StatEventOf(eEventType type);  // none for an event of another kind

  explicit UnitBuffStats(Unit* owner);

  void Clear();
  sInfo* GetBuffInfo(int id);
  sInfo* GetBuffStat(int id);

  void AddBuffStat(eBuffDebuffType type, int id, eBuffStatType buffStatType, eIncreaseType increaseType, float value,
                   int randomStart, eToExecuteType toExecuteType, eBOConditionType preConditionType,
                   eBOConditionType conditionType, eBOAtkConditionType atkConditionType, int actionTableId, bool once);
  void AddStackBuffStat(eBuffDebuffType type, int id, eBuffStatType buffStatType, eIncreaseType increaseType,
                        float value, int randomStart, eToExecuteType toExecuteType, eBOConditionType preConditionType,
                        eBOConditionType conditionType, eBOAtkConditionType atkConditionType, int maxStack,
                        int actionTableId, int curStackCount);
  void AddBuffStatAndStack(const BuffEvent& buffEvt, eBuffStatType buffStatType, eIncreaseType increaseType, bool once);
  void AddBuffStatAndStackOnExecute(const BuffEvent& buffEvt, eBuffStatType buffStatType, eIncreaseType increaseType,
                                    int id, float value, int curStackCount, bool once);
  void RemoveBuffStat(int id);

  bool IsEmpty() const { return mListBuff.empty(); }
  bool HasBuff() const;
  bool HasDebuff() const;
  // Good until the next call.
  const std::vector<sInfo*>& FindBuffStat(eBuffStatType buffStatType, eIncreaseType increaseType);

  // defaultValue as all entries that apply change it. The target may be none.
  float CalcBuffStat(eToExecuteType toExecuteType, eBuffStatType buffStatType, eIncreaseType increaseType,
                     float defaultValue, bool isRangeAttack, bool isNormalAttck, bool isUltimateSkill,
                     bool isWeaponSkill, Unit* target);

 private:
  Ref<Unit> mOwner;
  std::vector<std::unique_ptr<sInfo>> mListBuff;
  std::vector<sInfo*> findBuffStat;
};
